import { useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { CardReference, ReferenceCard } from '#/ui/mini_apps/card_reference';
import { AustriaHotelCardsViewModel } from '#/ui/mini_apps/viewmodels/card_reference_view_models';

export function AustriaHotelCardsScreen() {
  const texts = useTexts();
  const { palette } = useTheme();
  return (
    <CardReference
      title={texts.text('austria_hotel_cards_title')}
      {...useViewModel(AustriaHotelCardsViewModel)}
    >
      {({ id, ...card }) => <ReferenceCard {...card} number={id} color={palette.primary.main} />}
    </CardReference>
  );
}

AustriaHotelCardsScreen.reads = AustriaHotelCardsViewModel.reads;
