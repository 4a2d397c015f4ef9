import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { updateMe } from '#/lists/players';
import type { StoredGame } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { PlayerState } from '#/models/player_state';
import { joinIds } from '#/models/stored_values';
import { LeagueModule } from '#/modules/league_module';
import { createPlayInLeague } from '#/modules/new_plays';
import type { AppState } from '#/store/app_state';
import { readLeague } from '#/ui/leagues/viewmodels/league_page_load';

/** What can be said of a league beside who plays what. */
export type LeagueForm = Pick<LeagueState, 'name' | 'numberOfPlaysByGame' | 'location' | 'ended'>;

/** The page of one league. */
export const LeagueShowContainerViewModel = {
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
      setPlayers: ({ id }: LeagueState, players: readonly PlayerState[]) =>
        leaguesService.updateLeague({ id, players: joinIds(players) }),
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

export type LeagueShowModel = ReturnType<typeof LeagueShowContainerViewModel.select> &
  ReturnType<typeof LeagueShowContainerViewModel.operations>;
