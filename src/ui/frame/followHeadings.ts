/** What names a page, or a step of one. */
const HEADING = "h1, [data-heading]";
const PANEL = "[role=dialog], [role=alertdialog]";
const FIELD = "input, textarea, select, [contenteditable=true]";

const textOf = (heading: HTMLElement) => heading.textContent.trim();

/**
 * Tells of each new page and step whoever cannot see it: the tab has the name of the page, and its heading takes the
 * focus, unless a field has it. What changes under a heading that stays, such as a list by its filter, moves nothing.
 */
export function followHeadings(): void {
  const appTitle = document.title;
  let { lang } = document.documentElement;
  let path = location.pathname;
  let known = new Map<HTMLElement, string>();
  let current: HTMLElement | undefined;
  let untold: HTMLElement | undefined;

  function nameTab(headings: HTMLElement[]) {
    const name = headings.findLast((heading) => heading.matches("h1, h2") && !heading.closest(PANEL));
    const title = name ? (name.dataset.tabTitle ?? `${textOf(name)} · Zumi Chat`) : appTitle;
    if (document.title !== title) document.title = title;
  }

  /** Beside a list, only the page that changes counts. Another language is no other page. */
  function findNews(headings: HTMLElement[]) {
    const isElsewhere = path !== location.pathname;
    const before = lang === document.documentElement.lang ? [...known.values()] : headings.map(textOf);
    return headings.findLast((heading) => {
      const text = textOf(heading);
      return text && text !== known.get(heading) && (isElsewhere || !before.includes(text));
    });
  }

  function follow() {
    const headings = [...document.querySelectorAll<HTMLElement>(HEADING)];
    nameTab(headings);
    const last = headings.at(-1);
    // It is still loading.
    if (!last) return;

    const focused = document.activeElement ?? document.body;
    untold = findNews(headings) ?? (untold?.isConnected ? untold : undefined);
    known = new Map(headings.map((heading) => [heading, textOf(heading)]));
    lang = document.documentElement.lang;
    if (!untold && !current?.isConnected) {
      // The same page was drawn anew, and perhaps what had the focus with it.
      current = last;
      if (focused === document.body) untold = last;
    }
    // A panel that led here may still be closing.
    if (!untold || (focused.closest(PANEL) && !untold.closest(PANEL))) return;

    const heading = untold;
    untold = undefined;
    path = location.pathname;
    if (!heading.closest(PANEL)) current = heading;
    // A browser reads the first page itself.
    if (focused.matches(FIELD) || !navigator.userActivation?.hasBeenActive) return;
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  }

  new MutationObserver(follow).observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
  });
}
