import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { ChatPlaceholder } from "../chat/ChatPlaceholder";

/** Waits for the session, and sends a visitor to sign in. */
export function SignedIn({ children }: { children: (userId: string) => ReactNode }) {
  const { user, isKnown } = useAuthReady();
  if (user) return children(user.id);
  return isKnown ? <Navigate to="/login" replace /> : <ChatPlaceholder />;
}
