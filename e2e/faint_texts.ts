import type { Page } from '@playwright/test';

/**
 * Texts with too little contrast to what they stand on: pictures, gradients and half-transparent grounds
 * included, which the general check passes over. Where a text is out of sight, the colours of the elements
 * around it count.
 */
export async function findFaintTexts(page: Page): Promise<string[]> {
  const take = async (letters: string) => {
    await page.evaluate(paintLetters, letters);
    return (await page.screenshot({ scale: 'css' })).toString('base64');
  };
  // No ground has this colour, so all that differs is letters.
  const pictures = [await take('transparent'), await take('#ff00ff')];
  return page.evaluate(findFaults, pictures);
}

/** Runs in the page, whose own rules for styles allow no other way. */
function paintLetters(color: string): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(`* { -webkit-text-fill-color: ${color} !important }`);
  document.adoptedStyleSheets = [sheet];
}

/** Runs in the page. It gets a picture of it without letters, and one with letters in an odd colour. */
async function findFaults(pictures: readonly string[]): Promise<string[]> {
  document.adoptedStyleSheets = [];
  type Color = readonly [red: number, green: number, blue: number, alpha: number];

  const decode = async (picture: string) => {
    const bytes = Uint8Array.from(atob(picture), letter => letter.charCodeAt(0));
    const bitmap = await createImageBitmap(new Blob([bytes], { type: 'image/png' }));
    const canvas = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d');
    canvas?.drawImage(bitmap, 0, 0);
    return canvas?.getImageData(0, 0, bitmap.width, bitmap.height) ?? new ImageData(1, 1);
  };
  const [bare, marked] = (await Promise.all(pictures.map(decode))) as [ImageData, ImageData];
  const at = ({ data, width }: ImageData, x: number, y: number): Color => {
    const [red = 0, green = 0, blue = 0] = data.subarray(4 * (y * width + x));
    return [red, green, blue, 1];
  };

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
  const contrast = (letters: Color, ground: Color) => {
    const [dark = 0, light = 0] = [luminance(over(letters, ground)), luminance(ground)].sort(
      (a, b) => a - b,
    );
    return (light + 0.05) / (dark + 0.05);
  };

  /** What lies below the letters, point by point; nothing if they are out of sight. */
  const seenBelow = (text: Node, element: Element): Color[] => {
    const range = document.createRange();
    range.selectNodeContents(text);
    const grounds: Color[] = [];
    for (const { left, top, right, bottom } of range.getClientRects()) {
      for (let y = Math.max(0, Math.ceil(top)); y < Math.min(bottom, bare.height); y += 2) {
        for (let x = Math.max(0, Math.ceil(left)); x < Math.min(right, bare.width); x++) {
          const ground = at(bare, x, y);
          const letter = at(marked, x, y);
          if (!ground.some((value, index) => Math.abs(value - (letter[index] ?? 0)) > 64)) continue;
          // They may be those of something that covers the text.
          const front = document.elementFromPoint(x, y);
          if (front?.contains(element) || element.contains(front)) grounds.push(ground);
        }
      }
    }
    return grounds;
  };
  /** null where a picture or a gradient lies behind it. */
  const colorAround = (element: Element | null): Color | null => {
    if (!element) return [255, 255, 255, 1];
    const { backgroundColor, backgroundImage } = getComputedStyle(element);
    if (backgroundImage !== 'none') return null;
    // A hexagon is drawn before its text. Lines below a tab are not its background.
    const before = getComputedStyle(element, '::before');
    const isPainted = Number.parseFloat(before.height) > 16 && read(before.backgroundColor)[3] > 0;
    const color = read(isPainted ? before.backgroundColor : backgroundColor);
    if (color[3] > 0.99) return color;
    const behind = colorAround(element.parentElement);
    return behind && over(color, behind);
  };

  const faults = new Set<string>();
  const top = [...document.querySelectorAll('[role=dialog]')].at(-1) ?? document.body;
  const texts = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const element = texts.currentNode.parentElement;
    const text = texts.currentNode.textContent?.trim();
    if (!element || !text) continue;
    if (element.closest('[inert], [disabled], [aria-disabled=true], .notranslate, .onlySaid')) {
      continue;
    }
    if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
    const seen = seenBelow(texts.currentNode, element);
    const around = seen.length > 0 ? null : colorAround(element);
    const { color, fontSize, fontWeight } = getComputedStyle(element);
    const letters = read(color);
    const contrasts = (around ? [around] : seen)
      .map(ground => contrast(letters, ground))
      .sort((a, b) => a - b);
    // A few pixels may belong to an edge.
    const lowest = contrasts[Math.floor(contrasts.length / 10)] ?? Infinity;
    const size = Number.parseFloat(fontSize);
    const isLarge = size >= 24 || (size >= 18.66 && Number(fontWeight) >= 700);
    if (lowest < (isLarge ? 3 : 4.5)) faults.add(`"${text}": ${lowest.toFixed(2)}`);
  }
  return [...faults];
}
