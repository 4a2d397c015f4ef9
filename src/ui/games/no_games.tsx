/*
 * Shows a message with ways out of an empty list. If something narrowed the list, it offers to
 * show all games and, given a name, to create that game. Otherwise it offers to load a collection
 * from BGG or to go to the search.
 */
import { useApp } from '#/app/app';
import { openSection } from '#/ui/main/open_section';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/load_bgg_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';

type Props = {
  /**
   * Also true while expansions are hidden, since these may be all that the collection has.
   */
  isNarrowed: boolean;
  /** The text of the search. */
  name: string;
  onShowAll: () => void;
  /**
   * Gets the search text as the name of the new game. GameContainer passes an empty name while the
   * search is by designer, and then the button is left out.
   */
  onCreate: (name: string) => void;
};

/** Says why no game shows: nothing fits what was asked for, or there is none yet. */
export function NoGames({ isNarrowed, name, onShowAll, onCreate }: Props) {
  const app = useApp();
  const { texts } = app;
  if (isNarrowed) {
    return (
      <Message message={texts.text('no_games_found')}>
        <Button variant="outlined" onClick={onShowAll}>
          {texts.text('show_all_games')}
        </Button>
        {name && (
          <Button variant="outlined" onClick={() => onCreate(name)}>
            {texts.replaceText('add_item', '%%NAME%%', name)}
          </Button>
        )}
      </Message>
    );
  }
  return (
    <Message message={texts.text('empty_games_message')}>
      <Button variant="contained" onClick={() => openLoadBGGDialog(app)}>
        {texts.text('login_user_msg')}
      </Button>
      <Button variant="outlined" onClick={() => openSection(app, 'SEARCH')}>
        {texts.text('add_game')}
      </Button>
    </Message>
  );
}
