import { useState } from 'react';
import { useApp } from '#/app/app';
import { GameState } from '#/models/game_state';
import type { SharingPreviewItem } from '#/models/sharing_preview_item';
import type { SharingPreviewModel } from '#/ui/sharing_preview/viewmodels/sharing_media_preview_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { Box } from '#/ui/widgets/elements/box';
import { Button, ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GameAvatar } from '#/ui/widgets/players/avatars';

type Props = { item: SharingPreviewItem; index: number; model: SharingPreviewModel };

/** One photo as it would be shared: below a band that names its game. */
export function SharingMediaPage({ item: { path, file, game }, index, model }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const [isUnreadable, setUnreadable] = useState(false);
  const chooseGame = async () => {
    const chosen = await navigator.push(GamesDialog, {
      showOwnedInSubGames: true,
      topMessageOnSubGames: texts.text('owned_games_only'),
    });
    if (chosen) model.onSetGame(index, chosen);
  };
  const remove = async () => {
    if (await askToDelete(app)) model.onRemoveItem(index);
  };
  return (
    <Box component="section" aria-label={file.name}>
      <Box sx={{ borderRadius: 2, overflow: 'hidden', bgcolor: '#000000', color: '#ffffff' }}>
        {game && (
          <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, p: 0.5 }}>
            <BoardGameImage game={game} size={34} radius={4} />
            <Box sx={{ minWidth: 0 }}>
              <Typography variant="small" component="div" noWrap sx={band}>
                <b>{game.name}</b>
              </Typography>
              <Typography variant="nano" component="div" noWrap sx={band}>
                {GameState.getDescription(texts, game)}
              </Typography>
            </Box>
          </Box>
        )}
        {isUnreadable ? (
          <Typography variant="normal" component="p" align="center" sx={{ ...band, m: 0, p: 4 }}>
            {texts.replaceText('photos_unreadable', '%%PHOTOS%%', file.name)}
          </Typography>
        ) : (
          <img
            src={path}
            alt={file.name}
            onError={() => setUnreadable(true)}
            style={{ display: 'block', width: '100%', maxHeight: '60vh', objectFit: 'contain' }}
          />
        )}
      </Box>
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, minHeight: 48 }}>
        <Button
          color="inherit"
          onClick={chooseGame}
          endIcon={<Icon name="edit" size={18} />}
          sx={{ flex: 1, justifyContent: 'start', textAlign: 'left' }}
        >
          {game?.name ?? texts.text('no_game_selected')}
        </Button>
        {!game &&
          model.games.map(other => (
            <ButtonBase
              key={other.name}
              aria-label={texts.withValue('use_this_game', other.name)}
              onClick={() => model.onSetGame(index, other)}
              sx={{ width: 48, height: 48, borderRadius: '50%' }}
            >
              <GameAvatar game={other} size={36} />
            </ButtonBase>
          ))}
        <IconButton aria-label={texts.withValue('delete', file.name)} onClick={remove}>
          <Icon name="delete_outlined" />
        </IconButton>
      </Box>
    </Box>
  );
}

const band = { color: 'inherit' };
