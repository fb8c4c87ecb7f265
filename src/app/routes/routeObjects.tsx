import { Fragment, lazy, type ReactNode } from "react";
import { Navigate, type RouteObject } from "react-router";
import { HomeShell } from "../shell/HomeShell";
import { PageBoundary } from "./PageBoundary";
import { RequireSession } from "./RequireSession";
import type { PageEntry, RouteEntry } from "./routeEntry";
import { routeTable } from "./routeTable";

const SHELL_PATH = "/home";

const GUARDS = {
  session: RequireSession,
  platformAdmin: lazy(() => import("@/core/admin/PlatformAdminGuard")),
};

function pageElement({ page, guard }: PageEntry): ReactNode {
  const Page = lazy(page);
  const Guard = guard ? GUARDS[guard] : Fragment;
  return (
    <PageBoundary>
      <Guard>
        <Page />
      </Guard>
    </PageBoundary>
  );
}

function elementOf(entry: RouteEntry): ReactNode {
  if (typeof entry === "function") return pageElement({ page: entry });
  return "redirect" in entry ? <Navigate to={entry.redirect} replace /> : pageElement(entry);
}

const inShell: RouteObject[] = [];
const outsideShell: RouteObject[] = [];

for (const [path, entry] of Object.entries(routeTable)) {
  const element = elementOf(entry);
  const fullScreen = "fullScreen" in entry && entry.fullScreen;
  if (path === SHELL_PATH) inShell.push({ index: true, element });
  else if (path.startsWith(`${SHELL_PATH}/`) && !fullScreen) inShell.push({ path, element });
  else outsideShell.push({ path, element });
}

/** The route table in the router's form. */
export const routeObjects: RouteObject[] = [
  {
    path: SHELL_PATH,
    element: (
      <PageBoundary>
        <HomeShell />
      </PageBoundary>
    ),
    children: inShell,
  },
  ...outsideShell,
];
