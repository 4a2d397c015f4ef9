import { expose } from 'comlink';
import type { Painter } from '#/services/images/painter.worker';

/** Stands in for the worker that draws, as tests in Node have no canvas. Undo it when done. */
export function useTestPainter(painter: Partial<Painter>): () => void {
  const ports: MessagePort[] = [];
  const { Worker } = globalThis;
  globalThis.Worker = class {
    constructor() {
      const { port1, port2 } = new MessageChannel();
      expose(painter, port1);
      ports.push(port1, port2);
      // biome-ignore lint/correctness/noConstructorReturn: the port is all that is used of a worker
      return port2;
    }
  } as unknown as typeof Worker;
  return () => {
    globalThis.Worker = Worker;
    for (const port of ports) port.close();
  };
}
