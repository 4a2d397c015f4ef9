/** Every field of a record on a line of its own, for testers. */
export const recordText = (record: object): string =>
  Object.entries(record)
    .map(([name, value]) => `${name}: ${typeof value === 'object' ? JSON.stringify(value) : value}`)
    .join('\n');
