import type { App } from '#/app/app';
import { ClearNewCampaignAction } from '#/store/new_campaign';

export function addCampaign({ store, navigator }: App): void {
  store.dispatch(ClearNewCampaignAction());
  void navigator.push('/new-campaign');
}
