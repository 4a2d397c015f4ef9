type Started = Readonly<{ worker: Worker; broken: Promise<never> }>;

let ahead: Started | null = null;

/**
 * Loads SQLite while the application itself still loads. It opens no file yet: that is up to the tab
 * which has the application.
 */
export function startDatabaseWorkerAhead(): void {
  ahead = start();
}

export function takeDatabaseWorker(): Started {
  const started = ahead ?? start();
  ahead = null;
  return started;
}

function start(): Started {
  const worker = new Worker(new URL('./database.worker.ts', import.meta.url), { type: 'module' });
  const broken = new Promise<never>((_, reject) => {
    worker.onerror = event => reject(new Error(event.message ?? 'The database did not load'));
  });
  // Without a listener the browser would report it at once; whoever opens the database does that.
  broken.catch(() => {});
  return { worker, broken };
}
