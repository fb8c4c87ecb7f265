import { Fragment, lazy } from "react";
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
import type { PageEntry, RouteEntry, RouteTable } from "./routeEntry";

export const SHELL_PATH = "/home";

export type AppRoute = RouteObject & { code?: ScreenCode };

const loadAdminGuard = () => import("@/core/admin/PlatformAdminGuard");

const GUARDS = {
  session: RequireSession,
  platformAdmin: lazy(loadAdminGuard),
};

/** With a page comes the guard that stands before it. */
const loaderOf =
  ({ page, guard }: PageEntry): LoadScreen =>
  async () => {
    const [screen] = await Promise.all([page(), guard === "platformAdmin" && loadAdminGuard()]);
    return screen;
  };

function routeOf(path: string, entry: RouteEntry): Pick<AppRoute, "element" | "code"> {
  if (typeof entry === "function") return routeOf(path, { page: entry });
  if ("redirect" in entry) return { element: <Navigate to={entry.redirect} replace /> };
  // The first screens' code came with the shell.
  const code = screenCode(path in firstScreens ? entry.page : ifReachable(loaderOf(entry)));
  const Guard = entry.guard ? GUARDS[entry.guard] : Fragment;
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
    const fullScreen = "fullScreen" in entry && entry.fullScreen;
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
