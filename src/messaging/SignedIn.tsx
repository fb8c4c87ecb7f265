import type { ReactNode } from "react";
import { useAuthReady } from "@/core/auth/session";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { ChatPlaceholder } from "./chat/ChatPlaceholder";

/** Waits for the session, and sends a visitor to sign in. */
export function SignedIn({ children }: { children: (userId: string) => ReactNode }) {
  const { user, isReady } = useAuthReady();
  if (user) return children(user.id);
  return isReady ? <ToSignIn /> : <ChatPlaceholder />;
}
