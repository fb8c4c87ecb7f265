import { malformed } from "../errors.ts";

/** A cursor over the text of one query parameter. */
export class Scanner {
  readonly #text: string;
  #position = 0;

  constructor(text: string) {
    this.#text = text;
  }

  /** Reads all of `text` with `read`: anything left over is an error. */
  static parse<T>(text: string, read: (scanner: Scanner) => T): T {
    const scanner = new Scanner(text);
    const result = read(scanner);
    if (scanner.#position < text.length) scanner.fail("the end");
    return result;
  }

  /** Steps over `literal` if it comes next. */
  take(literal: string) {
    const found = this.#text.startsWith(literal, this.#position);
    if (found) this.#position += literal.length;
    return found;
  }

  expect(literal: string) {
    if (!this.take(literal)) this.fail(`"${literal}"`);
  }

  /** Steps over what the sticky `pattern` matches next, and gives its first group or else all of it. */
  match(pattern: RegExp) {
    pattern.lastIndex = this.#position;
    const found = pattern.exec(this.#text);
    if (!found) return undefined;
    this.#position = pattern.lastIndex;
    return found[1] ?? found[0];
  }

  name() {
    return this.match(/"([^"]+)"/y) ?? this.match(/[\p{L}\d_$]+/uy) ?? this.fail("a name");
  }

  /** One or more items with commas between them. */
  list<T>(read: (scanner: Scanner) => T): T[] {
    const items = [read(this)];
    while (this.take(",")) items.push(read(this));
    return items;
  }

  fail(expected: string): never {
    throw malformed(`Cannot read "${this.#text}": expected ${expected} at position ${this.#position + 1}`);
  }
}
