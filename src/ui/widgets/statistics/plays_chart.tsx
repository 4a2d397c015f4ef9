/*
 * Draws one bar for each block of days it is given, scaled against the block with the most plays,
 * and opens a sheet with the plays of a bar on a click. The bars use counts that are already
 * worked out, while the sheet reads its plays anew through `readPlays` with the first and last day
 * of the bar. The two callbacks pass through the chart untouched on their way to the sheet.
 */
import { useCallback } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useReading } from '#/app/use_reading';
import { getQuantityPlays } from '#/extensions/list';
import type { InfoPlayerRangeDates } from '#/models/info_player';
import type { Days } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { readable } from '#/res/res_theme';
import { Indicator } from '#/ui/widgets/decoration/indicator';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlaysSheet } from '#/ui/widgets/plays/plays_dialog';
import { getBlockLabel } from '#/ui/widgets/statistics/block_label';
import css from '#/ui/widgets/statistics/plays_chart.module.css';

/**
 * The chart gathers these two as `plays` and spreads them into the sheet, so whatever is added
 * here reaches the sheet as well.
 */
type PlaysProps = {
  readPlays: (days: Days) => Promise<readonly PlayState[]>;
  onPlay: (play: PlayState) => void;
};

type Props = PlaysProps & {
  rangeDates: readonly InfoPlayerRangeDates[];
  color: string;
  /** Shows the part of the plays that was won. */
  hasWins?: boolean;
};

/** How much was played, from one part of the period to the next. A bar opens its plays. */
export function PlaysChart({ rangeDates, color, hasWins = false, ...plays }: Props) {
  const { navigator, texts } = useApp();
  const strong = readable(useTheme(), color);
  // With wins shown, the whole bar is pale and the won share inside it strong, so what stays pale
  // are the plays that weren't won. A bar of 8 plays with 2 wins is filled to 25%.
  const pale = `color-mix(in srgb, ${strong} 35%, transparent)`;
  const counts = rangeDates.map(({ infoPlayer }) => infoPlayer.playsCount);
  // The 1 keeps the divisor above zero when no block has plays, and gives a finite result for an
  // empty list. Counts of 2, 8 and 4 make 8 the highest, and bars of 25%, 100% and 50%.
  const highest = Math.max(1, ...counts);
  return (
    <div className={css.chart}>
      <ol className={css.columns}>
        {rangeDates.map(({ firstDay, lastDay, infoPlayer: { playsCount, playsWin } }) => {
          const {
            name,
            lines: [line, within],
          } = getBlockLabel(texts, [firstDay, lastDay]);
          // The label of the button replaces its content for screen readers, so the count and the
          // wins have to be put into words here.
          const caption = `${name}: ${texts.replaceText('count_plays', '0', playsCount)}`;
          const won = hasWins ? `, ${texts.withValue('win', playsWin)}` : '';
          return (
            <li key={firstDay}>
              <ButtonBase
                aria-label={caption + won}
                disabled={playsCount === 0}
                onClick={() =>
                  navigator.push(BlockPlays, { ...plays, name, days: [firstDay, lastDay] })
                }
                className={css.block}
              >
                <div className={css.column}>
                  <Typography variant="small" className={css.count}>
                    {playsCount || ''}
                  </Typography>
                  <div
                    style={{
                      height: `${(playsCount / highest) * 100}%`,
                      backgroundColor: hasWins ? pale : strong,
                    }}
                    className={css.plays}
                  >
                    {hasWins && (
                      <div
                        style={{
                          height: `${playsCount && (playsWin / playsCount) * 100}%`,
                          backgroundColor: strong,
                        }}
                        className={css.won}
                      />
                    )}
                  </div>
                </div>
                <Typography variant="nano" component="div" align="center" className={css.label}>
                  {line}
                  <br />
                  {within}
                </Typography>
              </ButtonBase>
            </li>
          );
        })}
      </ol>
      {hasWins && (
        <div className={css.legend}>
          <Indicator color={pale} text={texts.text('plays')} />
          <Indicator color={strong} text={texts.text('win')} />
        </div>
      )}
    </div>
  );
}

/** The plays of one bar. It stays open, so that one after the other can be looked at or get its day. */
function BlockPlays({ readPlays, onPlay, name, days }: PlaysProps & { name: string; days: Days }) {
  const texts = useTexts();
  // The list of the page may still be on its way, and would be shorter than the bar.
  const read = useCallback(() => readPlays(days), [readPlays, days]);
  const [found] = useReading(['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'], read);
  // Null means that the plays aren't there yet, and is kept apart from an empty list: the caption
  // is then the name alone, not a count of 0. Plays marked `noInStats` are missing from both the
  // list and the count.
  const plays = found?.filter(({ noInStats }) => !noInStats) ?? null;
  const count = plays && texts.replaceText('count_plays', '0', getQuantityPlays(plays));
  return (
    <PlaysSheet
      plays={plays}
      caption={count === null ? name : `${name}: ${count}`}
      onSelected={onPlay}
    />
  );
}
