import type { ReactNode } from "react";
import { AdminSessionRenewal } from "@/core/admin/AdminSessionRenewal";
import { useIsAdmin } from "@/core/admin/useIsAdmin";
import { usePlatformAdminScopes } from "@/core/admin/usePlatformAdminScopes";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { StepUp } from "./StepUp";

interface OperatorGateProps {
  /** Draws nothing, but begins the children's reads while the user's rights are checked. */
  ahead?: ReactNode;
  denied: ReactNode;
  children: ReactNode;
}

/** Admits a user with a platform grant and an admin session. When the session ends, the page stays and asks anew. */
export function OperatorGate({ ahead, denied, children }: OperatorGateProps) {
  const presence = useIsAdmin();
  const grant = usePlatformAdminScopes();

  if (presence.loading || grant.loading) {
    return (
      <>
        {ahead}
        <LoadingState className="h-full" />
      </>
    );
  }
  if (presence.isAdmin && grant.isPlatformAdmin) {
    return (
      <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col">
        <AdminSessionRenewal />
        {children}
      </div>
    );
  }
  if (presence.failed || grant.failed) {
    return <ErrorState className="h-full" onRetry={() => Promise.all([presence.retry(), grant.retry()])} />;
  }
  return grant.isPlatformAdmin ? <StepUp /> : denied;
}
