/** Rules for number fields. */

/** A field takes no more of them: nothing that is counted here is as large, and there are sums of it. */
const mostDigits = 9;

/** Leaves the digits of a text, and the minus before them where a number may be negative. */
export function onlyDigits(text: string, signed = false, most = mostDigits): string {
  const digits = text.replace(/\D/g, '').slice(0, most);
  return signed && /^\s*[-−]/.test(text) ? `-${digits}` : digits;
}

/** Null for an empty text and for a number that cannot be kept exactly. */
export function readInteger(text: string): number | null {
  const value = Number(text);
  return /^-?\d+$/.test(text) && Number.isSafeInteger(value) ? value + 0 : null;
}

/**
 * The smaller number comes first. If one field is empty, both ends are the same; if both are, nothing is
 * known.
 */
export function readRange(one: string, other: string): readonly [least: number, most: number] {
  const numbers = [readInteger(one) ?? 0, readInteger(other) ?? 0].filter(number => number !== 0);
  return numbers.length > 0 ? [Math.min(...numbers), Math.max(...numbers)] : [0, 0];
}

/** Takes a comma as well as a point. Null for anything but one number. */
export function readDecimal(text: string): number | null {
  const number = text.trim().replaceAll(',', '.');
  return /^[-+]?(\d+\.?\d*|\.\d+)$/.test(number) ? Number(number) + 0 : null;
}
