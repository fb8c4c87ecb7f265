/** For an element's `ref`: tells whether it is in sight, at first and at each change. */
export function watchSight(element: HTMLElement | null, onChange: (inSight: boolean) => void) {
  if (!element) return;
  // A busy page hears of several changes at once, and the last one holds.
  const observer = new IntersectionObserver((changes) => onChange(changes.at(-1)?.isIntersecting === true));
  observer.observe(element);
  return () => observer.disconnect();
}
