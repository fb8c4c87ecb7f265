import { use } from "react";
import { matchRoutes } from "react-router";
import { observable } from "@/core/async/observable";
import { fetchedOnce, ifReachable } from "@/core/shell/LazyScreen";
import { currentShellMode } from "@/core/shell/shellMode";
import { SHELLS } from "../shell/HomeShell";
import { firstScreens } from "./firstScreens";
import { type AppRoute, routeObjects, SHELL_PATH } from "./routeObjects";

const firstRoutes = routeObjects(firstScreens);

const allRoutes = fetchedOnce(
  ifReachable(async () => routeObjects((await import("./routeTable")).routeTable)),
  (error) => {
    // Any page might stand at the address. It fails as one whose own code is missing: in its place in the shell.
    const missing = () => Promise.reject(error);
    return routeObjects({ [`${SHELL_PATH}/*`]: missing, "*": missing });
  },
);

const isFirstScreen = (pathname: string) => pathname in firstScreens;

/** Asks for the shell and the page of an address together. */
function fetchScreens(routes: AppRoute[], pathname: string): Promise<unknown>[] {
  const mode = currentShellMode();
  return (matchRoutes(routes, pathname) ?? []).flatMap(({ route }) => {
    if (route.path === SHELL_PATH) return [SHELLS[mode]()];
    // The desktop's shell has a home of its own.
    if (route.index && mode === "desktop") return [];
    return route.code ? [route.code()] : [];
  });
}

/** Whether any page can be drawn yet. Suspending instead would have React hold the spinner for 300 ms. */
export const hasPageCode = observable(false);

/** Fetches all the code that an address draws. Never rejects: drawing it shows the failure. */
export async function fetchPage(pathname: string): Promise<void> {
  const target = pathname === "/" ? firstScreens["/"].redirect : pathname;
  await Promise.all(fetchScreens(isFirstScreen(target) ? firstRoutes : await allRoutes(), target));
  hasPageCode.set(true);
}

/** The routes among which an address is found. Suspends until all the code that it draws is here. */
export function useRoutesAt(pathname: string): AppRoute[] {
  const routes = isFirstScreen(pathname) ? firstRoutes : use(allRoutes());
  for (const screen of fetchScreens(routes, pathname)) use(screen);
  return routes;
}

/** Names the page at an address by its declared pattern, which says nothing of whose page it is. */
export async function pagePatterns(): Promise<(pathname: string) => string> {
  const routes = await allRoutes();
  // The shell's first page has no path of its own.
  return (pathname) => matchRoutes(routes, pathname)?.findLast(({ route }) => route.path)?.route.path ?? "*";
}
