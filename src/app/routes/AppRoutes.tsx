import { useEffect } from "react";
import { Navigate, useLocation, useRoutes } from "react-router";
import { useObservable } from "@/core/async/useObservable";
import { useAuthReady } from "@/core/auth/session";
import { noteFirstScreenDrawn } from "@/core/shell/firstScreen";
import { LoadingState } from "@/ui/frame/LoadingState";
import { isPermissionsPageDue, PERMISSIONS_PATH } from "../permissions/onboarding";
import { markBootReady } from "../startup/bootDiagnostics";
import { fetchNextPages } from "./fetchNextPages";
import { PageBoundary } from "./PageBoundary";
import { hasPageCode, useRoutesAt } from "./routeCode";
import { whenQuiet } from "./whenQuiet";

export function AppRoutes() {
  const { pathname, search, hash } = useLocation();
  const { isReady } = useAuthReady();
  const hasCode = useObservable(hasPageCode);
  const permissionsDue = isPermissionsPageDue(pathname);

  useEffect(() => {
    if (isReady && hasCode && !permissionsDue) markBootReady();
  }, [isReady, hasCode, permissionsDue]);

  // An invitation or a meeting's link may have opened the app for the first time.
  if (permissionsDue) return <Navigate to={PERMISSIONS_PATH} state={pathname + search + hash} replace />;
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

  useEffect(noteFirstScreenDrawn, []);
  useEffect(() => whenQuiet(() => fetchNextPages(pathname)), [pathname]);

  return useRoutes(routes);
}
