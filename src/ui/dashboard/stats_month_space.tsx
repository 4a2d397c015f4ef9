import { type UIEvent, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { useWasDrawn } from '#/app/use_was_drawn';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { InfoRangePlays, InfoSimpleGame } from '#/models/info_range_plays';
import { StatsMonthViewModel } from '#/ui/dashboard/viewmodels/stats_month_view_model';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Space } from '#/ui/widgets/frames/space';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

const titles = ['one_month_stats', 'six_month_stats', 'all_time_stats'] as const;

/** How much was played lately and over all time: three pages to swipe through. */
export function StatsMonthSpace() {
  const texts = useTexts();
  const { oneMonth, sixMonths, general } = useViewModel(StatsMonthViewModel);
  const pages = useRef<HTMLDivElement>(null);
  const [page, setPage] = useState(0);
  const wasDrawn = useWasDrawn();
  if (general?.countPlays === 0) return null;

  const scrolled = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) =>
    setPage(Math.round(scrollLeft / clientWidth));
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
      <Box
        ref={pages}
        // For the arrow keys.
        tabIndex={0}
        onScroll={scrolled}
        sx={{
          display: 'grid',
          gridAutoFlow: 'column',
          gridAutoColumns: '100%',
          overflowX: 'auto',
          scrollSnapType: 'x mandatory',
          scrollbarWidth: 'none',
          '@media (prefers-reduced-motion: no-preference)': { scrollBehavior: 'smooth' },
          minHeight: 250,
        }}
      >
        {(wasDrawn ? [oneMonth, sixMonths, general] : [oneMonth]).map((info, index) => {
          const title = titles[index];
          return info && title && <Period key={title} title={texts.text(title)} info={info} />;
        })}
      </Box>
    </Space>
  );
}

const Dot = ({
  label,
  selected,
  onPressed,
}: {
  label: string;
  selected: boolean;
  onPressed: () => void;
}) => (
  <ButtonBase
    aria-label={label}
    aria-current={selected}
    onClick={onPressed}
    sx={{ width: 24, height: 48 }}
  >
    <Box
      sx={{
        width: 8,
        height: 8,
        borderRadius: '50%',
        bgcolor: 'text.primary',
        opacity: selected ? 1 : 0.3,
      }}
    />
  </ButtonBase>
);

function Period({ title, info }: { title: string; info: InfoRangePlays }) {
  const texts = useTexts();
  const figures: readonly (readonly [TextKey, number])[] = [
    ['entries', info.countPlays],
    ['players', info.countPlayers],
    ['games', info.countGames],
    ['locations', info.countLocations],
  ];
  return (
    <Box role="group" aria-label={title} sx={{ scrollSnapAlign: 'start', px: 2, pb: 2 }}>
      <Box
        sx={{
          display: 'grid',
          gridTemplateColumns: 'repeat(auto-fit, minmax(3.75rem, 1fr))',
          gap: 1,
          mb: 1.5,
        }}
      >
        {figures.map(([label, count]) => (
          <Box key={label} sx={{ minWidth: 0 }}>
            <Typography variant="extrabig" component="div">
              {count}
            </Typography>
            <Typography variant="small" component="div" noWrap>
              {texts.text(label)}
            </Typography>
          </Box>
        ))}
      </Box>
      {info.games.length === 0 && (
        <Typography variant="normal">{texts.text('no_plays_in_period')}</Typography>
      )}
      {info.games.map(line => (
        <PlayedGame key={line.game.id} line={line} />
      ))}
    </Box>
  );
}

const PlayedGame = ({ line: { game, playsCount } }: { line: InfoSimpleGame }) => (
  <Box sx={{ display: 'flex', alignItems: 'center', gap: 1.5, py: 0.5 }}>
    <BoardGameImage game={game} size={32} radius={6} />
    <Typography variant="normal" noWrap sx={{ flex: 1 }}>
      {game.name}
    </Typography>
    <Typography variant="normal" sx={{ fontWeight: 700 }}>
      {playsCount}
    </Typography>
  </Box>
);
