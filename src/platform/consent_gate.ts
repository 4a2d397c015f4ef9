type Send = () => void;

/** Enough reports to understand a failed start. */
const HELD = 50;

/**
 * Nothing about the user leaves the device without consent. Reports that come up before the settings are
 * loaded wait here. Afterwards, the setting is checked for each report, so that withdrawing the consent takes
 * effect at once.
 */
export class ConsentGate {
  #consent: (() => boolean) | null = null;
  #held: Send[] = [];

  /** Called at the start, as soon as the user's decision can be read. */
  open(consent: () => boolean): void {
    this.#consent = consent;
    const held = this.#held;
    this.#held = [];
    for (const send of held) this.pass(send);
  }

  pass(send: Send): void {
    if (this.#consent) {
      if (this.#consent()) send();
    } else if (this.#held.length < HELD) {
      this.#held.push(send);
    }
  }
}
