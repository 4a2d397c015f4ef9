/*
 * Draws short content in a span whose ground, text colour and border follow from a place.
 * PlacePill passes its place to Pill twice, as the colour and as the text inside.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import { toPlace } from '#/extensions/int';
import { ResColors } from '#/res/res_colors';
import css from '#/ui/widgets/competition/pill.module.css';

type Props = { place: number | null; width?: number; children: ReactNode };

/** Points or a place on gold, silver or bronze; from the fourth place on, in an outline. */
export function Pill({ place, width = 60, children }: Props) {
  const { surface } = useTheme();
  // Null becomes 0 for this lookup alone; the border below tests the real place, so no place gets
  // the divider colour.
  const color = ResColors.getColorByPosition(place ?? 0, surface);
  return (
    <span
      className={clsx('small', css.pill)}
      style={{
        minWidth: width,
        borderColor: place !== null && place <= 3 ? color : 'var(--divider)',
        ...groundOfText(color),
      }}
    >
      {children}
    </span>
  );
}

export const PlacePill = ({ place }: { place: number }) => (
  <Pill place={place} width={42}>
    {toPlace(useTexts(), place)}
  </Pill>
);
