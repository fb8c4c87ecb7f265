import { use, useEffect } from "react";
import { Navigate, useLocation, useRoutes } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { noteFirstScreenDrawn } from "@/core/shell/firstScreen";
import { LoadingState } from "@/ui/frame/LoadingState";
import { isPermissionsPageDue, PERMISSIONS_PATH } from "../permissions/onboarding";
import { markBootReady } from "../startup/bootDiagnostics";
import { useFirstCodeArrived } from "../startup/firstDraw";
import { PageBoundary } from "./PageBoundary";
import { loadScreens, routesAt } from "./routeCode";
import { usePreloadedTabs } from "./usePreloadedTabs";

export function AppRoutes() {
  const { pathname } = useLocation();
  const { isReady } = useAuthReady();
  const hasCode = useFirstCodeArrived();
  const permissionsDue = isPermissionsPageDue(pathname);

  useEffect(() => {
    if (isReady && hasCode && !permissionsDue) markBootReady();
  }, [isReady, hasCode, permissionsDue]);

  if (permissionsDue) return <Navigate to={PERMISSIONS_PATH} replace />;
  if (!isReady || !hasCode) return <LoadingState className="h-full" />;
  return (
    <PageBoundary>
      <CurrentPage />
    </PageBoundary>
  );
}

/** Waits here, above every page: a navigation is a transition, so the page that is being left stays meanwhile. */
function CurrentPage() {
  const { pathname } = useLocation();
  const routes = use(routesAt(pathname));
  for (const screen of loadScreens(routes, pathname)) use(screen);
  useEffect(noteFirstScreenDrawn, []);
  usePreloadedTabs();
  return useRoutes(routes);
}
