type Operation = (...args: never[]) => Promise<unknown>;

/** The methods of a service that return a promise. */
export type Operations<Service> = {
  [Name in keyof Service as Service[Name] extends Operation ? Name : never]: Service[Name];
};

/** `ready` only loads it. */
type Later<Service> = Operations<Service> & Readonly<{ ready: () => Promise<unknown> }>;

/**
 * Stands for a service: `perform` answers all calls of its methods. It has no `then`, as it would be taken for a
 * promise wherever it is awaited.
 */
export const standIn = <Service extends object>(
  perform: (name: string, args: never[]) => Promise<unknown>,
): Service =>
  new Proxy({} as Service, {
    get: (_, name: string) =>
      name === 'then' ? undefined : (...args: never[]) => perform(name, args),
  });

/** A service that the first screen does not need: its code is loaded with the first call. */
export function serviceLater<Service extends object>(load: () => Promise<Service>): Later<Service> {
  let service: Promise<Service> | undefined;
  return standIn<Later<Service>>(async (name, args) => {
    service ??= load().catch(error => {
      // If loading has failed, the next call loads again.
      service = undefined;
      throw error;
    });
    return ((await service) as Record<string, Operation>)[name]?.(...args);
  });
}
