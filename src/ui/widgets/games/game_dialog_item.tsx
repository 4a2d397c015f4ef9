import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

type Props = {
  game: GameState;
  /** Without it the game is not to be ticked but to be chosen. */
  selected?: boolean;
  onTap: () => void;
};

/** A game to choose or to tick. */
export function GameDialogItem({ game, onTap, ...ticked }: Props) {
  const texts = useTexts();
  return (
    <SelectableRow
      {...ticked}
      leading={<BoardGameImage game={game} size={50} />}
      title={noInfoIfIsEmpty(texts, game.name)}
      subtitle={String(game.yearPublished || '')}
      onTap={onTap}
    />
  );
}
