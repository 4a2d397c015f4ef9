import { browserAppInfo } from '#/platform/app_info';
import type { ConsentGate } from '#/platform/consent_gate';
import { sendReport } from '#/platform/server_reports';

/** Reports errors to the owner of the server, if the user has agreed. */
export type CrashReporter = Readonly<{ record(error: unknown, reason?: string): void }>;

export type CrashReport = Readonly<{
  version: string;
  /** The main file of the build, whose name changes with the code. */
  build: string;
  reason: string | null;
  message: string;
  stack: string | null;
}>;

export class ServerCrashReporter implements CrashReporter {
  readonly #gate: ConsentGate;
  readonly #send: (report: CrashReport) => void;
  readonly #sent = new Set<string>();

  constructor(gate: ConsentGate, send = (report: CrashReport) => sendReport('/api/crash', report)) {
    this.#gate = gate;
    this.#send = send;
  }

  record(error: unknown, reason?: string): void {
    const report = describe(error, reason);
    const text = JSON.stringify(report);
    this.#gate.pass(() => {
      // An error in a view that is drawn again and again would be sent thousands of times.
      if (this.#sent.has(text)) return;
      this.#sent.add(text);
      this.#send(report);
    });
  }
}

function describe(error: unknown, reason?: string): CrashReport {
  return {
    version: browserAppInfo.version,
    build: import.meta.url.replace(/.*\//, ''),
    reason: reason?.slice(0, 1000) ?? null,
    message: String(error).slice(0, 1000),
    stack: stackOf(error)?.slice(0, 8000) ?? null,
  };
}

/** The first error of the chain tells the place of the fault. */
function stackOf(error: unknown): string | null {
  if (!(error instanceof Error)) return null;
  const { stack = '', cause } = error;
  const causes = stackOf(cause);
  return causes === null ? stack : `${stack}\nCaused by ${cause}\n${causes}`;
}

export class MemoryCrashReporter implements CrashReporter {
  readonly errors: unknown[] = [];

  record(error: unknown): void {
    this.errors.push(error);
  }
}
