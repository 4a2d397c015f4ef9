/*
 * Looks up one card by typed text and draws it, for whichever kind of card the caller brings.
 * `CardReference` owns the search field and the states around it: loading, no cards, nothing
 * typed, not found, found. How a card is matched and drawn is left to the caller through `find`
 * and `children`. `ReferenceCard` is a ready face that callers can return from `children`.
 */
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { groundOfText } from '#/extensions/color';
import css from '#/ui/mini_apps/card_reference.module.css';
import { TableScreen } from '#/ui/mini_apps/table_screen';
import { AwesomeCard } from '#/ui/widgets/decoration/awesome_card';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { Search } from '#/ui/widgets/lists/search';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';

type Props<Card> = {
  title: string;
  /** null until they have been read. */
  cards: readonly Card[] | null;
  /**
   * Gets the trimmed text, which may be empty, and returns null when no card fits.
   */
  find: (cards: readonly Card[], text: string) => Card | null;
  /** Draws the card that was found. */
  children: (card: Card) => ReactNode;
};

/** Shows what a card says, by the number that is printed on it. */
export function CardReference<Card>({ title, cards, find, children }: Props<Card>) {
  // Both hooks stand above the early return, as React needs the same hooks in the same order on
  // each draw.
  const texts = useTexts();
  const { searchController, text } = useSearchText();
  // Blanks count as nothing typed: " 12 " is looked up and reported as "12", while "  " leads to
  // the prompt and not to the message that the card doesn't exist.
  const number = text.trim();
  // Null and an empty list both end here. An empty array is truthy, so it gets the message, and
  // only null shows the loading sign.
  if (!cards?.length) {
    return (
      <TableScreen title={title}>
        {cards ? (
          <Message picture="search_off" message={texts.text('cards_missing')} />
        ) : (
          <Loading />
        )}
      </TableScreen>
    );
  }
  // Runs on every draw, also before anything is typed. The prompt appears only if `find` answers
  // null for an empty text.
  const card = find(cards, number);
  return (
    <TableScreen title={title}>
      <div className={css.search}>
        <Search
          searchController={searchController}
          hintText={texts.text('number_of_card')}
          found={card ? 1 : 0}
        />
      </div>
      <div className={css.answer}>
        {card ? (
          <div className={css.found}>{children(card)}</div>
        ) : (
          <Message
            picture="search"
            message={
              number
                ? texts.replaceText('card_dont_exist', '%%ID%%', number)
                : texts.text('card_reference_prompt')
            }
          />
        )}
      </div>
    </TableScreen>
  );
}

type CardProps = {
  name: string;
  /**
   * Only printed in the corner, never calculated with, so a text will do as well.
   */
  number: string | number;
  description: string;
  /** The type of the card. */
  kind?: string;
  /**
   * Styles the strip of the name alone, whereas `background` styles the whole front.
   */
  color: string;
  /** That of the page unless given. */
  background?: string;
};

/** A card as it lies on the table. */
export const ReferenceCard = ({
  name,
  number,
  description,
  kind,
  color,
  background,
}: CardProps) => (
  <AwesomeCard
    front={
      <div className={css.card} style={background ? groundOfText(background) : undefined}>
        <Typography
          variant="titleGame"
          component="h2"
          align="center"
          className={css.name}
          style={groundOfText(color)}
        >
          {name}
        </Typography>
        {kind && (
          <Typography variant="normal" component="p" align="center" className={css.kind}>
            {kind}
          </Typography>
        )}
        <div className={css.text}>
          <Typography variant="big" component="p" align="center">
            {description}
          </Typography>
        </div>
        <Typography variant="normal" component="p" align="right" className={css.number}>
          {number}
        </Typography>
      </div>
    }
    back={
      <div className={css.back}>
        <img src="/assets/images/icon.svg" alt="" width={200} height={200} />
      </div>
    }
  />
);
