import type { BGGUserData } from '#/models/responses/bgg_user_data';
import type { Services } from '#/modules/services';
import { CollectionBGGState } from '#/store/collection_bgg';

/** The account for requests to BGG; null while none is connected. */
export const getBGGUser = ({ store }: Services): BGGUserData | null =>
  CollectionBGGState.getBGGUserData(store.getState().collectionBGG);
