/*
 * Supplies the page of a league with its state and with the operations that change it. Reading
 * goes from the repository through the standings into the store, while operations write to the
 * repository and leave the store alone. The page therefore shows a change only after readLeague
 * has run again.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { oneAtATime } from '#/async/one_at_a_time';
import { readLeagues } from '#/lists/leagues';
import { updateMe } from '#/lists/players';
import { reading } from '#/lists/reading';
import type { StoredGame } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { PlayerState } from '#/models/player_state';
import { joinIds } from '#/models/stored_values';
import { LeagueModule } from '#/modules/league_module';
import { createPlayInLeague } from '#/modules/new_plays';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import { LoadPlaysCurrentLeagueAction, UpdateCurrentLeagueAction } from '#/store/current_league';
import { addUp, playTables } from '#/ui/widgets/competition/viewmodels/read_plays';

/** The league as it is now, and what its plays add up to. */
const readLeague = reading(['League', 'ComplexGame', ...playTables], async (app: App, show) => {
  const { league: shown } = app.store.getState().currentLeague;
  if (!shown) return;
  const row = await app.repository.leaguesService.getLeagueById(shown.id);
  // A missing row becomes an empty list, so a league that is gone and one that readLeagues does
  // not return end in the same check below.
  const [league] = await readLeagues(app, row ? [row] : []);
  if (!league) return closeGone(app, '/league', shown.id);
  const plays = await PlaysModule.getPlaysByLeague(app, league.id);
  // The standings are added up for the present players of the league, so this has to wait for the
  // league as well as for its plays.
  const results = await addUp(app, plays, league.players);
  show(UpdateCurrentLeagueAction(league), LoadPlaysCurrentLeagueAction(results));
});

/** The fields of a league that the user edits. */
export type LeagueForm = Pick<LeagueState, 'name' | 'numberOfPlaysByGame' | 'location' | 'ended'>;

/** The page of one league. */
export const LeagueShowContainerViewModel = {
  // The user is put beside the fields of the league, because the text for sharing needs to know
  // who is looking.
  select: ({ currentLeague, me }: AppState) => ({ ...currentLeague, me }),

  reads: [updateMe, readLeague],

  operations(app: App) {
    const { leaguesService } = app.repository;
    return {
      /** With the people and the place of the league. */
      createPlay: oneAtATime((league: LeagueState, game: StoredGame) =>
        createPlayInLeague(app, game, league),
      ),
      setGames: ({ id }: LeagueState, games: readonly StoredGame[]) =>
        LeagueModule.setGames(app, id, games),
      // Only the ids of the players are stored, joined into one text. The other columns are not
      // part of this update.
      setPlayers: ({ id }: LeagueState, players: readonly PlayerState[]) =>
        leaguesService.updateLeague({ id, players: joinIds(players) }),
      // What is stored as completed is the user's own decision to end the league. Completion
      // through plays is not written here, otherwise a league could not open again when a play is
      // deleted. A league without a location stores null, which also clears an earlier one.
      saveLeague: ({ id }: LeagueState, form: LeagueForm) =>
        leaguesService.updateLeague({
          id,
          name: form.name,
          numberOfPlaysByGame: form.numberOfPlaysByGame,
          locationId: form.location?.id ?? null,
          completed: Number(form.ended),
        }),
      /** Its plays stay. */
      deleteLeague: ({ id }: LeagueState) => leaguesService.deleteLeagueById(id),
    };
  },
};

/**
 * Joins state and operations into the one object that the page receives as its model.
 */
export type LeagueShowModel = ReturnType<typeof LeagueShowContainerViewModel.select> &
  ReturnType<typeof LeagueShowContainerViewModel.operations>;
