import type { BGGUserData } from '#/models/responses/bgg_user_data';
import type { Services } from '#/modules/services';
import { CollectionBGGState } from '#/store/collection_bgg';

/** What a request in the user's name needs; null while no account is connected. */
export const getBGGUser = ({ store }: Services): BGGUserData | null =>
  CollectionBGGState.getBGGUserData(store.getState().collectionBGG);
