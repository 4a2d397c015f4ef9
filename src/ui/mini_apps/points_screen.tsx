import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { Counter, type Step, StepChoice } from '#/ui/mini_apps/counter';
import { playerColor } from '#/ui/mini_apps/player_color';
import { TableScreen, UndoButton } from '#/ui/mini_apps/table_screen';
import { useUndo } from '#/ui/mini_apps/use_undo';
import { PointsViewModel } from '#/ui/mini_apps/viewmodels/points_view_model';
import { getName, type Standing } from '#/ui/widgets/competition/viewmodels/standings';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { TeamAvatar } from '#/ui/widgets/players/grouped_avatars';

/** Six fit on a phone. Of more, half a counter shows that there is something to scroll to. */
const rowHeight = (counters: number, columns: number) =>
  `calc(100cqh / ${counters > 6 ? 5.5 / columns : Math.ceil(counters / columns)})`;

/** A counter for everybody who plays. */
export function PointsScreen() {
  const texts = useTexts();
  const { standings, onChangeScore, onRestore, onLeave } = useViewModel(PointsViewModel);
  const [step, setStep] = useState<Step>(1);
  const { remember, undo } = useUndo();

  const change = (standing: Standing, amount: number) => {
    remember(() => void onRestore(standing, standing.result));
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
          <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto', containerType: 'size' }}>
            <Box
              sx={{
                display: 'grid',
                gridAutoRows: rowHeight(standings.length, 1),
                // A phone that lies on its side, or a tablet, has room for two columns.
                '@container (min-width: 600px)': {
                  gridTemplateColumns: '1fr 1fr',
                  gridAutoRows: rowHeight(standings.length, 2),
                },
              }}
            >
              {standings.map((standing, position) => (
                <PlayerPoint
                  key={standing.key}
                  standing={standing}
                  colors={playerColor(position)}
                  step={step}
                  onChanged={amount => change(standing, amount)}
                />
              ))}
            </Box>
          </Box>
        </>
      )}
    </TableScreen>
  );
}

type Props = {
  standing: Standing;
  colors: ReturnType<typeof playerColor>;
  step: Step;
  onChanged: (amount: number) => void;
};

function PlayerPoint({ standing, colors, step, onChanged }: Props) {
  const texts = useTexts();
  const { result, team } = standing;
  const name = getName(texts, standing);
  const look = { size: 28, borderColor: colors.color };
  return (
    <Box sx={colors}>
      <Counter
        label={name}
        heading={
          <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, maxWidth: '100%', px: 1 }}>
            {team ? (
              <TeamAvatar team={team} size={28} />
            ) : (
              <PlayerAvatar player={result.player} showMe {...look} />
            )}
            <Typography variant="title" component="h2" noWrap sx={{ m: 0, color: 'inherit' }}>
              {name}
            </Typography>
          </Box>
        }
        value={result.score ?? 0}
        step={step}
        onChanged={onChanged}
      />
    </Box>
  );
}
