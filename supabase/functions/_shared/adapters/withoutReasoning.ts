const OPENING = "[<[](?:think(?:ing)?|thoughts?|reasoning)[>\\]]";
const CLOSING = OPENING.replace("[<[]", "[<[]/");
/** Some models leave out the opening tag. With both inside of it, an answer only speaks of such tags. */
const REASONING = new RegExp(`^(?:\\s*${OPENING}.*?|(?:(?!${OPENING}).)*?)${CLOSING}`, "is");
const OPENED = new RegExp(`^\\s*${OPENING}`, "i");
/** Blanks, or what may become the opening tag. */
const BEGINNING = /^\s*(?:[<[][a-z]{0,9})?$/i;

/** A language model's answer without the reasoning before it. Reasoning that was cut off is no answer. */
export async function* withoutReasoning(
  pieces: AsyncIterable<string> | Iterable<string>,
): AsyncIterable<string> {
  let held: string | null = "";
  for await (const piece of pieces) {
    if (held === null) {
      yield piece;
      continue;
    }
    held += piece;
    while (REASONING.test(held)) held = held.replace(REASONING, "");
    if (OPENED.test(held) || BEGINNING.test(held)) continue;
    yield held.trimStart();
    held = null;
  }
  if (held?.trim() && !OPENED.test(held)) yield held.trimStart();
}
