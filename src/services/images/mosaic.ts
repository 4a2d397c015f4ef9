import { sum } from '#/extensions/list';

type Size = Readonly<{ width: number; height: number }>;
export type Area = readonly [x: number, y: number, width: number, height: number];

/**
 * Sorts pictures of any shape into columns that all end at the same height. For that the columns
 * differ in width: one with fewer or flatter pictures is wider.
 */
export function arrange(
  pictures: readonly Size[],
  columnCount: number,
  width: number,
  gap: number,
): Readonly<{ areas: readonly Area[]; height: number }> {
  /** `tall` is the height that the column's pictures have together at a width of 1. */
  const columns = Array.from({ length: columnCount }, () => ({ pictures: 0, tall: 0 }));
  const places = pictures.map(picture => {
    const column = columns.reduce((best, each) => (each.tall < best.tall ? each : best));
    const place = { column, above: column.tall, row: column.pictures, picture };
    column.tall += picture.height / picture.width;
    column.pictures++;
    return place;
  });

  const gaps = (column: { pictures: number }) => (column.pictures + 1) * gap;
  const room = width - (columnCount + 1) * gap;
  const height =
    (room + sum(columns.map(column => gaps(column) / column.tall))) /
    sum(columns.map(column => 1 / column.tall));

  let left = gap;
  const placed = columns.map(column => {
    const columnWidth = (height - gaps(column)) / column.tall;
    const x = left;
    left += columnWidth + gap;
    return { x, columnWidth };
  });
  const areas = places.map(({ column, above, row, picture }): Area => {
    const { x = 0, columnWidth = 0 } = placed[columns.indexOf(column)] ?? {};
    const y = above * columnWidth + (row + 1) * gap;
    return [x, y, columnWidth, (columnWidth * picture.height) / picture.width];
  });
  return { areas, height };
}
