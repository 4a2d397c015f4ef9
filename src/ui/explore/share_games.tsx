/*
 * Draws a share button that opens the picture dialog with the covers and title it was given.
 */
import { useApp } from '#/app/app';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import { ShareImagePlayerDialog } from '#/ui/widgets/dialog/late_dialogs';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * The covers are expected in the simple form, so callers convert their games first.
 */
type Props = { covers: readonly SimpleBoardGame[]; title?: string };

/** Makes a picture of the games of a list. */
export function ShareGames({ covers, title = '' }: Props) {
  const { navigator, texts } = useApp();
  // An empty list has nothing to picture, so callers can pass one while their games are loading.
  if (covers.length === 0) return null;
  return (
    <IconButton
      color="inherit"
      aria-label={texts.text('share')}
      onClick={() => navigator.push(ShareImagePlayerDialog, { covers, title })}
    >
      <Icon name="share" />
    </IconButton>
  );
}
