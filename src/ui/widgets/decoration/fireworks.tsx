import { useEffect, useRef } from 'react';
import { manipulateColor } from '#/extensions/color';
import { now } from '#/extensions/date_time';
import { LogsModule } from '#/platform/logs_module';
import { confettiFigure } from '#/ui/widgets/decoration/confetti_figure';
import css from '#/ui/widgets/decoration/fireworks.module.css';

const pieces = 50;
const waves = 3;
const waveTime = 2000;

/** Confetti that falls over the whole of the box around it. Touches pass through. */
export function Fireworks({ color }: { color: string }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    if (!canvas.current) return;
    const stop = new AbortController();
    throwConfetti(canvas.current, color, stop.signal).catch(LogsModule.logErrorToDataBase);
    return () => stop.abort();
  }, [color]);
  return <canvas ref={canvas} aria-hidden className={css.fireworks} />;
}

async function throwConfetti(canvas: HTMLCanvasElement, color: string, signal: AbortSignal) {
  // Only those who have something to celebrate load it.
  const { default: confetti } = await import('canvas-confetti');
  if (signal.aborted) return;
  const sharpness = devicePixelRatio;
  canvas.width = canvas.clientWidth * sharpness;
  canvas.height = canvas.clientHeight * sharpness;
  const figure = confettiFigure(now());
  const shapes = figure ? [confetti.shapeFromPath({ path: figure.outline })] : ['square' as const];
  const colors = [color, manipulateColor(color, 1.8)].map(each => each.slice(0, 7));
  const launch = confetti.create(canvas, { disableForReducedMotion: true });

  const throwWave = () => {
    for (let piece = 0; piece < pieces; piece++) {
      const frames = 60 * (1 + 2 * Math.random());
      launch({
        particleCount: 1,
        origin: { x: 1.4 * Math.random() - 0.2, y: -0.1 },
        startVelocity: 0,
        // In pixels of each frame: a third of the way down, and up to half the width to a side.
        gravity: (1.2 * canvas.height) / frames / 3,
        drift: ((Math.random() - 0.5) * canvas.width) / frames,
        // A piece fades over this time, and falls out of the picture before it is invisible.
        ticks: 2 * frames,
        scalar: sharpness * (figure ? 3 : 0.5 + 1.5 * Math.random()),
        flat: figure?.upright ?? false,
        shapes,
        colors: [colors[piece % colors.length] ?? color],
      });
    }
  };
  throwWave();
  const timers = Array.from({ length: waves - 1 }, (_, wave) =>
    setTimeout(throwWave, (wave + 1) * waveTime),
  );
  signal.addEventListener('abort', () => {
    timers.forEach(clearTimeout);
    launch.reset();
  });
}
