/*
 * Draws the buttons of the games section: a menu to share the collection, which needs at least one
 * game to appear, and a switch between list and covers. State and actions both come from
 * GamesActionsViewModel.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { GamesActionsViewModel } from '#/ui/games/viewmodels/games_actions_view_model';
import { ShareImagePlayerDialog } from '#/ui/widgets/dialog/late_dialogs';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { CustomPopupMenu } from '#/ui/widgets/frames/custom_popup_menu';
import { Icon } from '#/ui/widgets/pictures/icon';

export function GamesActions() {
  const { navigator, texts } = useApp();
  const { gamesListLayout, hasGames, hasCovers, changeGamesListLayout, getCovers, shareCsv } =
    useViewModel(GamesActionsViewModel);
  const mosaic = {
    title: texts.text('share_games_mosaic'),
    // The covers are gathered on the tap and not at each render, so the dialog gets those of that
    // moment.
    run: () => navigator.push(ShareImagePlayerDialog, { covers: getCovers() }),
  };
  // The button shows where a tap leads, not what is there now: in the list it has the grid icon
  // and offers the covers.
  const isList = gamesListLayout === 'LIST';
  return (
    <>
      {hasGames && (
        <CustomPopupMenu
          icon="share"
          label={texts.text('share')}
          items={[
            ...(hasCovers ? [mosaic] : []),
            { title: texts.text('share_games_csv'), run: shareCsv },
          ]}
        />
      )}
      <IconButton
        color="inherit"
        aria-label={texts.text(isList ? 'show_as_covers' : 'show_as_list')}
        onClick={changeGamesListLayout}
      >
        <Icon name={isList ? 'grid_view' : 'format_list_bulleted'} />
      </IconButton>
    </>
  );
}
