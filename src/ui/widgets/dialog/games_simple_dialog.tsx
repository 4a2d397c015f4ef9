import { Box } from '@mui/material';
import { useTexts } from '#/app/app';
import type { GameState } from '#/models/game_state';
import { GameDialogItem } from '#/ui/widgets/dialog/game_dialog_item';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { LongList } from '#/ui/widgets/long_list';
import { Message } from '#/ui/widgets/message';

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
      <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
        {games.length === 0 ? (
          <Message message={texts.text('empty_message')} />
        ) : (
          <LongList items={games} rowHeight={64} rowKey={game => game.id ?? game.name}>
            {game => <GameDialogItem game={game} onTap={() => onSelected(game)} />}
          </LongList>
        )}
      </Box>
    </SideSheet>
  );
}
