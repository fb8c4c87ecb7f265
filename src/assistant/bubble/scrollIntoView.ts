/** As the `ref` of a conversation's entries, it brings each into view when it appears. */
export function scrollIntoView(entry: HTMLElement | null) {
  entry?.scrollIntoView({ behavior: "smooth", block: "nearest" });
}
