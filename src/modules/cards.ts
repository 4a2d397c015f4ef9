import type { ServerContent } from '#/models/server_content';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** The games whose cards can be looked up. */
export const cardSets = ['odin_cards', 'grand_hotel_austria_cards'] as const;
type CardSet = (typeof cardSets)[number];
type CardFile = `${CardSet}_${'en' | 'es'}`;

const keyOf = (file: string) => `cards.${file}`;

/** Stores the cards on the device, as there may be no connection at the table. */
export async function keepCards(
  { platform: { keyValueStore } }: Services,
  files: Pick<ServerContent, CardFile>,
): Promise<void> {
  for (const [file, cards] of Object.entries(files)) {
    if (cards?.length === 0) await keyValueStore.remove(keyOf(file));
    // If one file cannot be stored, for want of room, the others are still loaded.
    else if (cards) {
      await keyValueStore
        .write(keyOf(file), JSON.stringify(cards))
        .catch(LogsModule.logErrorToDataBase);
    }
  }
}

/** There are cards in English and Spanish. All other languages get the English ones. */
const read = ({ platform, texts }: Services, cards: CardSet): Promise<string | null> =>
  platform.keyValueStore.read(keyOf(`${cards}_${texts.lang === 'es' ? 'es' : 'en'}`));

export const hasCards = async (services: Services, cards: CardSet): Promise<boolean> =>
  (await read(services, cards)) !== null;

export const readCards = async (services: Services, cards: CardSet): Promise<unknown> =>
  JSON.parse((await read(services, cards)) ?? '[]');
