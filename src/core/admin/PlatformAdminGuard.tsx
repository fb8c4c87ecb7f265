import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { LoadingState } from "@/ui/LoadingState";
import { usePlatformAdminScopes } from "./usePlatformAdminScopes";

/** Admits a platform administrator of any module, and sends everyone else to the public contests. */
export default function PlatformAdminGuard({ children }: { children: ReactNode }) {
  const { isPlatformAdmin, loading } = usePlatformAdminScopes();
  if (loading) return <LoadingState className="h-full" />;
  return isPlatformAdmin ? children : <Navigate to="/arena" replace />;
}
