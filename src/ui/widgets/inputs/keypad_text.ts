import { calculateOperation } from '#/extensions/calculator';

/** The keys that change the text above a keypad. */
export type KeypadKey = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | KeypadAction;
type KeypadAction = '+' | '-' | 'delete' | 'clear';

/** The result of a keypad: the whole number, and the typed text, so that the user can continue it later. */
export type KeypadResult = Readonly<{ value: number; text: string }>;

/** A sum may stand incomplete while it is typed. */
export function typeSum(text: string, key: KeypadKey): string {
  if (key === 'delete') return text.slice(0, -1);
  return key === 'clear' ? '' : text + key;
}

/** A number always has a digit, and no zero before the others. */
export function typeNumber(text: string, key: KeypadKey): string {
  const typed = typeSum(text === '0' ? '' : text, key);
  return typed || '0';
}

/** Null while the text stands for no number. Decimals of a text that was given are cut off. */
export function keypadResult(text: string): KeypadResult | null {
  // Adding 0 spares the user a "-0".
  const value = Math.trunc(calculateOperation(text) ?? Number.NaN) + 0;
  return Number.isSafeInteger(value) ? { value, text } : null;
}

/** The same for whoever goes on to another number within a sum: "12+30+" is 42. */
export const unfinishedResult = (text: string): KeypadResult | null =>
  keypadResult(text.replace(/[+-]+$/, ''));
