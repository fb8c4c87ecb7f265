/** Recognition may report a phrase twice. Later, the same words answer something new, such as another "Yes". */
const AT_ONCE_MS = 3000;

export class LastWords {
  #words = "";
  #saidAt = 0;

  /** Whether these words come right after themselves. If not, they are the last ones from now on. */
  repeat(words: string): boolean {
    const now = performance.now();
    if (words === this.#words && now - this.#saidAt < AT_ONCE_MS) return true;
    this.#words = words;
    this.#saidAt = now;
    return false;
  }

  forget() {
    this.#words = "";
  }
}
