/** Reports errors to the owner of the server, in addition to the console. */
type ErrorReporter = (error: unknown, reason?: string) => void;

let report: ErrorReporter = () => {};

/**
 * An error without a fault of the application, such as BGG being out of reach. It is written to the console,
 * but not reported, unless its cause is an unexpected error.
 */
export class ExpectedError extends Error {}

const isCrash = (error: unknown): boolean =>
  !(error instanceof ExpectedError) || (error.cause instanceof Error && isCrash(error.cause));

/**
 * The one sink for errors that were handled but should be known of. It never raises, so it can be
 * called from any `catch`.
 */
export const LogsModule = {
  logErrorToDataBase(error: unknown): void {
    LogsModule.logErrorTo(error);
  },

  logErrorTo(error: unknown, reason?: string): void {
    try {
      console.error(...(reason === undefined ? [error] : [reason, error]));
      if (isCrash(error)) report(error, reason);
    } catch {
      // Console and reporter have failed: there is no other way to report it.
    }
  },

  /** For long jobs, which nobody may be watching when they fail. */
  logErrorToSync(error: unknown, subTag?: string): void {
    LogsModule.logErrorTo(error, subTag);
  },

  /** Facts about a long job or an answer of BGG, which help to understand an error later. */
  logWarnToSync(text: string): void {
    console.warn(text);
  },

  /** Start-up names the reporter; until then errors reach the console only. */
  reportTo(reporter: ErrorReporter): void {
    report = reporter;
  },
};
