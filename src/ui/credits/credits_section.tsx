/*
 * Lists the designers, artists and publishers, one kind at a time, with a search field and a tab
 * for each kind. The view model supplies the credits and the chosen kind; the list is filtered and
 * sorted here before SearchedList narrows it by the typed text. Tapping a row asks BGG for the
 * details and then opens the page. When there are no credits of a kind, NoCredits finds out what
 * is lacking and offers the step that can help.
 */
import { useMemo } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useReading } from '#/app/use_reading';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import { byName } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { ObjectType } from '#/models/enumerations';
import type { JobResult } from '#/modules/bgg_task_module';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/credits/credits_section.module.css';
import {
  CreditsContainerViewModel,
  readGamesOfCredits,
} from '#/ui/credits/viewmodels/credits_container_view_model';
import type { Section } from '#/ui/main/sections';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/load_bgg_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Message } from '#/ui/widgets/frames/message';
import { TabBar } from '#/ui/widgets/frames/tab_bar';
import { useOpening } from '#/ui/widgets/frames/use_opening';
import { UnlinkedGamesDialog } from '#/ui/widgets/games/unlinked_games_dialog';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * The order of the keys is the order of the tabs. Each kind has the text of its tab and the icon
 * of its rows, and the Record type makes a forgotten kind a compile error.
 */
const kinds: Readonly<Record<ObjectType, readonly [TextKey, IconName]>> = {
  DESIGNER: ['designers', 'person'],
  ARTIST: ['artists', 'brush'],
  PUBLISHER: ['publishers', 'book'],
};

/** Designers, artists and publishers of the user's games, the favourites first. */
function CreditsContainer() {
  const texts = useTexts();
  const model = useViewModel(CreditsContainerViewModel);
  const { creditObjects, creditObjectType, changeType } = model;
  // Opening waits for an answer from BGG, so the row being opened is marked as busy. It is found
  // by identity with the object passed to open.
  const { opening, open } = useOpening(model.open);
  // The filter makes a new array, so sorting in place leaves the list in the store untouched. A
  // favourite b against an unmarked a gives 1 - 0 = 1 and goes first; equal marks give 0, and the
  // name decides. The result is undefined while creditObjects is null or undefined.
  const shown = useMemo(
    () =>
      creditObjects
        ?.filter(({ objectType }) => objectType === creditObjectType)
        .sort((a, b) => Number(b.favorite) - Number(a.favorite) || byName(a, b)),
    [creditObjects, creditObjectType],
  );
  const [, icon] = kinds[creditObjectType];
  // The key mounts a new SearchedList for each kind, so that a search typed in one tab does not
  // carry over to the next. An empty result with a search text means that nobody matches; without
  // a text there are no credits of this kind at all, and NoCredits takes over.
  return (
    <div className={css.page}>
      <TabBar
        tabs={(Object.keys(kinds) as ObjectType[]).map(type => [type, texts.text(kinds[type][0])])}
        selected={creditObjectType}
        onSelected={changeType}
      >
        <SearchedList
          key={creditObjectType}
          items={shown}
          find={findByName}
          nothing={text =>
            text ? (
              <Message message={texts.text('nobody_found_msg')} />
            ) : (
              <NoCredits findCredits={model.findCredits} />
            )
          }
        >
          {found => (
            <LongList items={found} rowHeight={56} rowKey={({ id }) => id}>
              {object => (
                <ListItemButton
                  busy={opening === object}
                  onClick={() => open(object)}
                  className={css.row}
                >
                  <Icon name={icon} />
                  <b className="headline5 twoLines">{object.name}</b>
                  {object.favorite && (
                    <span role="img" aria-label={texts.text('favorite')}>
                      <Icon name="favorite" />
                    </span>
                  )}
                </ListItemButton>
              )}
            </LongList>
          )}
        </SearchedList>
      </TabBar>
    </div>
  );
}

function NoCredits({ findCredits }: { findCredits: () => Promise<JobResult> }) {
  const app = useApp();
  const [games] = useReading(['BoardGame'], readGamesOfCredits);
  // Nothing is drawn until the games are read. Otherwise a user with games could briefly be told
  // that there are none.
  if (!games) return null;
  // The order of the questions matters: an empty collection has no linked games either, so it has
  // to be ruled out first. One linked game is enough for the last case, which offers an update
  // from BGG.
  const [message, label, run] = (
    !games.hasGames
      ? ['empty_games_message', 'login_user_msg', () => openLoadBGGDialog(app)]
      : !games.areLinked
        ? ['no_linked_games_msg', 'link_to_bgg', () => app.navigator.push(UnlinkedGamesDialog)]
        : ['empty_credits_msg', 'update_bgg_data', () => followJob(app, findCredits)]
  ) satisfies readonly [TextKey, TextKey, () => unknown];
  return (
    <Message message={app.texts.text(message)}>
      <Button variant="contained" onClick={run}>
        {app.texts.text(label)}
      </Button>
    </Message>
  );
}

export const CreditsSection: Section = { View: CreditsContainer };
