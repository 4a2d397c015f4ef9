import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { sum } from '#/extensions/list';
import type { InfoPlayerRangeDates } from '#/models/info_player';
import { readable } from '#/res/res_theme';
import { Indicator } from '#/ui/widgets/decoration/indicator';
import { Typography } from '#/ui/widgets/elements/typography';
import { getBlockLabel } from '#/ui/widgets/statistics/block_label';
import css from '#/ui/widgets/statistics/plays_chart.module.css';

type Props = {
  rangeDates: readonly InfoPlayerRangeDates[];
  /** With those that the statistics leave out, which then stand below the chart. */
  total: number;
  color: string;
  /** Shows the part of the plays that was won. */
  hasWins?: boolean;
};

/** How much was played, from one part of the period to the next. */
export function PlaysChart({ rangeDates, total, color, hasWins = false }: Props) {
  const texts = useTexts();
  const strong = readable(useTheme(), color);
  const pale = `color-mix(in srgb, ${strong} 35%, transparent)`;
  const counts = rangeDates.map(({ infoPlayer }) => infoPlayer.playsCount);
  const highest = Math.max(1, ...counts);
  const leftOut = total - sum(counts);
  const labels = rangeDates.map(({ firstDay, lastDay }) =>
    getBlockLabel(texts, [firstDay, lastDay]),
  );
  return (
    <div className={css.chart}>
      <ol className={css.columns}>
        {rangeDates.map(({ firstDay, infoPlayer: { playsCount, playsWin } }, index) => {
          const [name, within] = labels[index] ?? [];
          const won = hasWins ? `, ${texts.withValue('win', playsWin)}` : '';
          return (
            <li
              key={firstDay}
              aria-label={`${name} ${within}: ${texts.replaceText('count_plays', '0', playsCount)}${won}`}
            >
              <div aria-hidden className={css.column}>
                <Typography variant="small">{playsCount || ''}</Typography>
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
              <Typography aria-hidden variant="nano" component="div" align="center">
                {name}
                <br />
                {/* The month or year stands only below the first of the bars that share it. */}
                {within !== labels[index - 1]?.[1] && within}
              </Typography>
            </li>
          );
        })}
      </ol>
      {leftOut > 0 && (
        <Typography variant="small" component="p" align="center" className={css.leftOut}>
          {texts.replaceText('count_plays_no_in_stats', '0', leftOut)}
        </Typography>
      )}
      {hasWins && (
        <div className={css.legend}>
          <Indicator color={pale} text={texts.text('plays')} />
          <Indicator color={strong} text={texts.text('win')} />
        </div>
      )}
    </div>
  );
}
