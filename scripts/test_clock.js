// Whoever imports this file lives on the day of the tests, so that these say the same every day:
// the tests themselves, the stand-in for BGG and, with `shiftClock`, each page. `NOW=2027-12-31T23:50`
// chooses another day.

/**
 * Time goes on from there, and timers are not touched. This also runs in pages, so it uses nothing else.
 * @param {number} milliseconds
 */
export function shiftClock(milliseconds) {
  const { now } = Date;
  Date.now = () => now() + milliseconds;
  globalThis.Date = new Proxy(Date, {
    construct: (date, parts, target) =>
      Reflect.construct(date, parts.length > 0 ? parts : [date.now()], target),
  });
}

// An ordinary Wednesday: no holiday, and no start or end of a month.
const start = new Date(process.env.NOW ?? '2026-11-18T12:00');
/** All processes of one run have the same time. */
process.env.CLOCK_SHIFT ??= String(start.getTime() - Date.now());
export const shift = Number(process.env.CLOCK_SHIFT);
shiftClock(shift);
