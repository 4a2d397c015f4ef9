/*
 * Fills `CardReference` with the cards and the `find` of the view model, and draws the hit in the
 * primary colour of the theme.
 */
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { CardReference, ReferenceCard } from '#/ui/mini_apps/card_reference';
import { AustriaHotelCardsViewModel } from '#/ui/mini_apps/viewmodels/card_reference_view_models';

export function AustriaHotelCardsScreen() {
  // `id` is taken out of the card because `ReferenceCard` expects it as `number`.
  const texts = useTexts();
  const { primary } = useTheme();
  return (
    <CardReference
      title={texts.text('austria_hotel_cards_title')}
      {...useViewModel(AustriaHotelCardsViewModel)}
    >
      {({ id, ...card }) => <ReferenceCard {...card} number={id} color={primary} />}
    </CardReference>
  );
}

AustriaHotelCardsScreen.reads = AustriaHotelCardsViewModel.reads;
