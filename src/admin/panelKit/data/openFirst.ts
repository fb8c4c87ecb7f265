/** What an operator can still act on comes before the rest, in the order of its statuses. Each part keeps its order. */
export function openFirst<Item extends { status: string }>(items: Item[], open: readonly string[]) {
  const place = ({ status }: Item) => (open.includes(status) ? open.indexOf(status) : open.length);
  return items.toSorted((a, b) => place(a) - place(b));
}
