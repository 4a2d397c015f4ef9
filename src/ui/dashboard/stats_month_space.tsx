/*
 * Shows figures and games of one month, six months and all time as pages side by side. The scroll
 * position decides which page is current: swipes, arrow keys and dots all scroll the same element,
 * and `scrolled` turns its position into `page`, which picks the title and the marked dot. Period
 * draws the numbers that the view model has worked out.
 */
import { type UIEvent, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { useWasDrawn } from '#/app/use_was_drawn';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { InfoRangePlays, InfoSimpleGame } from '#/models/info_range_plays';
import css from '#/ui/dashboard/stats_month_space.module.css';
import { StatsMonthViewModel } from '#/ui/dashboard/viewmodels/stats_month_view_model';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Space } from '#/ui/widgets/frames/space';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/**
 * The order is that of the pages: entries 0, 1 and 2 belong to `oneMonth`, `sixMonths` and
 * `general` in the row below. Moving one means moving the other, or a period gets the wrong title.
 */
const titles = ['one_month_stats', 'six_month_stats', 'all_time_stats'] as const;

/** How much was played lately and over all time: three pages to swipe through. */
export function StatsMonthSpace() {
  const texts = useTexts();
  const { oneMonth, sixMonths, general } = useViewModel(StatsMonthViewModel);
  const pages = useRef<HTMLDivElement>(null);
  const [page, setPage] = useState(0);
  const wasDrawn = useWasDrawn();
  // Without a single play of all time, the whole space is left out. While `general` is still
  // missing, the comparison is false and the space is drawn with its title and dots.
  if (general?.countPlays === 0) return null;

  // Counts on pages as wide as the visible part. At a width of 360, an offset of 170 gives 0.47
  // and page 0, one of 190 gives 0.53 and page 1, so the title changes halfway through a swipe.
  const scrolled = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) =>
    setPage(Math.round(scrollLeft / clientWidth));
  // Only scrolls; `page` follows through `onScroll`. At a width of 360, index 2 leads to 720.
  const turnTo = (index: number) =>
    pages.current?.scrollTo({ left: index * pages.current.clientWidth });
  return (
    <Space
      title={texts.text(titles[page] ?? titles[0])}
      action={titles.map((title, index) => (
        <Dot
          key={title}
          label={texts.text(title)}
          selected={index === page}
          onPressed={() => turnTo(index)}
        />
      ))}
    >
      {/* It takes the focus for the arrow keys. */}
      <div
        ref={pages}
        role="group"
        aria-label={texts.text(titles[page] ?? titles[0])}
        tabIndex={0}
        onScroll={scrolled}
        className={css.periods}
      >
        {(wasDrawn ? [oneMonth, sixMonths, general] : [oneMonth]).map((info, index) => {
          const title = titles[index];
          // A period without figures yet is skipped, but its index still counts, so the others
          // keep their own titles. The first drawing holds just the month, the one page in sight.
          return info && title && <Period key={title} title={texts.text(title)} info={info} />;
        })}
      </div>
    </Space>
  );
}

/**
 * A button without content: its name comes from `label` alone, and `aria-current` tells which page
 * is shown.
 */
const Dot = ({
  label,
  selected,
  onPressed,
}: {
  label: string;
  selected: boolean;
  onPressed: () => void;
}) => (
  <ButtonBase aria-label={label} aria-current={selected} onClick={onPressed} className={css.dot} />
);

function Period({ title, info }: { title: string; info: InfoRangePlays }) {
  const texts = useTexts();
  // Each text key is also the React key of its figure, so none may appear twice.
  const figures: readonly (readonly [TextKey, number])[] = [
    ['plays', info.countPlays],
    ['players', info.countPlayers],
    ['games', info.countGames],
    ['locations', info.countLocations],
  ];
  // A period without games keeps its four figures, zeros included, and gets a sentence where the
  // games would be.
  return (
    <div role="group" aria-label={title} className={css.period}>
      <dl className={css.figures}>
        {figures.map(([label, count]) => (
          <div key={label}>
            <Typography variant="small" component="dt" noWrap>
              {texts.text(label)}
            </Typography>
            <Typography variant="extrabig" component="dd">
              {count}
            </Typography>
          </div>
        ))}
      </dl>
      {info.games.length === 0 && (
        <Typography variant="normal">{texts.text('no_plays_in_period')}</Typography>
      )}
      {info.games.map(line => (
        <PlayedGame key={line.game.id} line={line} />
      ))}
    </div>
  );
}

const PlayedGame = ({ line: { game, playsCount } }: { line: InfoSimpleGame }) => (
  <div className={css.game}>
    <BoardGameImage game={game} size={32} radius={6} />
    <Typography variant="normal" noWrap className={css.name}>
      {game.name}
    </Typography>
    <Typography variant="normal" className={css.count}>
      {playsCount}
    </Typography>
  </div>
);
