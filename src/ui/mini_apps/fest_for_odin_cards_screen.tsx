/*
 * Looks up a card and shows it in the colour and with the label of its type. `CardReference` does
 * the search; `kinds` turns the type of the card found into what `ReferenceCard` needs.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { manipulateColor } from '#/extensions/color';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { FestForOdinCardType } from '#/models/miniapps/fest_for_odin_card';
import { blue, green, red, yellow } from '#/res/hues';
import { CardReference, ReferenceCard } from '#/ui/mini_apps/card_reference';
import { FestForOdinCardsViewModel } from '#/ui/mini_apps/viewmodels/card_reference_view_models';

/**
 * As a `Record` over the card types it must be complete: a new type doesn't compile until it has a
 * colour and a text here.
 */
const kinds: Readonly<Record<FestForOdinCardType, readonly [color: string, text: TextKey]>> = {
  AS_SOON_AS_CARD: [green[500], 'as_soon_as_card'],
  EACH_TIME_CARD: [red[500], 'each_time_card'],
  ANYTIME_CARD: [blue[500], 'anytime_card'],
  IMMEDIATE_CARD: [yellow[500], 'immediate_card'],
};

export function FestForOdinCardsScreen() {
  const texts = useTexts();
  return (
    <CardReference
      title={texts.text('fest_for_odin_title')}
      {...useViewModel(FestForOdinCardsViewModel)}
    >
      {({ type, ...card }) => {
        // The one colour serves twice, plain for the name and altered for the background of the
        // card.
        const [color, kind] = kinds[type];
        return (
          <ReferenceCard
            {...card}
            kind={texts.text(kind)}
            color={color}
            background={manipulateColor(color, 2.6)}
          />
        );
      }}
    </CardReference>
  );
}

FestForOdinCardsScreen.reads = FestForOdinCardsViewModel.reads;
