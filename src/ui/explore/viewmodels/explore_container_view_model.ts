/*
 * Offers BGG users to look at and loads the collection and the plays of the chosen one.
 * readSections makes the list out of the log's players and the typed names, getSelected finds the
 * chosen section in it, and select looks up the answers under that username. Since answers are
 * stored by username, one that comes late cannot show up under another user. The pages call the
 * load operations; choosing a user or a type only changes what is looked up.
 */
import type { App } from '#/app/app';
import { askBgg, askOnce, type Problem } from '#/lists/ask_bgg';
import { reading } from '#/lists/reading';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { ExploreUserType } from '#/models/enumerations';
import type { ExploreSection } from '#/models/explore_section';
import { PlayerState } from '#/models/player_state';
import { QRCode } from '#/models/qr_code';
import { isSameUser } from '#/models/same_user';
import { sendExploreSection, sendExploreUserType } from '#/modules/analytics';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import {
  Answer,
  ExploreAddBGGUserNameAction,
  ExploreRemoveBGGUserNameAction,
  type ExploreState,
  LoadExploreSectionsAction,
  LoadExploreSelectedAction,
  LoadExploreUserCollectionAction,
  LoadExploreUserPlaysAction,
  LoadExploreUserTypeAction,
} from '#/store/explore';
import { together } from '#/store/together';

/** The other players of the log whom BGG knows, then those whose names the user has typed, each once. */
const readSections = reading(
  ['Player'],
  async ({ repository, store }: Services, show) => {
    const rows = await repository.playersService.getPlayers();
    // Taken after the wait for the players, so that a name typed in the meantime is not lost.
    const { explore, collectionBGG } = store.getState();
    // Players stand before typed names, and the check below keeps the first of each user. A typed
    // name that belongs to a player therefore gives the section that knows the player.
    const all = [
      ...rows
        .filter(({ bggUsername }) => !isSameUser(bggUsername, collectionBGG.username))
        .map(PlayerState.fromRepository)
        .map(player => ({ username: player.bggUsername ?? '', player })),
      ...explore.exploreBGGUsers.map(username => ({ username, player: null })),
    ];
    // An entry stays only if the search for its user finds the entry itself. With nora, alexwood
    // and Nora the last one finds index 0 instead of its own 2 and drops out. Players without a
    // BGG name go as well.
    const shown = all.filter(
      ({ username }, index) =>
        username !== '' && all.findIndex(other => isSameUser(other.username, username)) === index,
    );
    show(LoadExploreSectionsAction(shown.map(user => ({ type: 'BGG_USER_COLLECTION', ...user }))));
  },
  ({ explore, collectionBGG }) => [explore.exploreBGGUsers, collectionBGG.username],
);

/** The first one is shown until the user chooses. */
const getSelected = ({ sections, sectionSelected }: ExploreState): ExploreSection | null =>
  sections?.find(({ username }) => username === sectionSelected) ?? sections?.[0] ?? null;

/** Collections and plays of other BGG users. */
export const ExploreContainerViewModel = {
  select: ({ explore }: AppState) => {
    const selectedSection = getSelected(explore);
    const username = selectedSection?.username ?? '';
    // An answer that is not in the store becomes null, which the pages take as not loaded yet.
    return {
      sections: explore.sections,
      selectedSection,
      exploreUserType: explore.exploreUserType,
      userCollection: explore.userCollection[username] ?? null,
      userPlays: explore.userPlays[username] ?? null,
    };
  },

  reads: [readSections],

  operations(app: App) {
    const { store, bgg, platform, navigator } = app;

    function selectSection(section: ExploreSection): void {
      // One dispatch for both, so that a newly chosen user starts with the games and is not shown
      // with the type of the last one in between.
      store.dispatch(
        together(LoadExploreUserTypeAction('GAMES'), LoadExploreSelectedAction(section.username)),
      );
      sendExploreSection(platform.analytics, section);
    }

    // Marks the answer on show as old but keeps its items, so the list stays on the screen while
    // Loaded sees from `isOld` that a new one is due.
    function outdate(explore: ExploreState): void {
      const of = getSelected(explore)?.username ?? '';
      const [collection, plays] = [explore.userCollection[of], explore.userPlays[of]];
      if (explore.exploreUserType === 'GAMES' && collection) {
        const answer = Answer.outdated(collection);
        store.dispatch(LoadExploreUserCollectionAction({ of, answer }));
      } else if (plays) {
        store.dispatch(LoadExploreUserPlaysAction({ of, answer: Answer.outdated(plays) }));
      }
    }

    return {
      selectSection,

      /** Another tap on what shows asks for it anew. */
      changeUserType(type: ExploreUserType): void {
        // Has to be read before the dispatch below: after it the types would always match, and
        // each switch would count as a second tap.
        const { explore } = store.getState();
        if (type === explore.exploreUserType) outdate(explore);
        store.dispatch(LoadExploreUserTypeAction(type));
        sendExploreUserType(platform.analytics, type);
      },

      // The key holds the kind and the username: a repeated call joins the one still waiting,
      // while other users are asked for independently. `of` is fixed by the call, so the answer is
      // filed under the user it was asked for, whoever is chosen by then. Null means no problem.
      loadCollection: (of: string): Promise<Problem> =>
        askOnce(app, `collection ${of}`, () =>
          askBgg(
            app,
            () => bgg.browseCollection(of),
            items => LoadExploreUserCollectionAction({ of, answer: Answer.of(items) }),
            'bgg_no_collection',
          ),
        ),

      // Has a key of its own, so plays and collection of one user can be under way together.
      loadPlays: (of: string): Promise<Problem> =>
        askOnce(app, `plays ${of}`, () =>
          askBgg(
            app,
            () => bgg.browsePlays(of),
            ({ plays }) => LoadExploreUserPlaysAction({ of, answer: Answer.of(plays) }),
            'bgg_no_plays',
          ),
        ),

      /** Adds a user and shows their games. */
      async addBGGUser(typed: string): Promise<void> {
        const username = typed.trim();
        if (username === '') return;
        // Reads the store at each call, because it is needed both before and after the sections
        // are built anew.
        const find = () =>
          store
            .getState()
            .explore.sections?.find(section => isSameUser(section.username, username));
        if (!find()) {
          store.dispatch(ExploreAddBGGUserNameAction(username));
          // The dispatch stores only the name. The section that is to be selected exists once the
          // list has been read again, hence the wait.
          await readSections(app);
        }
        const added = find();
        if (added) selectSection(added);
      },

      removeBGGUser: (username: string) =>
        void store.dispatch(ExploreRemoveBGGUserNameAction(username)),

      /** Leads to where a play from elsewhere comes into the log. */
      sharePlay: (play: PlayRef) => void navigator.push('/sharePlay', QRCode.fromPlayRef(play)),
    };
  },
};

/**
 * What the pages get as `model`: the selected state and the operations in one object.
 */
export type ExploreModel = ReturnType<typeof ExploreContainerViewModel.select> &
  ReturnType<typeof ExploreContainerViewModel.operations>;
