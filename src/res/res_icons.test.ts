/*
 * Checks how the name of an icon is split into a font class and a glyph, and how stored names are
 * looked up.
 */
import { expect, test } from 'vitest';
import { getIconData, iconGlyph, ResIcons } from '#/res/res_icons';

test('the suffix of an icon chooses the font and is no part of the glyph', () => {
  expect(iconGlyph('shop_outlined')).toEqual({
    className: 'material-icons-outlined',
    ligature: 'shop',
  });
  expect(iconGlyph('verified_user_rounded')).toEqual({
    className: 'material-icons-round',
    ligature: 'verified_user',
  });
  expect(iconGlyph('label_important')).toEqual({
    className: 'material-icons',
    ligature: 'label_important',
  });
});

test('custom fields find their stored icons, and a plain one for names that are gone', () => {
  // A name on offer has to come back unchanged, or a field saved with it would show another icon.
  expect(ResIcons.materialIcons.map(getIconData)).toEqual(ResIcons.materialIcons);
  expect([getIconData('home_run'), getIconData(''), getIconData(null)]).toEqual(
    Array(3).fill('info'),
  );
});
