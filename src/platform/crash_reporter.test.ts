/*
 * Checks what reaches the server by putting an array in its place, behind a real consent gate.
 * `record` hands the gate a closure, which runs at once, waits for `open` or is dropped.
 */
import { expect, test } from 'vitest';
import { ConsentGate } from '#/platform/consent_gate';
import { type CrashReport, ServerCrashReporter } from '#/platform/crash_reporter';

function setUp() {
  const gate = new ConsentGate();
  const sent: CrashReport[] = [];
  const reporter = new ServerCrashReporter(gate, report => sent.push(report));
  return { gate, reporter, messages: () => sent.map(report => report.message) };
}

test('errors of the start wait for the decision of the user', () => {
  const { gate, reporter, messages } = setUp();
  reporter.record(new Error('early'));
  expect(messages()).toEqual([]);
  gate.open(() => true);
  expect(messages()).toEqual(['Error: early']);
});

test('without consent nothing is sent, neither then nor later', () => {
  const { gate, reporter, messages } = setUp();
  let consent = false;
  // Held at first, then dropped when `open` finds consent still false; agreeing later does not
  // bring it back.
  reporter.record('early');
  gate.open(() => consent);
  reporter.record('refused');
  consent = true;
  reporter.record('allowed');
  consent = false;
  reporter.record('withdrawn');
  expect(messages()).toEqual(['allowed']);
});

test('an error that comes again and again is reported once', () => {
  const { gate, reporter, messages } = setUp();
  gate.open(() => true);
  const error = new Error('drawn again');
  reporter.record(error);
  // The same object on purpose: reports are compared with their stack, so an equal message raised
  // on another line would count as new.
  reporter.record(error);
  reporter.record(new Error('another'));
  expect(messages()).toEqual(['Error: drawn again', 'Error: another']);
});
