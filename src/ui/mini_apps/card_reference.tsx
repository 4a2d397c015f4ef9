import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import css from '#/ui/mini_apps/mini_apps.module.css';
import { TableScreen } from '#/ui/mini_apps/table_screen';
import { AwesomeCard } from '#/ui/widgets/decoration/awesome_card';
import { Box } from '#/ui/widgets/elements/box';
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
      <Box sx={{ width: '100%', maxWidth: 720, mx: 'auto', px: 2 }}>
        <Search searchController={searchController} hintText={texts.text('number_of_card')} />
      </Box>
      <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
        {card ? (
          <Box sx={{ display: 'grid', justifyContent: 'center', p: 2 }}>{children(card)}</Box>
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
      </Box>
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
      <Box
        sx={{
          height: '100%',
          display: 'flex',
          flexDirection: 'column',
          bgcolor: background ?? 'background.default',
          color: background ? contrastColor(background) : 'text.primary',
        }}
      >
        <Box
          sx={{
            display: 'grid',
            alignItems: 'center',
            flexShrink: 0,
            minHeight: 60,
            px: 1,
            bgcolor: color,
            color: contrastColor(color),
          }}
        >
          <Typography
            variant="titleGame"
            component="h2"
            align="center"
            sx={{ m: 0, color: 'inherit' }}
          >
            {name}
          </Typography>
        </Box>
        {kind && (
          <Typography
            variant="normal"
            component="p"
            align="center"
            sx={{ m: 0, pt: 1, color: 'inherit' }}
          >
            {kind}
          </Typography>
        )}
        <div className={css.cardText}>
          <Typography
            variant="big"
            component="p"
            align="center"
            sx={{ m: 'auto', color: 'inherit', whiteSpace: 'pre-line' }}
          >
            {description}
          </Typography>
        </div>
        <Typography
          variant="normal"
          component="p"
          align="right"
          sx={{ m: 0, p: 1, color: 'inherit' }}
        >
          {number}
        </Typography>
      </Box>
    }
    back={
      <Box sx={{ height: '100%', display: 'grid', placeItems: 'center' }}>
        <img src="/assets/images/icon.svg" alt="" width={200} height={200} />
      </Box>
    }
  />
);
