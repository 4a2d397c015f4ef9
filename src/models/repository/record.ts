import { readPlayDate } from '#/extensions/date_time';

/**
 * Describes the rows of a table or a query once: the type of a row, reading it, writing it and its
 * plain SQL statements all follow from the columns named here.
 */

/** The types of values that a column can hold. */
export type Value = string | number | null;

/** A row as the database returns it, or an item of a backup: anything under any name. */
export type Values = Readonly<Record<string, unknown>>;

export type Column<V> = Readonly<{
  /** A backup writes a real with its fraction (7.0), so the kind outlives the number. */
  kind: 'integer' | 'real' | 'text';
  /** Refuses a value of another kind; a missing one comes in as null. */
  read: (value: unknown) => V;
  /** Only for a column whose field is not held as it is stored. */
  write?: (value: V) => Value;
}>;

export type Columns = Readonly<
  Record<
    string,
    Readonly<{
      kind: 'integer' | 'real' | 'text';
      read: (value: unknown) => unknown;
      write?: (value: never) => Value;
    }>
  >
>;

export type RowOf<R extends { columns: Columns }> = {
  readonly [K in keyof R['columns']]: ReturnType<R['columns'][K]['read']>;
};

/** A row that came from its table, and so has an id. */
export type Stored<R> = R & Readonly<{ id: number }>;

/** A row that is about to be stored. Columns that may be null can be left out. */
export type New<R> = Partial<R> & {
  readonly [Column in keyof R as null extends R[Column] ? never : Column]: R[Column];
};

/** Changes of a stored row. */
export type Changes<R> = Partial<Omit<R, 'id'>> & Readonly<{ id: number }>;

/** A record as a form holds it: a new one has no id until it is stored. */
export type Draft<R> = Omit<R, 'id'> & Readonly<{ id: number | null }>;

const column = <V>(kind: Column<V>['kind'], accepts: (value: unknown) => boolean): Column<V> => ({
  kind,
  read: value => {
    // Errors are reported, and the value itself may be private.
    if (!accepts(value)) throw new TypeError(`${typeof value} is no ${kind}`);
    return value as V;
  },
});

export const integer = column<number>('integer', Number.isSafeInteger);
export const real = column<number>('real', Number.isFinite);
export const text = column<string>('text', value => typeof value === 'string');

export const optional = <V>(required: Column<V>): Column<V | null> => ({
  kind: required.kind,
  read: value => (value === null ? null : required.read(value)),
});

export const withDefault = <V>(required: Column<V>, fallback: V): Column<V> => ({
  kind: required.kind,
  read: value => (value === null ? fallback : required.read(value)),
});

/** When something was played. */
export const playDate: Column<string> = {
  kind: 'text',
  read: value => readPlayDate(text.read(value)),
};

/** Yes is exactly 1. */
export const flag = withDefault(integer, 0);

/**
 * No column of the query: the caller fills it in. The field exists from the start, as adding it later would
 * be slow.
 */
export const addedLater = <V>(start: V): Column<V> => ({ kind: 'integer', read: () => start });

/** The rows of a query, which are only read. */
export function queryRecord<const C extends Columns>(columns: C) {
  type Row = RowOf<{ columns: C }>;
  const names = Object.keys(columns);
  // A row that starts with all its columns is copied many times faster than one that gains them.
  const empty: Record<string, unknown> = Object.fromEntries(names.map(name => [name, null]));
  return {
    columns,
    fromMap(values: Values): Row {
      const row = { ...empty };
      for (const name of names) row[name] = readColumn(columns, name, values[name]);
      return row as Row;
    },
  };
}

/** The rows of a table, which are also the items of its list in a backup. */
export function tableRecord<const C extends Columns>(table: string, columns: C) {
  type Row = RowOf<{ columns: C }>;
  const names = Object.keys(columns);
  /** Checks what it writes: one unreadable row would make every later reading of its list fail. */
  const write = (row: Partial<Row>, written: readonly string[]) => {
    const values: Record<string, Value> = {};
    for (const name of written) {
      const value = readColumn(columns, name, row[name as keyof Row]);
      values[name] = columns[name]?.write?.(value as never) ?? (value as Value);
    }
    return values;
  };
  return {
    ...queryRecord(columns),
    table,
    toMap: (row: Row) => write(row, names),
    toMapWithoutId: (row: Partial<Row>) =>
      write(
        row,
        names.filter(name => name !== 'id'),
      ),
    /** Only the columns that are given. */
    toMapOf: (changes: Partial<Row>) =>
      write(
        changes,
        names.filter(name => changes[name as keyof Row] !== undefined),
      ),
  };
}

export type TableRecord<Row> = Readonly<{
  table: string;
  fromMap: (values: Values) => Row;
  toMap: (row: Row) => Record<string, Value>;
  toMapWithoutId: (row: Partial<Row>) => Record<string, Value>;
  toMapOf: (changes: Partial<Row>) => Record<string, Value>;
}>;

function readColumn(columns: Columns, name: string, value: unknown): unknown {
  try {
    return columns[name]?.read(value ?? null);
  } catch (error) {
    throw new TypeError(`${name}: ${(error as Error).message}`, { cause: error });
  }
}
