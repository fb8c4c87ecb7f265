const LONGEST_MS = 60_000;
/** A session that lasted this long was closed by the service in the ordinary way. */
const HEALTHY_MS = 30_000;
/** So many failures in a row are more than a hiccup. */
const FAILURES_TO_REPORT = 3;

/**
 * How long recognition rests before it is tried again. Each failure in a row doubles the wait, since every
 * attempt spends the user's budget, also one whose session the service opens and closes at once.
 */
export class RetryWaits {
  readonly #firstMs: number;
  #failures = 0;
  #startedAt = 0;

  constructor(firstMs: number) {
    this.#firstMs = firstMs;
  }

  /** An attempt has begun: the recogniser's status is "requesting". */
  noteStart() {
    this.#startedAt = Date.now();
  }

  /** A phrase was heard, so the service works. */
  noteHealth() {
    this.#failures = 0;
  }

  /** To be asked once after each attempt that failed, and each session that the service closed. */
  next() {
    if (Date.now() - this.#startedAt >= HEALTHY_MS) this.#failures = 0;
    return Math.min(this.#firstMs * 2 ** this.#failures++, LONGEST_MS);
  }

  get failuresPersist() {
    return this.#failures >= FAILURES_TO_REPORT;
  }
}
