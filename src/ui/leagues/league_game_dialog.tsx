import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { StoredGame } from '#/models/game_state';
import { ResIcons } from '#/res/res_icons';
import { ItemDialog } from '#/ui/widgets/dialog/item_dialog';

type Props = {
  close: Close<StoredGame>;
  games: readonly StoredGame[];
  /** How much of a game has been played. */
  progress: (game: StoredGame) => string;
};

/** Chooses the game that is played next in a league. Its result is null when the user cancels. */
export function LeagueGameDialog({ close, games, progress }: Props) {
  const texts = useTexts();
  return (
    <ItemDialog
      icon={ResIcons.league}
      title={texts.text('select_game')}
      items={games}
      subtitle={progress}
      emptyMessage={texts.text('empty_message')}
      onSelected={close}
    />
  );
}
