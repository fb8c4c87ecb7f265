import { useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { AdminSessionRenewal } from "@/core/admin/AdminSessionRenewal";
import { refreshAdminSession, useAdminSession } from "@/core/admin/useAdminSession";
import { useHasBeen } from "@/core/async/useHasBeen";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { QueryView } from "@/ui/frame/QueryView";
import { StepUp } from "../panelKit/access/StepUp";
import { enterpriseIdQuery } from "./api";

interface EnterpriseGateProps {
  /** The page holds edits: when the session ends it stays, and asks for a new one. */
  hasEdits?: boolean;
  /** Draws nothing, but begins the children's reads while the user's rights are checked. */
  ahead?: ReactNode;
  denied: ReactNode;
  /** Goes around whatever stands in for the children. */
  frame?(state: ReactNode): ReactNode;
  children(enterpriseId: string): ReactNode;
}

/** Admits a user with an admin session and an enterprise grant. It opens screens only: the row rules decide. */
export function EnterpriseGate({
  hasEdits = false,
  ahead,
  denied,
  frame = (state) => state,
  children,
}: EnterpriseGateProps) {
  const { loading, failed, hasSession } = useAdminSession();
  const stays = useHasBeen(hasSession && hasEdits);
  const isOpen = hasSession || stays;
  const enterpriseId = useQuery(enterpriseIdQuery);
  const waiting = (
    <>
      {ahead}
      <LoadingState />
    </>
  );
  if (loading) return frame(waiting);
  if (failed && !isOpen) return frame(<ErrorState onRetry={refreshAdminSession} />);
  return (
    <QueryView query={enterpriseId} loading={waiting} empty={denied} frame={frame}>
      {(administered) =>
        isOpen ? (
          <>
            {stays && <AdminSessionRenewal />}
            {children(administered)}
          </>
        ) : (
          frame(<StepUp />)
        )
      }
    </QueryView>
  );
}
