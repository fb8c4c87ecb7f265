import { useRef, useState } from "react";
import { supabase } from "../backend/client";

/** Lets the dialog close before the action opens something of its own. */
const RESUME_DELAY_MS = 50;

/**
 * Runs an action for a real account, and holds it back for a guest. The screen shows the binding
 * dialog while `bindOpen`, and calls `onBound` when the guest has an account.
 */
export function useRequireAuth() {
  const [bindOpen, setBindOpen] = useState(false);
  const pending = useRef<(() => void) | null>(null);

  async function requireAuth(action: () => void) {
    const { user } = (await supabase.auth.getUser()).data;
    if (user && !user.is_anonymous) return action();
    pending.current = action;
    setBindOpen(true);
  }

  function onBound() {
    setBindOpen(false);
    if (pending.current) setTimeout(pending.current, RESUME_DELAY_MS);
    pending.current = null;
  }

  return { requireAuth, bindOpen, setBindOpen, onBound };
}
