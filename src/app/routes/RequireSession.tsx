import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { useAuthReady } from "@/core/auth/session";

export function RequireSession({ children }: { children: ReactNode }) {
  const { session } = useAuthReady();
  return session ? children : <Navigate to="/" replace />;
}
