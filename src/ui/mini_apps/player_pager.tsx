/*
 * Shows one player's page at a time, with a row of buttons below that carry everybody's avatar and
 * total. The position of the chosen page is the only state: swiping moves it by a step and a
 * button sets it directly. Just the current page and its two neighbours are built, which is enough
 * for a swipe either way.
 */
import { type ReactNode, useState } from 'react';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import css from '#/ui/mini_apps/player_pager.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { SwipePages } from '#/ui/widgets/frames/swipe_pages';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

type PlayerPage = Readonly<{
  player: PlayerState;
  /** The player's total. */
  total: string;
  view: ReactNode;
}>;

/**
 * It stands outside the component to remain the same function between renders: React then calls it
 * when a button becomes the current one, and not on each render. React passes null when the ref is
 * taken away.
 */
const scrollIntoView = (element: HTMLElement | null) =>
  element?.scrollIntoView({ inline: 'center', block: 'nearest' });

/** A page for each player, and below them how everybody is doing. */
export function PlayerPager({ pages }: { pages: readonly PlayerPage[] }) {
  const texts = useTexts();
  const [chosen, setCurrent] = useState(0);
  // The list can get shorter while a late page is chosen: with position 3 and two pages left, the
  // last one, position 1, is shown.
  const current = Math.min(chosen, pages.length - 1);
  const turn = (step: number) => {
    // A step beyond either end finds no page and is ignored, so the pager does not wrap around.
    if (pages[current + step]) setCurrent(current + step);
  };
  // Before the first and after the last page this gives an empty page, so there are three pages to
  // swipe between in any position.
  const pageAt = (position: number) => <div className={css.page}>{pages[position]?.view}</div>;
  // The padding keeps the ids in the order of the pages even when they are compared as text: "009"
  // comes before "010", while "9" would come after "10".
  return (
    <>
      <div className={css.pages}>
        <SwipePages
          id={String(current).padStart(3, '0')}
          pages={[pageAt(current - 1), pageAt(current), pageAt(current + 1)]}
          onTurn={turn}
        />
      </div>
      <div className={css.players}>
        {pages.map(({ player, total }, position) => {
          const isCurrent = position === current;
          const name = noInfoIfIsEmpty(texts, PlayerState.getName(texts, player));
          return (
            <ButtonBase
              key={position}
              ref={isCurrent ? scrollIntoView : undefined}
              aria-label={`${name}: ${total}`}
              aria-current={isCurrent}
              onClick={() => setCurrent(position)}
              className={css.player}
            >
              <PlayerAvatar player={player} size={40} />
              <Typography variant="big">{total}</Typography>
            </ButtonBase>
          );
        })}
      </div>
    </>
  );
}

/** The player of the page. */
export const PlayerHeading = ({ player, color }: { player: PlayerState; color?: string }) => {
  const texts = useTexts();
  return (
    <div className={css.heading}>
      <PlayerAvatar player={player} size={36} {...(color && { borderColor: color })} />
      <Typography variant="title" component="h2" noWrap>
        {noInfoIfIsEmpty(texts, PlayerState.getName(texts, player))}
      </Typography>
    </div>
  );
};
