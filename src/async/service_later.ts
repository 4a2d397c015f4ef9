type Operation = (...args: never[]) => Promise<unknown>;

/** The methods of a service that return a promise. */
export type Operations<Service> = {
  [Name in keyof Service as Service[Name] extends Operation ? Name : never]: Service[Name];
};

/** `ready` only loads it. */
type Later<Service> = Operations<Service> & Readonly<{ ready: () => Promise<unknown> }>;

/** A service that the first screen does not need: its code is loaded with the first call. */
export function serviceLater<Service extends object>(load: () => Promise<Service>): Later<Service> {
  let service: Promise<Service> | undefined;
  const get =
    (_: object, name: string) =>
    async (...args: never[]) => {
      service ??= load().catch(error => {
        // If loading has failed, the next call loads again.
        service = undefined;
        throw error;
      });
      return ((await service) as Record<string, Operation>)[name]?.(...args);
    };
  return new Proxy({}, { get }) as Later<Service>;
}
