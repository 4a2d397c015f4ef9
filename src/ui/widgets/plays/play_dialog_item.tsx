import { useTexts } from '#/app/app';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { namesOf } from '#/ui/widgets/players/team_names';

type Props = {
  play: PlayState;
  /** Where several plays can be ticked. */
  selected?: boolean;
  onTap: () => void;
};

/** A play to choose. Where all are of one game, its time and its people tell them apart. */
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
