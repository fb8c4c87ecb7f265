/** What an operator can still act on comes before the rest. Each part keeps its order. */
export const openFirst = <Item>(items: Item[], isOpen: (item: Item) => boolean) =>
  items.toSorted((a, b) => Number(isOpen(b)) - Number(isOpen(a)));
