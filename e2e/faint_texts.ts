import type { Page } from '@playwright/test';

/**
 * Texts with too little contrast to the coloured ground that they stand on. The general check passes over
 * what lies above something else, as numbers in rings and on bars do.
 */
export const findFaintTexts = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    type Color = readonly [red: number, green: number, blue: number, alpha: number];
    const canvas = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true });
    const read = (color: string): Color => {
      if (!canvas) return [0, 0, 0, 0];
      canvas.clearRect(0, 0, 1, 1);
      canvas.fillStyle = color;
      canvas.fillRect(0, 0, 1, 1);
      const [red = 0, green = 0, blue = 0, alpha = 0] = canvas.getImageData(0, 0, 1, 1).data;
      return [red, green, blue, alpha / 255];
    };
    const over = (front: Color, back: Color): Color => {
      const mix = (index: 0 | 1 | 2) => front[index] * front[3] + back[index] * (1 - front[3]);
      return [mix(0), mix(1), mix(2), 1];
    };
    const luminance = (color: Color) => {
      const [red = 0, green = 0, blue = 0] = color
        .slice(0, 3)
        .map(value => value / 255)
        .map(value => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4));
      return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
    };
    /** null where a picture or a gradient lies behind it. */
    const groundOf = (element: Element | null): Color | null => {
      if (!element) return [255, 255, 255, 1];
      const { backgroundColor, backgroundImage } = getComputedStyle(element);
      if (backgroundImage !== 'none') return null;
      // A hexagon is drawn before its text. Lines below a tab are not its background.
      const before = getComputedStyle(element, '::before');
      const isPainted =
        Number.parseFloat(before.height) > 16 && read(before.backgroundColor)[3] > 0;
      const color = read(isPainted ? before.backgroundColor : backgroundColor);
      if (color[3] > 0.99) return color;
      const behind = groundOf(element.parentElement);
      return behind && over(color, behind);
    };

    const faults = new Set<string>();
    const top = [...document.querySelectorAll('[role=dialog]')].at(-1) ?? document.body;
    const texts = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const element = texts.currentNode.parentElement;
      const text = texts.currentNode.textContent?.trim();
      if (!element || !text) continue;
      if (
        element.closest('[inert], [disabled], [aria-disabled=true], span[aria-hidden], .onlySaid')
      ) {
        continue;
      }
      if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
      const ground = groundOf(element);
      if (!ground) continue;
      const { color, fontSize, fontWeight } = getComputedStyle(element);
      const [dark = 0, light = 0] = [luminance(over(read(color), ground)), luminance(ground)].sort(
        (a, b) => a - b,
      );
      const contrast = (light + 0.05) / (dark + 0.05);
      const size = Number.parseFloat(fontSize);
      const isLarge = size >= 24 || (size >= 18.66 && Number(fontWeight) >= 700);
      if (contrast < (isLarge ? 3 : 4.5)) faults.add(`"${text}": ${contrast.toFixed(2)}`);
    }
    return [...faults];
  });
