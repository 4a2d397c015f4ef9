/*
 * Finds the games of a challenge, fills the form for a new one from a template, and stores new or
 * edited challenges. For a form, the template decides the period and, unless the user has chosen
 * games, which games of the collection are suggested. The filled form then goes to `add`, or, for
 * a stored challenge, to `update` together with its earlier state.
 */
import {
  addDays,
  addMonths,
  firstDayMonth,
  firstNextMonday,
  lastDayMonth,
  now,
  time000,
} from '#/extensions/date_time';
import { newChallengeState, type TemplateChoices } from '#/extensions/template_local_challenge';
import type { ChallengeState } from '#/models/challenge_state';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { TemplateLocalChallenge } from '#/models/enumerations';
import { GameState, type StoredGame } from '#/models/game_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import { readCollection, readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';

export const ChallengeModule = {
  /** The games that were played for a challenge and those that it asks for, each one once. */
  async getGames(
    services: Services,
    { region, gamesFilter }: ChallengeState,
    results: readonly InfoPlaysPlayerRepository[],
  ): Promise<readonly StoredGame[]> {
    const played = results.map(({ gameId }) => gameId);
    if (region === 'LOCAL') return readGamesByIds(services, [...played, ...gamesFilter]);
    const [games, chosen] = await Promise.all([
      readGamesByIds(services, played),
      services.repository.gamesService.getGamesByBGGIds(gamesFilter),
    ]);
    const all = [...games, ...chosen.map(GameState.fromRepository)];
    // Keyed by the stored id, so a game that was both played and asked for is left once.
    return [...new Map(all.map(game => [game.id, game])).values()];
  },

  /** The form of a template, with what the user has chosen for it, if anything. */
  async fillTemplate(
    services: Services,
    template: TemplateLocalChallenge,
    chosen: Partial<TemplateChoices>,
  ): Promise<ChallengesNewState> {
    const [periodStart, periodEnd] = getPeriod(template, now());
    // An empty choice of games counts as a choice; only a missing one falls back to the template.
    const games = chosen.games ?? (await findGames(services, template));
    return newChallengeState(template, {
      games,
      player: chosen.player ?? null,
      mechanic: chosen.mechanic ?? null,
      periodStart,
      periodEnd,
    });
  },

  async add({ store, repository }: Services, form: ChallengesNewState): Promise<void> {
    const { username } = store.getState().collectionBGG;
    await repository.challengesService.addChallenge(
      ChallengesNewState.toRepository(form, username),
    );
  },

  async update(
    { repository }: Services,
    id: number,
    before: ChallengesNewState,
    form: ChallengesNewState,
  ): Promise<void> {
    // Only what differs from `before` is written, and nothing at all if the form is unchanged.
    const changes = ChallengesNewState.getChanges(before, form);
    if (Object.keys(changes).length === 0) return;
    // No updated row means that the challenge no longer exists, so the caller gets an error
    // instead of a silent loss.
    const count = await repository.challengesService.updateChallenge(id, changes);
    if (count === 0) throw new Error('The challenge is gone');
  },
};

/**
 * Both dates or neither, never just one.
 */
type Period = readonly [start: string, end: string] | readonly [null, null];

function getPeriod(template: TemplateLocalChallenge, current: string): Period {
  if (template === 'SEVEN_PLAYS') {
    const monday = firstNextMonday(time000(current));
    // Both ends count: Monday plus 6 days is Sunday, which makes seven.
    return [monday, addDays(monday, 6)];
  }
  // One day back, then one month on: 15 March gives 14 April, so April; 1 March gives a day in
  // February and then March itself.
  if (template === 'PLAY_ONE_GAME_EVERY_DAY_DURING_MONTH') {
    // On its first day, a month can still be played from the beginning.
    const month = addMonths(addDays(current, -1), 1);
    return [firstDayMonth(month), lastDayMonth(month)];
  }
  return [null, null];
}

const HEAVY = 3.5;

/** The games of the collection that a template is about. */
async function findGames(
  services: Services,
  template: TemplateLocalChallenge,
): Promise<readonly StoredGame[]> {
  // A function, so that templates without a need for it do not read the collection.
  const getOwned = async () =>
    (await readCollection(services)).filter(({ own, expansion }) => own && !expansion);
  switch (template) {
    case 'PLAY_ALL_GAMES_IN_YOUR_COLLECTION':
      return getOwned();
    case 'HARD_AS_ROCK':
      // A game of unknown weight counts as 0 and is left out; one of exactly 3.5 is in.
      return (await getOwned()).filter(({ averageweight }) => (averageweight ?? 0) >= HEAVY);
    case 'SHELF_OF_SHAME': {
      const played = await services.repository.countsService.getPlaysByGame();
      return (await getOwned()).filter(({ id }) => !played.has(id));
    }
    default:
      return [];
  }
}
