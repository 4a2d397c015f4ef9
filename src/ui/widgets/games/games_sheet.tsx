/*
 * Draws a side sheet with a list of games and hands a tapped one to the caller. Reading the games
 * and deciding what follows a tap are left to that caller.
 */
import { useTexts } from '#/app/app';
import type { GameState } from '#/models/game_state';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { GameDialogItem } from '#/ui/widgets/games/game_dialog_item';
import { ListHeading } from '#/ui/widgets/lists/list_heading';
import { LongList } from '#/ui/widgets/lists/long_list';

/**
 * Generic so that `onSelected` gets the very type that `games` holds: a caller with StoredGame
 * items gets a StoredGame back without a cast.
 */
type Props<Game> = {
  title: string;
  /** Says above the games what a tap does. */
  hint?: string;
  /** null while they are being read. */
  games: readonly Game[] | null;
  onSelected: (game: Game) => void;
};

/** Shows some games in the given order. */
export function GamesSheet<Game extends GameState>({
  title,
  hint,
  games,
  onSelected,
}: Props<Game>) {
  const texts = useTexts();
  // null and an empty list both end at the message; `loaded` is what tells ScrollBox the two
  // apart.
  return (
    <SideSheet title={title}>
      <ScrollBox loaded={games !== null}>
        {!games?.length ? (
          <Message message={texts.text('empty_message')} />
        ) : (
          <>
            {hint && <ListHeading text={hint} />}
            <LongList items={games} rowHeight={64} rowKey={game => game.id ?? game.name}>
              {game => <GameDialogItem game={game} onTap={() => onSelected(game)} />}
            </LongList>
          </>
        )}
      </ScrollBox>
    </SideSheet>
  );
}
