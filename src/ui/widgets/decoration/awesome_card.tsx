import { useTheme } from '@mui/material';
import { type ReactNode, useRef, useState } from 'react';
import { wantsLessMotion } from '#/app/less_motion';
import { manipulateColor } from '#/extensions/color';
import { ResDimensions } from '#/res/res_dimensions';
import { Box } from '#/ui/widgets/elements/box';
import { SwipeDetector } from '#/ui/widgets/frames/swipe_detector';
import type { Move } from '#/ui/widgets/frames/swipe_direction';

const turnTime = 300;

const turns: Readonly<Record<Move, readonly [axis: 'X' | 'Y', degrees: number]>> = {
  UP: ['X', 90],
  DOWN: ['X', -90],
  LEFT: ['Y', -90],
  RIGHT: ['Y', 90],
};

/** A playing card that a swipe in any direction turns over. */
export function AwesomeCard({ front, back }: { front: ReactNode; back: ReactNode }) {
  const { palette } = useTheme();
  const card = useRef<HTMLDivElement>(null);
  const [turned, setTurned] = useState(false);

  const turn = (move: Move) => {
    const showOther = () => setTurned(current => !current);
    if (wantsLessMotion()) return showOther();
    const [axis, degrees] = turns[move];
    const at = (angle: number) => `perspective(1600px) rotate${axis}(${angle}deg)`;
    card.current?.animate(
      [
        { transform: at(0) },
        // Half-way round only the edge is seen, so nobody notices that the other side takes over.
        { transform: at(degrees), offset: 0.5 },
        { transform: at(-degrees), offset: 0.5 },
        { transform: at(0) },
      ],
      turnTime,
    );
    setTimeout(showOther, turnTime / 2);
  };

  return (
    <SwipeDetector onSwipe={turn}>
      <Box
        ref={card}
        sx={{
          boxSizing: 'border-box',
          width: 'min(350px, 100vw - 32px)',
          aspectRatio: 1 / ResDimensions.cardHeightRatio,
          p: turned ? 0 : '10px',
          borderRadius: '10px',
          overflow: 'hidden',
          bgcolor: manipulateColor(palette.background.default, palette.mode === 'dark' ? 2 : 0.9),
        }}
      >
        <Box sx={{ height: '100%', borderRadius: '7px', overflow: 'hidden' }}>
          {turned ? back : front}
        </Box>
      </Box>
    </SwipeDetector>
  );
}
