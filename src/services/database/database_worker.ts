type Started = Readonly<{ worker: Worker; broken: Promise<never> }>;

export function startDatabaseWorker(): Started {
  const worker = new Worker(new URL('./database.worker.ts', import.meta.url), { type: 'module' });
  const broken = new Promise<never>((_, reject) => {
    worker.onerror = event => reject(new Error(event.message ?? 'The database did not load'));
  });
  // Without a listener the browser would report the error at once, and the code that opens the database
  // reports it.
  broken.catch(() => {});
  return { worker, broken };
}
