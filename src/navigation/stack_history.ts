/**
 * How deep the user is in the browser's history. The address never changes: only the depth counts,
 * so that the phone's back gesture takes one step at a time.
 */
export type StackHistory = Readonly<{
  depth(): number;
  /** Takes one step deeper. */
  push(depth: number): void;
  /** Takes steps back; the change is reported later. */
  back(steps: number): void;
  onChange(listener: (depth: number) => void): void;
}>;

export const browserHistory = (): StackHistory => ({
  depth: () => depthOf(window.history.state),
  push: depth => window.history.pushState({ depth }, ''),
  back: steps => window.history.go(-steps),
  onChange: listener =>
    window.addEventListener('popstate', event => listener(depthOf(event.state))),
});

const depthOf = (state: unknown): number =>
  typeof state === 'object' && state && 'depth' in state && typeof state.depth === 'number'
    ? state.depth
    : 0;

/** For tests: `gesture` is the user's own step back or forward. */
export const memoryHistory = (): StackHistory & { gesture(steps: number): Promise<void> } => {
  let depth = 0;
  let deepest = 0;
  let listener: (depth: number) => void = () => {};
  const go = async (steps: number) => {
    await Promise.resolve();
    const reached = Math.min(deepest, Math.max(0, depth + steps));
    if (reached === depth) return;
    depth = reached;
    listener(depth);
  };
  return {
    depth: () => depth,
    push: to => {
      depth = to;
      deepest = to;
    },
    back: steps => void go(-steps),
    onChange: heard => {
      listener = heard;
    },
    gesture: go,
  };
};
