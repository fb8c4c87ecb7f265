import type { ReactNode } from "react";
import { useAuthReady } from "@/core/auth/session";
import { LoadingState } from "@/ui/frame/LoadingState";

interface AccountGateProps {
  visitor: ReactNode;
  children(userId: string): ReactNode;
}

/** Waits for the session, even a slow one, and then draws either the user's side or the visitor's. */
export function AccountGate({ visitor, children }: AccountGateProps) {
  const { isReady, accountId } = useAuthReady();
  if (!isReady) return <LoadingState className="h-full" />;
  return accountId ? children(accountId) : visitor;
}
