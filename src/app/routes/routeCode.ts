import { matchRoutes } from "react-router";
import { currentShellMode } from "@/core/shell/shellMode";
import { SHELLS } from "../shell/HomeShell";
import { fetchedOnce } from "./fetchedOnce";
import { firstScreens } from "./firstScreens";
import { type AppRoute, routeObjects, SHELL_PATH } from "./routeObjects";

const firstRoutes = fetchedOnce(async () => routeObjects(firstScreens));
const allRoutes = fetchedOnce(async () => routeObjects((await import("./routeTable")).routeTable));

/** The routes among which an address is found. */
export function routesAt(pathname: string): Promise<AppRoute[]> {
  return pathname in firstScreens ? firstRoutes() : allRoutes();
}

/** Asks for the shell and the page of an address together. */
export function loadScreens(routes: AppRoute[], pathname: string): Promise<unknown>[] {
  const mode = currentShellMode();
  return (matchRoutes(routes, pathname) ?? []).flatMap(({ route }) => {
    if (route.path === SHELL_PATH) return [SHELLS[mode]()];
    // The desktop's shell has a home of its own.
    if (route.index && mode === "desktop") return [];
    return route.code ? [route.code()] : [];
  });
}

/** Fetches all the code that an address draws. Never rejects: drawing it shows the failure. */
export async function preloadRoute(pathname: string): Promise<void> {
  const target = pathname === "/" ? firstScreens["/"].redirect : pathname;
  await Promise.all(loadScreens(await routesAt(target).catch(() => []), target));
}
