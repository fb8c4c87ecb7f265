/** As a `ref`, it brings what appears into view, such as each new entry of a conversation. */
export function scrollIntoView(entry: HTMLElement | null) {
  entry?.scrollIntoView({ behavior: "smooth", block: "nearest" });
}
