import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { usePlatformAdminScopes } from "./usePlatformAdminScopes";

/** Admits a platform administrator of any module, and sends everyone else to the public contests. */
export default function PlatformAdminGuard({ children }: { children: ReactNode }) {
  const { isPlatformAdmin, loading, failed, retry } = usePlatformAdminScopes();
  if (loading) return <LoadingState className="h-full" />;
  if (failed) return <ErrorState className="h-full" onRetry={retry} />;
  return isPlatformAdmin ? children : <Navigate to="/arena" replace />;
}
