/*
 * Puts a button on the page that opens a dialog with a picture of the game to share.
 */
import { useApp } from '#/app/app';
import type { GameState } from '#/models/game_state';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';
import { SharePictureDialog } from '#/ui/widgets/pictures/share_picture_dialog';

/** Shares what the game is, as a picture. */
export function ShareGameButton({ game }: { game: GameState }) {
  const { images, navigator, texts } = useApp();
  const share = () =>
    navigator.push(SharePictureDialog, {
      label: game.name,
      // Handed over as a function, so the tap opens the dialog first and the card is drawn when
      // the dialog asks for it.
      draw: () => images.createGameCard(texts, game),
    });
  return (
    <IconButton color="inherit" aria-label={texts.text('share')} onClick={share}>
      <Icon name="share" />
    </IconButton>
  );
}
