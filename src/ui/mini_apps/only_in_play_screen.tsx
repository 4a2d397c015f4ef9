/*
 * Shows one tool with the explanation that it is used from plays, and lets the user link games to
 * it. The view model supplies the selected tool, its games and the ids that the user added. Adding
 * goes through the games dialog and then addGameToApp, whose answer decides whether an error is
 * shown. Removing is offered just for games that the user added.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import css from '#/ui/mini_apps/only_in_play_screen.module.css';
import { OnlyInPlayViewModel } from '#/ui/mini_apps/viewmodels/mini_apps_main_view_model';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { List, ListItem } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { Screen } from '#/ui/widgets/frames/screen';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/** Which games a tool belongs to: it waits on the pages of their plays. */
export function OnlyInPlayScreen() {
  const view = useApp();
  const { navigator, texts } = view;
  const { app, games, userAddedIds, addGameToApp, removeGameFromApp } =
    useViewModel(OnlyInPlayViewModel);
  // The tool is null as long as the selected id is not found in the loaded list. The return has to
  // stay below the hooks, because React needs them called in the same order on each render.
  if (!app) return null;

  const add = async () => {
    const game = await navigator.push(GamesDialog, {
      showOwnedInSubGames: true,
      topMessageOnSubGames: texts.text('owned_games_only'),
    });
    // Leaving the dialog without a game does nothing. addGameToApp returns false, without storing
    // anything, for a game that has no BGG id, and then the message tells why the list stays as it
    // was.
    if (game && !addGameToApp(game)) {
      showSnackbar(view, texts.text('only_bgg_games_msg'), { error: true });
    }
  };

  // Games that are not known yet are null and show neither a message nor rows; the message for an
  // empty list needs a list that is really there.
  return (
    <Screen title={texts.translateText(`%%${app.name}%%`)}>
      <Typography variant="normal" component="p" align="center" className={css.explanation}>
        {texts.text('only_in_play_msg')}
      </Typography>
      {app.userCanAddGames && (
        <div className={css.add}>
          <Button variant="contained" startIcon={<Icon name="add" />} onClick={add}>
            {texts.text('add_game')}
          </Button>
        </div>
      )}
      <Typography variant="dashboardTitle" component="h2" className={css.heading}>
        {texts.text('games_using_this_app')}
      </Typography>
      {games?.length === 0 && <Message message={texts.text('no_games_in_app')} />}
      <List>
        {games?.map(game => {
          // The name is made once, as the label of the delete button needs the same text as the
          // row.
          const name = noInfoIfIsEmpty(texts, game.name);
          return (
            <ListItem key={game.bggId} className={css.game}>
              <BoardGameImage game={game} size={48} />
              <Typography variant="headline5" className={clsx('twoLines', css.name)}>
                {name}
              </Typography>
              {userAddedIds.includes(game.bggId ?? 0) && (
                <IconButton
                  color="inherit"
                  aria-label={texts.withValue('delete', name)}
                  onClick={() => removeGameFromApp(game)}
                >
                  <Icon name="delete" />
                </IconButton>
              )}
            </ListItem>
          );
        })}
      </List>
    </Screen>
  );
}
