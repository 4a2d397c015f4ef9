import type { App } from '#/app/app';
import { updateColletions } from '#/lists/plays';
import { reading } from '#/lists/reading';
import { ObjectType } from '#/models/enumerations';
import { ObjectState } from '#/models/object_state';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import { ExploreCreditObjectsAction, ExploreCreditObjectTypeAction } from '#/store/explore';
import { openCredit } from '#/ui/credits/open_credit';

const readCredits = reading(['Object'], async ({ repository }: Services, show) => {
  const { objectsService } = repository;
  const rows = await Promise.all(ObjectType.map(type => objectsService.getObjectBy(type)));
  show(ExploreCreditObjectsAction(rows.flat().map(ObjectState.fromRepository)));
});

/** The designers, artists and publishers of the games in the collection. */
export const CreditsContainerViewModel = {
  select: ({ dashboard, explore: { creditObjects, creditObjectType } }: AppState) => ({
    hasGames: dashboard.collection.countGames > 0,
    creditObjects,
    creditObjectType,
  }),

  reads: [readCredits, updateColletions],

  operations: (app: App) => ({
    changeType: (type: ObjectType) => void app.store.dispatch(ExploreCreditObjectTypeAction(type)),
    /** The refresh of all games also brings the people who made them. */
    findCredits: () => BGGTaskModule.performUpdateWeightAndAverageFromBGG(app),
    open: ({ objectId, objectType }: ObjectState) => openCredit(app, objectId, objectType),
  }),
};
