import { useEffect } from "react";
import { useMatch } from "react-router";
import { queryClient } from "@/core/backend/queryClient";
import { TAB_PATHS } from "../shell/mobile/tabPaths";
import { preloadRoute } from "./routeCode";

const LOOK_EVERY_MS = 500;

/**
 * Fetches the code of the main tabs, and with it the route table, once the open page has its data. A tap then
 * finds it there, and without a connection a page that is missing fails alone, inside the shell.
 */
export function usePreloadedTabs() {
  const belowHome = useMatch("/home/*") !== null;

  useEffect(() => {
    if (!belowHome) return;
    // Quiet twice in a row, because one read often starts the next.
    let wasQuiet = false;
    const timer = setInterval(() => {
      // Not while offline: the browser remembers a failed fetch of code until the page is reloaded.
      const isQuiet = navigator.onLine && queryClient.isFetching() === 0;
      if (wasQuiet && isQuiet) {
        clearInterval(timer);
        for (const path of Object.values(TAB_PATHS)) void preloadRoute(path);
      }
      wasQuiet = isQuiet;
    }, LOOK_EVERY_MS);
    return () => clearInterval(timer);
  }, [belowHome]);
}
