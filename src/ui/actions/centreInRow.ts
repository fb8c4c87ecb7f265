/** As the `ref` of the chosen tab or chip, it scrolls its row to it. Unlike `scrollIntoView`, it leaves the page alone. */
export function centreInRow(item: HTMLElement | null) {
  const row = item?.parentElement;
  if (!item || !row) return;
  const offset = item.getBoundingClientRect().left - row.getBoundingClientRect().left;
  row.scrollBy({ left: offset - (row.clientWidth - item.offsetWidth) / 2 });
}
