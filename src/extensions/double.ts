/** Two decimals, or none for a whole number. */
export const toBeautifulString = (value: number): string =>
  Number.isInteger(value) ? String(value) : value.toFixed(2);
