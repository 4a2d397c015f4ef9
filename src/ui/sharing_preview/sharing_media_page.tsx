/*
 * Draws one photo with the band of its game, and the buttons that choose the game or remove the
 * photo. It keeps no list or choice of its own: changes go to the model with the photo's index,
 * and the new item comes back through the props. The picture comes from `usePreview`, apart from
 * the model.
 */
import { useApp } from '#/app/app';
import { GameState } from '#/models/game_state';
import type { SharingPreviewItem } from '#/models/sharing_preview_item';
import css from '#/ui/sharing_preview/sharing_media_page.module.css';
import { usePreview } from '#/ui/sharing_preview/use_preview';
import type { SharingPreviewModel } from '#/ui/sharing_preview/viewmodels/sharing_media_preview_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { Button, ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Spinner } from '#/ui/widgets/frames/spinner';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GameAvatar } from '#/ui/widgets/players/avatars';

/**
 * `index` is the photo's position in the model's items; `onSetGame` and `onRemoveItem` find the
 * photo by it alone.
 */
type Props = { item: SharingPreviewItem; index: number; model: SharingPreviewModel };

/** One photo as it would be shared: below a band that names its game. */
export function SharingMediaPage({ item: { file, game }, index, model }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  // These decide between three views: a message when the photo is unreadable, a spinner while
  // `address` is missing, then the picture. `shape` gives the box its proportions, so the photo
  // can take the spinner's place without moving the buttons below.
  const { address, shape, isUnreadable } = usePreview(file);
  const chooseGame = async () => {
    const chosen = await navigator.push(GamesDialog, {
      showOwnedInSubGames: true,
      topMessageOnSubGames: texts.text('owned_games_only'),
    });
    // Closing the dialog without a choice leaves the present game in place.
    if (chosen) model.onSetGame(index, chosen);
  };
  // Removing also makes the platform forget the shared file, so a reload does not bring it back;
  // hence the question before.
  const remove = async () => {
    if (await askToDelete(app, 'delete_photo')) await model.onRemoveItem(index);
  };
  // Games of the other photos are offered only while this one has none. The model lists each name
  // once, which lets the name serve as key: if two photos show Harbour, a third offers it a single
  // time.
  return (
    <section aria-label={file.name}>
      <div className={css.photo}>
        {game && (
          <div className={css.band}>
            <BoardGameImage game={game} size={34} radius={4} />
            <div className={css.texts}>
              <Typography variant="small" component="div" noWrap>
                <b>{game.name}</b>
              </Typography>
              <Typography variant="nano" component="div" noWrap>
                {GameState.getDescription(texts, game)}
              </Typography>
            </div>
          </div>
        )}
        {isUnreadable ? (
          <Typography variant="normal" component="p" align="center" className={css.unreadable}>
            {texts.replaceText('photos_unreadable', '%%PHOTOS%%', file.name)}
          </Typography>
        ) : (
          <div className={css.place} style={{ aspectRatio: shape }}>
            {address ? <img src={address} alt={file.name} /> : <Spinner color="inherit" />}
          </div>
        )}
      </div>
      <div className={css.actions}>
        <Button
          color="inherit"
          onClick={chooseGame}
          endIcon={<Icon name="edit" size={18} />}
          className={css.choice}
        >
          {game?.name ?? texts.text('no_game_selected')}
        </Button>
        {!game &&
          model.games.map(other => (
            <ButtonBase
              key={other.name}
              aria-label={texts.withValue('use_this_game', other.name)}
              onClick={() => model.onSetGame(index, other)}
              className={css.suggestion}
            >
              <GameAvatar game={other} size={36} />
            </ButtonBase>
          ))}
        <IconButton aria-label={texts.withValue('delete', file.name)} onClick={remove}>
          <Icon name="delete_outlined" />
        </IconButton>
      </div>
    </section>
  );
}
