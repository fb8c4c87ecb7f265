/*
 * Draws its children for a session; before `isReady` a missing one proves nothing, so it waits
 * instead of asking for sign-in.
 */
import type { ReactNode } from "react";
import { useAuthReady } from "@/core/auth/session";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { LoadingState } from "@/ui/frame/LoadingState";

export function RequireSession({ children }: { children: ReactNode }) {
  const { session, isReady } = useAuthReady();
  if (!isReady) return <LoadingState className="h-full" />;
  return session ? children : <ToSignIn />;
}
