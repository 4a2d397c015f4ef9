/*
 * Lays out a counter for each standing, a player or a team, and saves every change of the score
 * through the view model. The chosen step applies to all counters. Before a change is sent, the
 * standings as they are shown go onto the undo stack, so the undo button can put them back. The
 * grid gets its row heights from the number of counters, and leaving the page calls the view
 * model's onLeave.
 */
import { type CSSProperties, useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getName, type Standing } from '#/statistics/standings';
import { Counter, type Step, StepChoice } from '#/ui/mini_apps/counter';
import { playerColor } from '#/ui/mini_apps/player_color';
import css from '#/ui/mini_apps/points_screen.module.css';
import { TableScreen, UndoButton } from '#/ui/mini_apps/table_screen';
import { useUndo } from '#/ui/mini_apps/use_undo';
import { PointsViewModel } from '#/ui/mini_apps/viewmodels/points_view_model';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { TeamAvatar } from '#/ui/widgets/players/grouped_avatars';

/** Six fit on a phone. Of more, half a counter shows that there is something to scroll to. */
const rowHeight = (counters: number, columns: number) =>
  `calc(100cqh / ${counters > 6 ? 5.5 / columns : Math.ceil(counters / columns)})`;

/**
 * Both heights are handed over as CSS variables, for the style sheet to choose from. Five counters
 * give 100cqh / 5 in one column and, rounded up to three rows, 100cqh / 3 in two. Eight give
 * 100cqh / 5.5 and 100cqh / 2.75, which leaves half a row visible. The cast is needed because
 * CSSProperties does not know custom properties.
 */
const rowHeights = (counters: number) =>
  ({
    '--in-one-column': rowHeight(counters, 1),
    '--in-two-columns': rowHeight(counters, 2),
  }) as CSSProperties;

/** A counter for everybody who plays. */
export function PointsScreen() {
  const texts = useTexts();
  const { standings, onChangeScore, onRestore, onLeave } = useViewModel(PointsViewModel);
  const [step, setStep] = useState<Step>(1);
  const { remember, undo } = useUndo();

  const change = (standing: Standing, amount: number) => {
    // Has to keep the standings from before the change, so they are taken from this render. Each
    // change adds a step of its own: three taps need three undos, and each restores the standings
    // as a whole, not just one score.
    remember(() => void onRestore(standings));
    void onChangeScore(standing, amount);
  };

  return (
    <TableScreen
      title={texts.text('points_title')}
      actions={<UndoButton undo={undo} />}
      onLeave={() => void onLeave()}
    >
      {standings.length === 0 ? (
        <Message message={texts.text('no_players_in_play')} />
      ) : (
        <>
          <StepChoice step={step} onChanged={setStep} />
          <div className={css.counters}>
            <div className={css.grid} style={rowHeights(standings.length)}>
              {standings.map((standing, position) => (
                <PlayerPoint
                  key={standing.key}
                  standing={standing}
                  colors={playerColor(position)}
                  step={step}
                  onChanged={amount => change(standing, amount)}
                />
              ))}
            </div>
          </div>
        </>
      )}
    </TableScreen>
  );
}

type Props = {
  standing: Standing;
  /**
   * Used twice: the whole object is the style around the counter, and its color also borders the
   * player's avatar.
   */
  colors: ReturnType<typeof playerColor>;
  step: Step;
  onChanged: (amount: number) => void;
};

function PlayerPoint({ standing, colors, step, onChanged }: Props) {
  const texts = useTexts();
  // A standing with a team shows the team's avatar, otherwise that of the result's player. A
  // result without a score counts from 0.
  const { result, team } = standing;
  const name = getName(texts, standing);
  const look = { size: 28, borderColor: colors.color };
  return (
    <div style={colors}>
      <Counter
        label={name}
        heading={
          <div className={css.player}>
            {team ? (
              <TeamAvatar team={team} size={28} />
            ) : (
              <PlayerAvatar player={result.player} showMe {...look} />
            )}
            <Typography variant="title" component="h2" noWrap>
              {name}
            </Typography>
          </div>
        }
        value={result.score ?? 0}
        step={step}
        onChanged={onChanged}
      />
    </div>
  );
}
