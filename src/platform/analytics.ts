/*
 * Records named events with string parameters, either as reports to the server that must pass the
 * consent gate, or in a list in memory that can be read back.
 */
import type { ConsentGate } from '#/platform/consent_gate';
import { sendReport } from '#/platform/server_reports';

export type AnalyticsEvent = Readonly<{
  name: string;
  parameters: Readonly<Record<string, string>>;
}>;

/** Counts what is used, if the user agreed to that. `modules/analytics` has all the events. */
export type Analytics = Readonly<{
  log(name: string, parameters?: AnalyticsEvent['parameters']): void;
}>;

export class ServerAnalytics implements Analytics {
  readonly #gate: ConsentGate;

  constructor(gate: ConsentGate) {
    this.#gate = gate;
  }

  log(name: string, parameters: AnalyticsEvent['parameters'] = {}): void {
    // The report is built and sent inside the callback, so nothing goes out unless the gate runs
    // it.
    this.#gate.pass(() => sendReport('/api/events', { name, parameters } satisfies AnalyticsEvent));
  }
}

export class MemoryAnalytics implements Analytics {
  readonly events: AnalyticsEvent[] = [];

  log(name: string, parameters: AnalyticsEvent['parameters'] = {}): void {
    // No gate is asked here: each call is kept, in order.
    this.events.push({ name, parameters });
  }
}
