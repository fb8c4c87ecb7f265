import { useEffect } from "react";
import { Navigate, useLocation, useRoutes } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { LoadingState } from "@/ui/LoadingState";
import { isPermissionsPageDue, PERMISSIONS_PATH } from "../permissions/onboarding";
import { markBootReady } from "../startup/bootDiagnostics";
import { routeObjects } from "./routeObjects";

export function AppRoutes() {
  const { pathname } = useLocation();
  const { isReady } = useAuthReady();

  if (isPermissionsPageDue(pathname)) return <Navigate to={PERMISSIONS_PATH} replace />;
  return isReady ? <CurrentPage /> : <LoadingState className="h-full" />;
}

function CurrentPage() {
  useEffect(markBootReady, []);
  return useRoutes(routeObjects);
}
