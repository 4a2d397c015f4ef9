/*
 * Lists the offers from the store as a grid of tiles that open the partner's page. The container
 * takes the sorted ads from `ShopContainerViewModel`, reports the visit and hands each ad to a
 * tile. The tile uses the same view model itself to report its click. An ad without a URL stays
 * visible, but its tile is disabled.
 */
import { useEffect } from 'react';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import type { AdState } from '#/models/ad_state';
import { Discount, Prices } from '#/ui/shop/prices';
import css from '#/ui/shop/shop_section.module.css';
import { ShopContainerViewModel } from '#/ui/shop/viewmodels/shop_container_view_model';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { useColumns } from '#/ui/widgets/lists/use_columns';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** Today's offers of partner stores, the best price first. */
function ShopContainer() {
  const { texts } = useApp();
  const { ads, countVisit } = useViewModel(ShopContainerViewModel);
  // Runs after the first render and again whenever `countVisit` is a new function, so an unstable
  // one would report extra visits.
  useEffect(countVisit, [countVisit]);
  const columns = useColumns();
  // This return has to stay below the hooks, which React needs in the same order on every render.
  // An empty shop therefore counts as a visit too.
  if (ads.length === 0) return <Message message={texts.text('shop_empty')} />;
  // The index in the key keeps two offers with the same URL apart. `minmax(0, 1fr)` lets a column
  // become narrower than its content, so a long shop name that may not wrap does not widen it.
  return (
    <div className={css.page}>
      <ul
        className={css.offers}
        style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}
      >
        {ads.map((ad, index) => (
          <ShopItem key={`${index} ${ad.url}`} ad={ad} />
        ))}
      </ul>
    </div>
  );
}

function ShopItem({ ad }: { ad: AdState }) {
  const app = useApp();
  const { countClick } = useViewModel(ShopContainerViewModel);
  // The click is reported before the launch, so it counts even if the URL then fails to open.
  const open = () => {
    countClick(ad);
    launchUrlOrShowSnackbar(app, ad.url);
  };
  return (
    <li>
      <ButtonBase onClick={open} disabled={!ad.url} className={css.offer}>
        <div className={css.picture}>
          <BoardGameThumbImage url={ad.image} name={ad.name} radius={0} />
          <div className={css.discount}>
            <Discount ad={ad} />
          </div>
        </div>
        <div className={css.texts}>
          <Typography variant="headline5" component="div" className="twoLines">
            {ad.name}
          </Typography>
          <Prices ad={ad} />
          <Typography variant="small" component="div" noWrap>
            {ad.shop}
          </Typography>
        </div>
      </ButtonBase>
    </li>
  );
}

export const ShopSection = { View: ShopContainer };
