import { useEffect } from 'react';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import type { AdState } from '#/models/ad_state';
import { Discount, Prices } from '#/ui/shop/prices';
import { ShopContainerViewModel } from '#/ui/shop/viewmodels/shop_container_view_model';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { useColumns } from '#/ui/widgets/lists/use_columns';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { twoLines } from '#/ui/widgets/texts/two_lines';

/** What partner stores offer today, the best price first. */
function ShopContainer() {
  const { texts } = useApp();
  const { ads, countVisit } = useViewModel(ShopContainerViewModel);
  useEffect(countVisit, [countVisit]);
  const columns = useColumns();
  if (ads.length === 0) return <Message message={texts.text('shop_empty')} />;
  return (
    <Box sx={{ height: '100%', overflow: 'auto' }}>
      <Box
        component="ul"
        sx={{
          display: 'grid',
          gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))`,
          gap: 1.5,
          m: 0,
          p: 2,
          listStyle: 'none',
        }}
      >
        {ads.map((ad, index) => (
          <ShopItem key={`${index} ${ad.url}`} ad={ad} />
        ))}
      </Box>
    </Box>
  );
}

function ShopItem({ ad }: { ad: AdState }) {
  const app = useApp();
  const { countClick } = useViewModel(ShopContainerViewModel);
  const open = () => {
    countClick(ad);
    launchUrlOrShowSnackbar(app, ad.url);
  };
  return (
    <li>
      <ButtonBase
        onClick={open}
        disabled={!ad.url}
        sx={{
          display: 'flex',
          flexDirection: 'column',
          alignItems: 'stretch',
          justifyContent: 'flex-start',
          width: '100%',
          height: '100%',
          borderRadius: 4,
          overflow: 'hidden',
          bgcolor: 'action.hover',
          textAlign: 'left',
        }}
      >
        <Box sx={{ position: 'relative', aspectRatio: '1' }}>
          <Box sx={{ position: 'absolute', inset: 0 }}>
            <BoardGameThumbImage url={ad.image} name={ad.name} radius={0} />
          </Box>
          <Box sx={{ position: 'absolute', top: 8, right: 8 }}>
            <Discount ad={ad} />
          </Box>
        </Box>
        <Box sx={{ p: 1 }}>
          <Typography variant="headline5" component="div" sx={twoLines}>
            {ad.name}
          </Typography>
          <Prices ad={ad} />
          <Typography variant="small" component="div" noWrap>
            {ad.shop}
          </Typography>
        </Box>
      </ButtonBase>
    </li>
  );
}

export const ShopSection = { View: ShopContainer };
