import { matchPath } from "react-router";
import { chatPath } from "@/core/chat/paths";
import { TAB_PATHS } from "../shell/mobile/tabPaths";
import { fetchPage } from "./routeCode";
import { SHELL_PATH } from "./routeObjects";

declare global {
  interface Navigator {
    /** Not every browser tells. */
    connection?: { saveData?: boolean };
  }
}

const linkedPaths = () =>
  [...document.links].flatMap(({ origin, pathname }) => (origin === location.origin ? pathname : []));

/**
 * Fetches the code that the next taps on a page will need: below "/home" that of the tabs, then that of a chat, and
 * then whatever is behind the page's links.
 */
export async function fetchNextPages(openPage: string): Promise<void> {
  const inShell = matchPath(`${SHELL_PATH}/*`, openPage) !== null;
  if (inShell) await Promise.all(Object.values(TAB_PATHS).map(fetchPage));
  if (navigator.connection?.saveData) return;

  for (const path of new Set([...(inShell ? [chatPath("any")] : []), ...linkedPaths()])) {
    // One after the other, so that a tap meanwhile is not held up.
    if (location.pathname !== openPage) return;
    await fetchPage(path);
  }
}
