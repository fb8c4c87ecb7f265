import { matchPath } from "react-router";
import { fetchCallCode } from "@/calls/fetchCallCode";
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

const withoutIds = (path: string) => path.replaceAll(/[^/]*\d[^/]*/g, "");

/** One path for each page: to match 500 chats with the routes would hold up a phone for a second. */
function linkedPaths() {
  const ownLinks = [...document.links].filter(({ origin }) => origin === location.origin);
  return new Map(ownLinks.map(({ pathname }) => [withoutIds(pathname), pathname])).values();
}

/**
 * Fetches the code that an open page will need: below "/home" that of the tabs, then that of calls, that of a chat, and
 * whatever is behind the page's links.
 */
export async function fetchNextPages(openPage: string): Promise<void> {
  const inShell = matchPath(`${SHELL_PATH}/*`, openPage) !== null;
  if (inShell) await Promise.all(Object.values(TAB_PATHS).map(fetchPage));
  await fetchCallCode().catch(() => {});
  if (navigator.connection?.saveData) return;

  for (const path of new Set([...(inShell ? [chatPath("any")] : []), ...linkedPaths()])) {
    // One after the other, so that a tap meanwhile is not held up.
    if (location.pathname !== openPage) return;
    await fetchPage(path);
  }
}
