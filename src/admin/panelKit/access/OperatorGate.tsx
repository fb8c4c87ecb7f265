import { type ReactNode, useState } from "react";
import { AdminStepUpDialog } from "@/core/admin/AdminStepUpDialog";
import { useAdminSession } from "@/core/admin/useAdminSession";
import { useIsAdmin } from "@/core/admin/useIsAdmin";
import { usePlatformAdminScopes } from "@/core/admin/usePlatformAdminScopes";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { reloadPanel } from "../data/consoleQuery";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";
import { StepUp } from "./StepUp";

interface OperatorGateProps {
  denied: ReactNode;
  children: ReactNode;
}

/** Admits a user with a platform grant and an admin session. When the session ends, the page stays and asks anew. */
export function OperatorGate({ denied, children }: OperatorGateProps) {
  const presence = useIsAdmin();
  const grant = usePlatformAdminScopes();
  // The presence is read again whenever the session is, and its end must not cost the page its edits.
  const [hadSession, setHadSession] = useState(false);
  if (presence.isAdmin && !hadSession) setHadSession(true);

  if (presence.loading || grant.loading) return <LoadingState className="h-full" />;
  if (hadSession && grant.isPlatformAdmin) {
    return (
      <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col">
        <SessionRenewal />
        {children}
      </div>
    );
  }
  if (presence.failed || grant.failed) {
    return <ErrorState className="h-full" onRetry={() => Promise.all([presence.retry(), grant.retry()])} />;
  }
  return grant.isPlatformAdmin ? <StepUp /> : denied;
}

function SessionRenewal() {
  const t = useConsoleText();
  const { hasSession, loading } = useAdminSession();
  const [postponed, setPostponed] = useState(false);
  const expired = !loading && !hasSession;
  if (postponed && !expired) setPostponed(false);

  return (
    <>
      {expired && postponed && (
        <Alert
          variant="warning"
          className="mx-4 mt-3"
          action={
            <Button size="sm" onClick={() => setPostponed(false)}>
              {t(words.verifyAgain)}
            </Button>
          }
        >
          {t(words.sessionExpired)}
        </Alert>
      )}
      <AdminStepUpDialog
        open={expired && !postponed}
        onOpenChange={() => setPostponed(true)}
        onSuccess={reloadPanel}
      />
    </>
  );
}
