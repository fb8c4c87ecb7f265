const SECONDS = 60;

/** The events of the last minute. A hosted project's limit is a rate a second, averaged over that time. */
export class EventRate {
  readonly #atMost: number;
  readonly #counts = new Map<number, number>();
  #total = 0;

  constructor(perSecond: number) {
    this.#atMost = perSecond * SECONDS;
  }

  isSpent(): boolean {
    const oldest = Math.floor(Date.now() / 1000) - SECONDS;
    for (const [second, count] of this.#counts) {
      if (second > oldest) break;
      this.#counts.delete(second);
      this.#total -= count;
    }
    return this.#total >= this.#atMost;
  }

  /** Counts one event. False when it is beyond the limit. */
  admit(): boolean {
    if (this.isSpent()) return false;
    const second = Math.floor(Date.now() / 1000);
    this.#counts.set(second, (this.#counts.get(second) ?? 0) + 1);
    this.#total++;
    return true;
  }
}
