import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import own from '#/ui/mini_apps/card_reference.module.css';
import css from '#/ui/mini_apps/mini_apps.module.css';
import { TableScreen } from '#/ui/mini_apps/table_screen';
import { AwesomeCard } from '#/ui/widgets/decoration/awesome_card';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { Search } from '#/ui/widgets/lists/search';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';

type Props<Card> = {
  title: string;
  cards: readonly Card[];
  find: (cards: readonly Card[], text: string) => Card | null;
  /** Draws the card that was found. */
  children: (card: Card) => ReactNode;
};

/** Shows what a card says, by the number that is printed on it. */
export function CardReference<Card>({ title, cards, find, children }: Props<Card>) {
  const texts = useTexts();
  const { searchController, text } = useSearchText();
  const number = text.trim();
  const card = find(cards, number);
  if (cards.length === 0) {
    return (
      <TableScreen title={title}>
        <Message picture="search_off" message={texts.text('cards_missing')} />
      </TableScreen>
    );
  }
  return (
    <TableScreen title={title}>
      <div className={own.box}>
        <Search searchController={searchController} hintText={texts.text('number_of_card')} />
      </div>
      <div className={own.box2}>
        {card ? (
          <div className={own.grid}>{children(card)}</div>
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
  number: string | number;
  description: string;
  /** What kind of card it is. */
  kind?: string;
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
      <div
        className={own.column}
        style={{
          backgroundColor: background ?? 'var(--surface)',
          color: background ? contrastColor(background) : 'var(--text)',
        }}
      >
        <div className={own.grid2} style={{ backgroundColor: color, color: contrastColor(color) }}>
          <Typography variant="titleGame" component="h2" align="center" className={own.title}>
            {name}
          </Typography>
        </div>
        {kind && (
          <Typography variant="normal" component="p" align="center" className={own.text}>
            {kind}
          </Typography>
        )}
        <div className={css.cardText}>
          <Typography variant="big" component="p" align="center" className={own.title2}>
            {description}
          </Typography>
        </div>
        <Typography variant="normal" component="p" align="right" className={own.text2}>
          {number}
        </Typography>
      </div>
    }
    back={
      <div className={own.grid3}>
        <img src="/assets/images/icon.svg" alt="" width={200} height={200} />
      </div>
    }
  />
);
