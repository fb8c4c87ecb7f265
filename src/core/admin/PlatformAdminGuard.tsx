import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { AdminSessionRenewal } from "./AdminSessionRenewal";
import { covers } from "./api";
import { usePlatformAdminScopes } from "./usePlatformAdminScopes";

/** Admits the operators of contests, and sends everyone else to the public ones. */
export default function PlatformAdminGuard({ children }: { children: ReactNode }) {
  const { scopes, loading, failed, retry } = usePlatformAdminScopes();
  if (loading) return <LoadingState className="h-full" />;
  if (failed) return <ErrorState className="h-full" onRetry={retry} />;
  if (!covers(scopes, "contest")) return <Navigate to="/arena" replace />;
  return (
    <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col">
      <AdminSessionRenewal />
      {children}
    </div>
  );
}
