import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { updateLeagues } from '#/lists/leagues';
import { updateMe } from '#/lists/players';
import { updateLastPlays } from '#/lists/plays';
import { reading } from '#/lists/reading';
import type { EditCollection } from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import { LeagueState } from '#/models/league_state';
import type { LocationState } from '#/models/location_state';
import { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import type { TeamState } from '#/models/team_state';
import { BoardgameModule } from '#/modules/boardgame_module';
import { createLocation } from '#/modules/locations';
import { PlaysModule } from '#/modules/plays_module';
import { LogsModule } from '#/platform/logs_module';
import type { AppState } from '#/store/app_state';
import {
  AddExpansionNewPlayAction,
  AddingNewPlayAction,
  ClearLeagueNewPlayAction,
  DateTimeNewPlayAction,
  GameNewPlayAction,
  LeagueNewPlayAction,
  LeaguesForCurrentGameNewPlayAction,
  LocationNewPlayAction,
  PlayersNewPlayAction,
  type PlaysNewState,
  RemoveExpansionNewPlayAction,
  TeamPlayersNewPlayAction,
  UseTeamPlayersNewPlayAction,
} from '#/store/new_play';
import type { AppStore } from '#/store/page_store';
import { together } from '#/store/together';
import { isSameLineup, type Lineup } from '#/ui/widgets/players/viewmodels/seats';

/** A league for which the play can count. */
export type LeagueChoice = Readonly<{
  league: LeagueState;
  selected: boolean;
  samePlayers: boolean;
  playsLeft: number;
}>;

/**
 * Everybody has a team even while the play is not in teams: a cooperative game may turn them on at
 * any time.
 */
const withoutTeams = (players: readonly PlayerState[]): Lineup => ({
  useTeams: false,
  players,
  teams: players.length > 0 ? [{ team: 1, players, winner: null, score: null }] : [],
});

/** Winners stay marked when teams are turned on or off. */
function withFormerWinners(lineup: Lineup, before: PlaysNewState): Lineup {
  if (lineup.useTeams === before.useTeams) return lineup;
  const winners = before.useTeams
    ? before.teams.flatMap(({ players, winner }) => (winner ? players : []))
    : before.players.filter(({ winner }) => winner);
  const ids = new Set(winners.map(({ id }) => id));
  return {
    ...lineup,
    players: lineup.players.map(player => ({ ...player, winner: ids.has(player.id) || null })),
    teams: lineup.teams.map(team => ({
      ...team,
      winner: team.players.some(({ id }) => ids.has(id)) || null,
    })),
  };
}

/**
 * Teams belong to their game. If all players were in one, they played against the game, not against each other.
 */
function lineupOf(play: PlayState, game: StoredGame | null): Lineup {
  const hasTeams = play.game.id === game?.id && PlayState.isUseTeams(play);
  const teams = hasTeams ? PlayState.getTeamsState(play) : [];
  if (teams.length > 1) {
    return {
      useTeams: true,
      players: play.players.map(({ player }) => player),
      teams: teams.map((team): TeamState => ({ ...team, winner: null, score: null })),
    };
  }
  return {
    ...withoutTeams(play.players.map(({ player }) => player)),
    useTeams: game?.cooperative ?? false,
  };
}

/**
 * The players of the last play. Null if they are chosen already, or once the user has chosen anyone
 * besides the owner of the device.
 */
function getLastLineup({ newPlay, dashboard, me }: AppState): Lineup | null {
  const isUntouched = newPlay.players.every(({ id }) => id === me?.id);
  const lastPlay = dashboard.plays.find(({ players }) => players.length > 0);
  if (!isUntouched || !lastPlay) return null;
  const lineup = lineupOf(lastPlay, newPlay.game);
  return isSameLineup(lineup, newPlay) ? null : lineup;
}

/** The location of the last play, if it has one. */
const getLastLocation = ({ dashboard }: AppState): LocationState | null =>
  dashboard.plays[0]?.location ?? null;

/**
 * Fields that are filled in when the form opens. A game night brings its location and players, and so does the page of a
 * place or a person.
 */
function getPrefilled(state: AppState): Pick<PlaysNewState, 'location' | 'players'> {
  const { newPlay, preferences, me } = state;
  const { metting, openedFrom } = newPlay;
  const { location = null, players = [] } = metting ?? openedFrom;
  const isMissing = players.length === 0 || (!metting && players.every(({ id }) => id !== me?.id));
  return {
    location: location ?? (preferences.addLastLocationInPlay ? getLastLocation(state) : null),
    players: isMissing && preferences.addMePlayerInPlay && me ? [me, ...players] : players,
  };
}

const getLeagueChoices = ({
  game,
  players,
  league: chosen,
  leaguesForCurrentGame,
}: PlaysNewState): LeagueChoice[] =>
  leaguesForCurrentGame.map(league => ({
    league,
    selected: league.id === chosen?.id,
    samePlayers: LeagueState.hasSamePlayers(league, players),
    playsLeft: game ? LeagueState.getPlayToBeCompleted(league, game) : 0,
  }));

/** Each form is filled in once: what the user has changed since must stay. */
const fillings = new WeakMap<AppStore, Promise<void>>();

/**
 * For the page to open with. It depends on no table, as the form does not follow the log: it must not offer
 * other players while its own play is being saved.
 */
export const fillInForm = reading([], (app: App) =>
  PlaysNewContainerViewModel.operations(app).onInit(),
);

export const PlaysNewContainerViewModel = {
  select: (state: AppState) => ({
    ...state.newPlay,
    leagues: getLeagueChoices(state.newPlay),
    lastLineup: getLastLineup(state),
    lastLocation: getLastLocation(state),
    prefilled: getPrefilled(state),
  }),

  operations(app: App) {
    const { store } = app;
    const form = () => store.getState().newPlay;

    /** A league counts only its own games, played by all of its players. */
    const leaveUnfitLeague = () => {
      const choice = getLeagueChoices(form()).find(({ selected }) => selected);
      if (!choice?.samePlayers) store.dispatch(ClearLeagueNewPlayAction());
    };

    const offerLeagues = (leagues: readonly LeagueState[]) => {
      store.dispatch(LeaguesForCurrentGameNewPlayAction(leagues));
      leaveUnfitLeague();
    };

    async function onGame(game: StoredGame): Promise<void> {
      const { game: before, teams } = form();
      if (game.cooperative) store.dispatch(UseTeamPlayersNewPlayAction(true));
      // It was only the game before that put everybody into one team.
      else if (before?.cooperative && teams.length < 2) {
        store.dispatch(UseTeamPlayersNewPlayAction(false));
      }
      store.dispatch(GameNewPlayAction(game));
      offerLeagues(LeagueState.findOpen(form().leaguesForCurrentGame, game));
      const leagues = await updateLeagues(app);
      // The user may have chosen another game by now.
      if (form().game?.id === game.id) offerLeagues(LeagueState.findOpen(leagues, game));
    }

    const onPlayersAndTeams = (lineup: Lineup) => {
      const { useTeams, players, teams } = withFormerWinners(lineup, form());
      store.dispatch(
        together(
          PlayersNewPlayAction(players),
          UseTeamPlayersNewPlayAction(useTeams),
          TeamPlayersNewPlayAction(teams),
        ),
      );
      leaveUnfitLeague();
    };

    const fillInLocation = () =>
      store.dispatch(LocationNewPlayAction(getPrefilled(store.getState()).location));
    const fillInPlayers = () => {
      const { players } = getPrefilled(store.getState());
      onPlayersAndTeams({ ...withoutTeams(players), useTeams: form().useTeams });
    };

    async function fillIn(): Promise<void> {
      store.dispatch(AddingNewPlayAction(false));
      // Home, which reads them as well, may not have shown since the log has changed.
      const read = Promise.all([updateLastPlays(app), updateMe(app)]);
      const { game, isResumed } = form();
      if (isResumed) {
        await read;
        return;
      }
      if (game) void onGame(game);
      fillInLocation();
      fillInPlayers();
      const { location, players, teams } = form();
      await read;
      // What the user has chosen meanwhile stays.
      if (form().location === location) fillInLocation();
      if (form().players === players && form().teams === teams) fillInPlayers();
    }

    return {
      /** Fills in what the user wants to have filled in. */
      onInit(): Promise<void> {
        const filling = fillings.get(store) ?? fillIn().catch(LogsModule.logErrorToDataBase);
        fillings.set(store, filling);
        return filling;
      },

      onDateTime: (dateTime: string) => store.dispatch(DateTimeNewPlayAction(dateTime)),
      onGame,
      onAddExpansion: (expansion: GameState) =>
        store.dispatch(AddExpansionNewPlayAction(expansion)),
      onRemoveExpansion: (expansion: GameState) =>
        store.dispatch(RemoveExpansionNewPlayAction(expansion)),

      /** Puts the chosen game, which only plays know so far, into the collection. */
      async onAddToCollection(edit: EditCollection): Promise<boolean> {
        const { game } = form();
        if (!game || !GameState.hasBggId(game)) return false;
        try {
          const added = await BoardgameModule.save(app, game.bggId, edit);
          if (added && form().game?.id === added.id) {
            const { expansions } = form();
            store.dispatch(GameNewPlayAction(added));
            for (const expansion of expansions)
              store.dispatch(AddExpansionNewPlayAction(expansion));
          }
          return added !== null;
        } catch (error) {
          LogsModule.logErrorToDataBase(error);
          return false;
        }
      },

      onLocation: (location: LocationState | null) =>
        store.dispatch(LocationNewPlayAction(location)),

      async onNewLocation(location: Draft<LocationState>): Promise<void> {
        store.dispatch(LocationNewPlayAction(await createLocation(app, location)));
      },

      onPlayersAndTeams,

      /** By position: two automas are alike, and only one of them may have won. */
      onPlayerWinner: (position: number, winner: boolean) =>
        store.dispatch(PlayersNewPlayAction(withWinner(form().players, position, winner))),
      onTeamWinner: (position: number, winner: boolean) =>
        store.dispatch(TeamPlayersNewPlayAction(withWinner(form().teams, position, winner))),

      /** A league whose players are not those of the play first brings them along. */
      onLeague({ league, samePlayers, selected }: LeagueChoice): void {
        if (!samePlayers) onPlayersAndTeams(withoutTeams(league.players));
        else store.dispatch(selected ? ClearLeagueNewPlayAction() : LeagueNewPlayAction(league));
      },

      /** null when it could not be saved. */
      save: oneAtATime(
        async (): Promise<PlayState | null> => {
          // A quick tap on "Save" must not lose the players that are still being filled in.
          await fillings.get(store);
          return PlaysModule.save(app, form());
        },
        isSaving => store.dispatch(AddingNewPlayAction(isSaving)),
      ),
    };
  },
};

/**
 * Whether leaving the form would lose something that the user has entered. `given` is the form as it
 * has opened.
 */
export function isBegun(
  given: Pick<PlaysNewState, 'game' | 'dateTime'>,
  form: ReturnType<typeof PlaysNewContainerViewModel.select>,
): boolean {
  const { game, players, teams, prefilled } = form;
  const useTeams = game?.cooperative ?? false;
  return (
    form.isResumed ||
    game?.id !== given.game?.id ||
    form.dateTime !== given.dateTime ||
    form.expansions.length > 0 ||
    form.league !== null ||
    form.location?.id !== prefilled.location?.id ||
    [...players, ...teams].some(({ winner }) => winner) ||
    // The owner of the device may still be looked for.
    (players.length > 0 && !isSameLineup(form, { ...withoutTeams(prefilled.players), useTeams }))
  );
}

export type PlaysNewModel = ReturnType<typeof PlaysNewContainerViewModel.select> &
  ReturnType<typeof PlaysNewContainerViewModel.operations>;

const withWinner = <T>(all: readonly T[], position: number, winner: boolean): T[] =>
  all.map((each, index) => (index === position ? { ...each, winner } : each));
