import { useTexts } from '#/app/app';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { namesOf } from '#/ui/widgets/players/team_names';

type Props = {
  play: PlayState;
  /** For lists in which several plays can be ticked. */
  selected?: boolean;
  onTap: () => void;
};

/** A row to choose a play. If all plays are of one game, the row shows their time and players instead. */
export function PlayDialogItem({ play, selected, onTap }: Props) {
  const texts = useTexts();
  const names = namesOf(texts, { players: play.players.map(({ player }) => player) });
  return (
    <SelectableRow
      {...(selected !== undefined && { selected })}
      leading={<BoardGameImage game={play.game} size={50} />}
      title={play.game.name}
      subtitle={[getHumanDateTimeStringLang(texts, play.playDate), names]
        .filter(Boolean)
        .join(' · ')}
      onTap={onTap}
    />
  );
}
