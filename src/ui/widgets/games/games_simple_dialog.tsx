import { useTexts } from '#/app/app';
import type { GameState } from '#/models/game_state';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { GameDialogItem } from '#/ui/widgets/games/game_dialog_item';
import { LongList } from '#/ui/widgets/lists/long_list';

type Props = {
  title: string;
  games: readonly GameState[];
  /** The list stays open, so that several games can be looked at one after the other. */
  onSelected: (game: GameState) => void;
};

/** Shows some games in the given order. */
export function GamesSimpleDialog({ title, games, onSelected }: Props) {
  const texts = useTexts();
  return (
    <SideSheet title={title}>
      <ScrollBox>
        {games.length === 0 ? (
          <Message message={texts.text('empty_message')} />
        ) : (
          <LongList items={games} rowHeight={64} rowKey={game => game.id ?? game.name}>
            {game => <GameDialogItem game={game} onTap={() => onSelected(game)} />}
          </LongList>
        )}
      </ScrollBox>
    </SideSheet>
  );
}
