import type { App } from '#/app/app';
import { reading } from '#/lists/reading';
import { ObjectType } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import { ObjectState } from '#/models/object_state';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { readCollection } from '#/modules/collection';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import { ExploreCreditObjectsAction, ExploreCreditObjectTypeAction } from '#/store/explore';
import { openCredit } from '#/ui/credits/open_credit';

const readCredits = reading(['Object'], async ({ repository }: Services, show) => {
  const { objectsService } = repository;
  const rows = await Promise.all(ObjectType.map(type => objectsService.getObjectBy(type)));
  show(ExploreCreditObjectsAction(rows.flat().map(ObjectState.fromRepository)));
});

/** Why there may be no credits: BGG tells them, and only of games that are linked to it. */
export async function readGamesOfCredits(app: App) {
  const games = await readCollection(app);
  return { hasGames: games.length > 0, areLinked: games.some(GameState.hasBggId) };
}

/** The designers, artists and publishers of the games in the collection. */
export const CreditsContainerViewModel = {
  select: ({ explore: { creditObjects, creditObjectType } }: AppState) => ({
    creditObjects,
    creditObjectType,
  }),

  reads: [readCredits],

  operations: (app: App) => ({
    changeType: (type: ObjectType) => void app.store.dispatch(ExploreCreditObjectTypeAction(type)),
    /** The refresh of all games also brings the people who made them. */
    findCredits: () => BGGTaskModule.performUpdateWeightAndAverageFromBGG(app),
    open: ({ objectId, objectType }: ObjectState) => openCredit(app, objectId, objectType),
  }),
};
