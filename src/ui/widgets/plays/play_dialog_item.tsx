import { useTexts } from '#/app/app';
import { getHumanDateStringLang } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

type Props = {
  play: PlayState;
  /** Where several plays can be ticked. */
  selected?: boolean;
  onTap: () => void;
};

/** A play to choose: its game and its day. */
export function PlayDialogItem({ play, selected, onTap }: Props) {
  const texts = useTexts();
  return (
    <SelectableRow
      {...(selected !== undefined && { selected })}
      leading={<BoardGameImage game={play.game} size={50} />}
      title={play.game.name}
      subtitle={getHumanDateStringLang(texts, play.playDate)}
      onTap={onTap}
    />
  );
}
