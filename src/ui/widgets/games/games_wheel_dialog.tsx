import type { Close } from '#/app/dialog';
import { toColor } from '#/extensions/string';
import type { StoredGame } from '#/models/game_state';
import { amber, grey } from '#/res/hues';
import { WheelDialog } from '#/ui/widgets/dialog/wheel_dialog';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

type Props = { close: Close<StoredGame>; games: readonly StoredGame[] };

/** Decides what is played. Its result is the game, or null when the user would rather not. */
export const GamesWheelDialog = ({ close, games }: Props) => (
  <WheelDialog
    title="play_random_game"
    slices={games.map((game, position) => ({
      item: game,
      name: game.name,
      color: position % 2 === 0 ? '#ffffff' : grey[300],
      confetti: toColor(game.dominantColor) ?? amber[500],
    }))}
    winner={game => <BoardGameImage game={game} size={170} />}
    action="use_this_game"
    close={close}
  />
);
