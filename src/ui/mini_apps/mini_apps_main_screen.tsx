/*
 * Lists the mini apps with the games that use them and opens the one that is tapped. A tap on a
 * row goes through `goToScreenCheckingOnlyInPlayApp`, which gets the means both to open a route
 * and to select the app. The edit button skips that check and goes straight to the page for apps
 * tied to a play. The selected app is shared through the view model and not passed along with the
 * route.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { GameState } from '#/models/game_state';
import type { MiniApp } from '#/models/miniapps/mini_app';
import css from '#/ui/mini_apps/mini_apps_main_screen.module.css';
import { getIcon, goToScreenCheckingOnlyInPlayApp } from '#/ui/mini_apps/open_mini_app';
import { MiniAppsMainViewModel } from '#/ui/mini_apps/viewmodels/mini_apps_main_view_model';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { List, ListItem, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';
import { GroupGames } from '#/ui/widgets/players/grouped_avatars';

/** The small tools for the hours in which a game is played. */
export function MiniAppsMainScreen() {
  const { navigator, texts } = useApp();
  // `apps` is undefined until loaded. An empty list counts as loaded and simply shows no rows.
  const { apps, selectOnlyInPlayApp } = useViewModel(MiniAppsMainViewModel);
  const explain = (app: MiniApp) => {
    // Selected before the push: the route carries no app, so the choice has to stand by the time
    // the page opens.
    selectOnlyInPlayApp(app);
    // `void` marks that nobody waits for the page to be closed again.
    void navigator.push('/only-in-play-mini-app');
  };
  return (
    <Screen title={texts.text('mini_apps_title')}>
      <Loaded isLoaded={apps !== undefined}>
        <List>
          {apps?.map(({ app, games }) => (
            <MiniAppItem
              key={app.id}
              app={app}
              games={games}
              onTap={() =>
                goToScreenCheckingOnlyInPlayApp(
                  app,
                  route => void navigator.push(route),
                  selectOnlyInPlayApp,
                )
              }
              onEdit={() => explain(app)}
            />
          ))}
        </List>
      </Loaded>
    </Screen>
  );
}

type Props = {
  app: MiniApp;
  /**
   * Null and an empty list look the same: the row has no line of pictures.
   */
  games: readonly GameState[] | null;
  onTap: () => void;
  /**
   * Reached only through the edit button, which exists for apps with `userCanAddGames`. For the
   * others it is never called.
   */
  onEdit: () => void;
};

function MiniAppItem({ app, games, onTap, onEdit }: Props) {
  const { texts } = useApp();
  // `app.name` is a key and no readable name. Between the percent signs it becomes a placeholder
  // for `translateText`, and the description is treated the same way.
  const name = texts.translateText(`%%${app.name}%%`);
  // The edit button is the `secondaryAction` of the item and not part of the row's own button, so
  // the two taps stay apart. Its label includes the name, as the same icon is repeated in many
  // rows.
  return (
    <ListItem
      disablePadding
      secondaryAction={
        app.userCanAddGames && (
          <IconButton
            color="inherit"
            aria-label={`${name}: ${texts.text('games_using_this_app')}`}
            onClick={onEdit}
          >
            <Icon name="edit" />
          </IconButton>
        )
      }
    >
      <ListItemButton onClick={onTap} className={css.row}>
        <div className={css.icon}>
          <Icon name={getIcon(app)} size={32} />
        </div>
        <div className={css.texts}>
          <Typography variant="big" component="div">
            {name}
          </Typography>
          <Typography variant="normal" component="div">
            {texts.translateText(`%%${app.description}%%`)}
          </Typography>
          {app.usedOnlyFromPlay && (
            <Typography variant="small" component="div">
              {texts.text('only_from_play')}
            </Typography>
          )}
          {games && games.length > 0 && (
            <div className={css.games}>
              <GroupGames style="LINE" games={games} size={32} />
            </div>
          )}
        </div>
      </ListItemButton>
    </ListItem>
  );
}
