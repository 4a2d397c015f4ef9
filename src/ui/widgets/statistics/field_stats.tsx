/*
 * Shows the counts of chosen values and wins in two views of the same stats: values with their
 * players, or players with their values. The selected view is local state and starts with the
 * values. Both views feed the same Block and Row, which differ just in what stands as title and
 * content. The view by field is regrouped by CustomExtraStatsForGameState, while the view by
 * player reads stats.players directly.
 */
import { type ReactNode, useState } from 'react';
import { useTexts } from '#/app/app';
import { CustomExtraStatsForGameState } from '#/models/custom_extra_stats_for_game_state';
import { PlayerState } from '#/models/player_state';
import { BarProgressBackground } from '#/ui/widgets/decoration/bar_progress_background';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { ChoiceBar } from '#/ui/widgets/inputs/choice_bar';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import css from '#/ui/widgets/statistics/field_stats.module.css';
import { Label } from '#/ui/widgets/texts/label';

type Props = { stats: CustomExtraStatsForGameState; color: string };
/**
 * How often something was chosen, and how many of those plays were won. Blocks use it for their
 * total, rows for a single entry.
 */
type Count = Readonly<{ count: number; countWon: number }>;

/**
 * Pairs of the view's value and the key of its text. The type of the state is derived from the
 * first parts, so a new view has to be added here, and the choice between the two branches below
 * extended.
 */
const views = [
  ['BY_FIELD', 'by_field'],
  ['BY_PLAYER', 'by_players'],
] as const;

/** How often the players chose what from their own lists, such as factions, and won with it. */
export function FieldStats({ stats, color }: Props) {
  const texts = useTexts();
  const [view, setView] = useState<(typeof views)[number][0]>('BY_FIELD');
  // Without players both views would be empty, so the message also replaces the bar that switches
  // between them.
  if (stats.players.length === 0) return <Message message={texts.text('no_field_stats')} />;
  return (
    <div className={css.stats}>
      <ChoiceBar
        label={texts.text('custom_fields')}
        choices={views}
        selected={view}
        onSelected={setView}
        color={color}
        small
      />
      {view === 'BY_FIELD'
        ? CustomExtraStatsForGameState.getStatsForValueInList(stats).map(entry => (
            <Block key={entry.value} title={entry.value} total={entry} color={color}>
              {entry.players.map(({ player, ...count }, index) => (
                // Two lists may hold the same value, and a player may have it from both.
                <Row key={index} {...count} color={color}>
                  <PlayerAvatar player={player} size={28} />
                  {PlayerState.getName(texts, player)}
                </Row>
              ))}
            </Block>
          ))
        : stats.players.map(({ player, values, ...total }, index) => (
            <Block
              // A player with values in two lists has two entries.
              key={index}
              title={
                <>
                  <PlayerAvatar player={player} size={32} />
                  {PlayerState.getName(texts, player)}
                </>
              }
              total={total}
              color={color}
            >
              {values.map(({ value, ...count }) => (
                <Row key={value} {...count} color={color}>
                  {value}
                </Row>
              ))}
            </Block>
          ))}
    </div>
  );
}

/**
 * The total is passed as one object, since both callers already have the two counts together with
 * other data.
 */
type BlockProps = { title: ReactNode; total: Count; color: string; children: ReactNode };

/**
 * The bar shows the share of wins in percent: 3 wins in 4 plays fill 75. A count of 0 is caught
 * first, as dividing by it would give NaN.
 */
function Block({ title, total: { count, countWon }, color, children }: BlockProps) {
  const texts = useTexts();
  return (
    <section className={css.block}>
      <Typography variant="headline5" component="h3" className={css.title}>
        {title}
      </Typography>
      <div className={css.bar}>
        <BarProgressBackground
          percentage={count === 0 ? 0 : (countWon * 100) / count}
          color={color}
        />
      </div>
      <Typography variant="small" component="p" className={css.wins}>
        {texts.replaceSomeText('win_by_plays', { '%%WIN_PLAYS%%': countWon, '%%PLAYS%%': count })}
      </Typography>
      {children}
    </section>
  );
}

/**
 * Children are the label of the row: an avatar with a name in one view, the bare value in the
 * other. The callers spread what remains of an entry into count and countWon.
 */
function Row({ count, countWon, color, children }: Count & { color: string; children: ReactNode }) {
  // The '0' below is the placeholder inside the text, which the number of wins replaces; it is not
  // a count.
  const texts = useTexts();
  return (
    <Typography variant="normal" component="div" className={css.row}>
      <div className={css.count}>
        <Label color={color}>{count}</Label>
      </div>
      <div className={css.name}>{children}</div>
      <span>({texts.replaceText('count_wins', '0', countWon)})</span>
    </Typography>
  );
}
