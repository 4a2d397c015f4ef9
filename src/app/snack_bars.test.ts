/*
 * Checks the order of the `SnackBars` queue without drawing anything. The tests read `current` for
 * what is at the front and `shown` for whether a message counts as newly shown.
 */
import { expect, test } from 'vitest';
import { type SnackBar, SnackBars } from './snack_bars';

const message = (text: string, yields = false): SnackBar => ({ text, color: '#000000', yields });

test('messages show one after the other, and one that can wait lets the others through', () => {
  const bars = new SnackBars();
  const seen: string[] = [];
  bars.subscribe(() => seen.push(bars.current?.text ?? '-'));
  const close = () => bars.current && bars.close(bars.current);

  bars.show(message('New version', true));
  const before = bars.shown;
  bars.show(message('Saved'));
  bars.show(message('Sent'));
  // 'Saved' has pushed the yielding message back from the front, which counts as a new showing.
  expect(bars.shown).not.toBe(before);
  for (let i = 0; i < 3; i++) close();
  // Listeners are called at every change of the queue, hence the second 'Saved': it was noted when
  // 'Sent' queued up behind it. The three closings add the last three entries.
  expect(seen).toEqual(['New version', 'Saved', 'Saved', 'Sent', 'New version', '-']);
});

test('a message for every tap shows once, as long as the last one asks for', () => {
  const bars = new SnackBars();
  // The repeated texts replace their earlier copies, so two messages are left: 'No answer' in
  // front, then 'Saved'.
  for (const each of ['No answer', 'Saved', 'No answer', 'Saved']) bars.show(message(each));
  bars.show(message('Sent'));
  const before = bars.shown;
  bars.show(message('No answer'));
  // The front message was replaced by an equal one, which raises the count and so gives it its
  // full time again.
  expect(bars.shown).not.toBe(before);
  for (const text of ['No answer', 'Saved', 'Sent']) {
    expect(bars.current?.text).toBe(text);
    if (bars.current) bars.close(bars.current);
  }
  expect(bars.current).toBeNull();
});
