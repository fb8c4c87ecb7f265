/*
 * Turns a route table into the route objects of react-router. Each entry becomes an element, plus
 * its `code` when it has a page, so that the code can be fetched before the element is drawn.
 * Paths below "/home" become children of one shell route, and the rest stand beside it.
 */
import { Fragment } from "react";
import { Navigate, type RouteObject } from "react-router";
import {
  ifReachable,
  LazyScreen,
  type LoadScreen,
  type ScreenCode,
  screenCode,
} from "@/core/shell/LazyScreen";
import { HomeShell } from "../shell/HomeShell";
import { firstScreens } from "./firstScreens";
import { PageBoundary } from "./PageBoundary";
import { RequireSession } from "./RequireSession";
import type { RouteEntry, RouteTable } from "./routeEntry";

export const SHELL_PATH = "/home";

export type AppRoute = RouteObject & { code?: ScreenCode };

/**
 * Imported on demand, unlike `RequireSession`, which comes with this module.
 */
const loadAdminGuard = () => import("@/core/admin/PlatformAdminGuard");

const behindAdminGuard =
  (page: LoadScreen): LoadScreen =>
  async () => {
    // Both are requested at once, so the guard adds no second round trip.
    const [{ default: Guard }, { default: Screen }] = await Promise.all([loadAdminGuard(), page()]);
    return {
      // The page is a child of the guard, which thus decides whether it is drawn.
      default: () => (
        <Guard>
          <Screen />
        </Guard>
      ),
    };
  };

function routeOf(path: string, entry: RouteEntry): Pick<AppRoute, "element" | "code"> {
  if (typeof entry === "function") return routeOf(path, { page: entry });
  // No `code` here: a redirect draws nothing that would have to be fetched.
  if ("redirect" in entry) return { element: <Navigate to={entry.redirect} replace /> };
  // The first screens' code came with the shell.
  const load = entry.guard === "platformAdmin" ? behindAdminGuard(entry.page) : entry.page;
  // The element and the route share this one object, so what is fetched ahead is what gets drawn.
  const code = screenCode(path in firstScreens ? load : ifReachable(load));
  const Guard = entry.guard === "session" ? RequireSession : Fragment;
  // The key remounts the screen when the pattern changes. Going from "/home/mall/1" to
  // "/home/mall/2" keeps the pattern, and so the page's state.
  const element = (
    <PageBoundary>
      <Guard>
        <LazyScreen key={path} code={code} />
      </Guard>
    </PageBoundary>
  );
  return { element, code };
}

/** A route table in the router's form. */
export function routeObjects(table: RouteTable): AppRoute[] {
  const inShell: AppRoute[] = [];
  const outsideShell: AppRoute[] = [];

  for (const [path, entry] of Object.entries(table)) {
    const route = routeOf(path, entry);
    // `in` also works on a plain loader, since a function is an object, and gives false there.
    const fullScreen = "fullScreen" in entry && entry.fullScreen;
    // "/home" itself becomes the shell's index route, without a path. Children keep absolute
    // paths, which react-router accepts only below their parent's.
    if (path === SHELL_PATH) inShell.push({ index: true, ...route });
    else if (path.startsWith(`${SHELL_PATH}/`) && !fullScreen) inShell.push({ path, ...route });
    else outsideShell.push({ path, ...route });
  }

  const shell = (
    <PageBoundary>
      <HomeShell />
    </PageBoundary>
  );
  return [{ path: SHELL_PATH, element: shell, children: inShell }, ...outsideShell];
}
