const lastCalls = new WeakMap<object, Map<string, object>>();

/**
 * Of overlapping answers to one question only the last one is wanted: the result tells whether this
 * still is that one. `holder` is whoever keeps the answer, such as the store of a page.
 */
export function isStillWanted(holder: object, question: string): () => boolean {
  const ofHolder = lastCalls.get(holder) ?? new Map<string, object>();
  const call = {};
  lastCalls.set(holder, ofHolder.set(question, call));
  return () => ofHolder.get(question) === call;
}
