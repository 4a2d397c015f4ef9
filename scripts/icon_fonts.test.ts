/*
 * Cuts the real icon fonts down to the words quoted in the source code and checks by text shaping
 * what is left: a kept icon name is drawn as one glyph, a dropped one as several letters. The last
 * test guards the search for quoted words, which cannot find names put together from parts.
 */
import { expect, test } from 'vitest';
import { type IconName, iconGlyph, ResIcons } from '../src/res/res_icons';
import { cutIconFont, findQuotedWords, iconFonts, openFont, readCode } from './icon_fonts';

test('the cut fonts draw what the code names, each icon as one picture, and nothing else', async () => {
  const words = findQuotedWords();
  const used: IconName[] = ['settings', 'delete_outlined', ...Object.values(ResIcons).flat()];
  for (const font of iconFonts) {
    const draw = await openFont(await cutIconFont(font, words));
    const glyphs = used.map(iconGlyph).filter(({ className }) => className === font);
    // Without this, a font that no name belongs to would pass the next check with nothing tested.
    expect(glyphs).not.toEqual([]);
    expect(glyphs.filter(({ ligature }) => draw(ligature).length !== 1)).toEqual([]);
    expect(draw('outdoor_grill').length).toBeGreaterThan(1);
  }
});

// It throws because the ligature differs from the word; a plain word without an icon is skipped.
test('an icon that its style does not have is an error', async () => {
  await expect(cutIconFont('material-icons-outlined', ['foggy_outlined'])).rejects.toThrow('foggy');
});

test('names of icons stand in the code as a whole, where they can be found', () => {
  expect(readCode().match(/\$\{(?!Glyph\})\w+\}_(outlined|rounded)`|as IconName/g)).toBeNull();
});
