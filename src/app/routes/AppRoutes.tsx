import { useEffect } from "react";
import { Navigate, useLocation, useMatch, useRoutes } from "react-router";
import { useObservable } from "@/core/async/useObservable";
import { useAuthReady } from "@/core/auth/session";
import { noteFirstScreenDrawn } from "@/core/shell/firstScreen";
import { LoadingState } from "@/ui/frame/LoadingState";
import { isPermissionsPageDue, PERMISSIONS_PATH } from "../permissions/onboarding";
import { TAB_PATHS } from "../shell/mobile/tabPaths";
import { markBootReady } from "../startup/bootDiagnostics";
import { PageBoundary } from "./PageBoundary";
import { fetchPage, hasPageCode, useRoutesAt } from "./routeCode";
import { whenQuiet } from "./whenQuiet";

export function AppRoutes() {
  const { pathname } = useLocation();
  const { isReady } = useAuthReady();
  const hasCode = useObservable(hasPageCode);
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
  const routes = useRoutesAt(pathname);
  const inShell = useMatch("/home/*") !== null;

  useEffect(noteFirstScreenDrawn, []);
  useEffect(() => {
    if (inShell) return whenQuiet(() => Object.values(TAB_PATHS).forEach(fetchPage));
  }, [inShell]);

  return useRoutes(routes);
}
