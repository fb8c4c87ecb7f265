import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { LoadingState } from "@/ui/frame/LoadingState";

export function RequireSession({ children }: { children: ReactNode }) {
  const { session, isKnown } = useAuthReady();
  if (!isKnown) return <LoadingState className="h-full" />;
  return session ? children : <Navigate to="/" replace />;
}
