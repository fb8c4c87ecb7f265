/** A multiple choice after a press on one of its items. */
export const toggled = <Item>(selection: readonly Item[], item: Item) =>
  selection.includes(item) ? selection.filter((other) => other !== item) : [...selection, item];
