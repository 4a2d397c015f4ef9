import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { Blob, Face, Font, shape, Buffer as Writing } from 'harfbuzzjs';
import subsetFont from 'subset-font';
import type { Plugin } from 'vite';
import { type IconName, iconGlyph } from '../src/res/res_icons.ts';

const path = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));
const sources = path('../src/');
const wholeFonts = path('../node_modules/material-icons/iconfont/');
const cutFonts = path('../dist/icons/');

export const iconFonts = ['material-icons', 'material-icons-outlined', 'material-icons-round'];

/** Letters of icon names. The font draws the name of an icon as one picture. */
const letters = 'abcdefghijklmnopqrstuvwxyz0123456789_';
/** Each icon also has one of these characters, by which it can be picked out. */
const privateCharacters = Array.from({ length: 0x1900 }, (_, i) => String.fromCharCode(0xe000 + i));

/** The fonts hold 2,000 icons each. The built application comes with those that its code names. */
export const cutIconFonts: Plugin = {
  name: 'cut-icon-fonts',
  apply: 'build',
  async config() {
    const words = findQuotedWords();
    mkdirSync(cutFonts, { recursive: true });
    for (const font of iconFonts) {
      writeFileSync(`${cutFonts}${font}.woff2`, await cutIconFont(font, words));
    }
    return { resolve: { alias: { 'material-icons/iconfont': cutFonts } } };
  },
};

/** All icons are among them, as long as no code puts their names together from parts. */
export const findQuotedWords = (): string[] => [
  ...new Set(readCode().match(/(?<=')\w+(?=')|(?<=")\w+(?=")/g)),
];

export const readCode = (): string =>
  readdirSync(sources, { recursive: true, encoding: 'utf8' })
    .filter(file => /\.tsx?$/.test(file) && !file.includes('.test.'))
    .map(file => readFileSync(sources + file, 'utf8'))
    .join('\n');

/** A font with the icons among these words. */
export async function cutIconFont(font: string, words: readonly string[]): Promise<Buffer> {
  const whole = readFileSync(`${wholeFonts}${font}.woff2`);
  const draw = await openFont(whole);
  const characters = new Map(privateCharacters.map(character => [draw(character)[0], character]));
  const icons = words.flatMap(word => {
    const { className, ligature } = iconGlyph(word as IconName);
    if (className !== font) return [];
    const [picture, ...others] = draw(ligature);
    if (others.length === 0) return characters.get(picture) ?? [];
    // Every filled icon exists, or its name would not compile; all else is no icon.
    if (ligature !== word) throw new Error(`There is no icon "${word}"`);
    return [];
  });
  // Without closure: the letters alone would bring back every icon that they can write.
  return subsetFont(whole, letters + icons.join(''), { noLayoutClosure: true });
}

/** Tells which glyphs a font draws for a text. */
export async function openFont(file: Buffer): Promise<(text: string) => number[]> {
  const everything = letters + privateCharacters.join('');
  const font = new Font(
    new Face(new Blob(await subsetFont(file, everything, { targetFormat: 'truetype' }))),
  );
  return text => {
    const writing = new Writing();
    writing.addText(text);
    writing.guessSegmentProperties();
    shape(font, writing);
    return writing.getGlyphInfos().map(({ codepoint }) => codepoint);
  };
}
