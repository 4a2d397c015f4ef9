/*
 * Draws an offer's price and its discount label from what `AdState` computes; either part vanishes
 * where there is no value.
 */
import { useTexts } from '#/app/app';
import { toDecimalText } from '#/extensions/double';
import { AdState } from '#/models/ad_state';
import { red } from '#/res/hues';
import { Typography } from '#/ui/widgets/elements/typography';
import { Label } from '#/ui/widgets/texts/label';

/** Today's price, and the former one. */
export function Prices({ ad }: { ad: AdState }) {
  const texts = useTexts();
  // This is the amount to pay: a price of 40 with a sale price of 30 gives 30, and the 40 appears
  // struck through below it.
  const price = AdState.getPrice(ad);
  if (price === null) return null;
  const euros = (amount: number) => `${toDecimalText(texts, amount)} €`;
  return (
    <Typography variant="normal" component="div">
      <strong>{euros(price)}</strong>
      {ad.salePrice !== null && ad.price !== null && (
        <Typography variant="small" component="div">
          {texts.withValue('list_price', '')}
          <s>{euros(ad.price)}</s>
        </Typography>
      )}
    </Typography>
  );
}

export function Discount({ ad }: { ad: AdState }) {
  const discount = AdState.getDiscount(ad);
  return discount && <Label color={red[700]}>{discount}</Label>;
}
