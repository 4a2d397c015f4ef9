import type { PointerEvent } from 'react';
import { wantsLessMotion } from '#/app/less_motion';
import css from '#/ui/widgets/elements/buttons.module.css';

/** In milliseconds. A finger that only begins to scroll has moved on before the wave shows. */
const scrollDelay = 80;
const growing = 550;
const fading = 400;
const opacity = 0.2;

/**
 * Shows a wave from where a button is pressed, until it is let go. React hears nothing of it: to draw
 * the button again for every step of a tap held up the answer to it.
 */
export function showRipple(event: PointerEvent<HTMLElement>): void {
  const { currentTarget: button, target, clientX, clientY, pointerType } = event;
  if (event.button !== 0 || (target as Element).closest(`.${css.base}`) !== button) return;
  const { left, top, width, height } = button.getBoundingClientRect();
  const [x, y] = [clientX - left, clientY - top];
  const radius = Math.hypot(Math.max(x, width - x), Math.max(y, height - y));
  const wave = Object.assign(document.createElement('span'), { className: css.wave });
  wave.style.cssText = `left:${x - radius}px;top:${y - radius}px;padding:${radius}px`;
  const ripple = Object.assign(document.createElement('span'), { className: css.ripple });
  ripple.dataset.ripple = '';
  ripple.append(wave);

  const show = () => {
    if (ripple.isConnected) return;
    wave.style.opacity = `${opacity}`;
    button.append(ripple);
    if (wantsLessMotion()) return;
    wave.animate({ scale: [0.1, 1] }, { duration: growing, easing: 'ease-out' });
  };
  const timer = setTimeout(show, pointerType === 'touch' ? scrollDelay : 0);
  const pressed = new AbortController();
  const end = ({ type }: Event) => {
    pressed.abort();
    clearTimeout(timer);
    if (type === 'pointerup') show();
    wave.animate({ opacity: 0 }, { duration: fading, fill: 'forwards' });
    setTimeout(() => ripple.remove(), fading);
  };
  for (const type of ['pointerup', 'pointercancel', 'contextmenu']) {
    addEventListener(type, end, { capture: true, signal: pressed.signal });
  }
}
