import { useEffect, useRef, useState } from "react";
import { toast } from "@/ui/overlays/lazyToast";
import { supabase } from "../backend/client";
import { explainFailure } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";

/** Lets the dialog close before the action opens something of its own. */
const RESUME_DELAY_MS = 50;

/**
 * Runs an action for a real account, and holds it back for a guest. The screen shows the binding
 * dialog while `bindOpen`, and calls `onBound` when the guest has an account.
 */
export function useRequireAuth() {
  const [bindOpen, setBindOpen] = useState(false);
  const pending = useRef<(() => void) | null>(null);

  // Another account than the page's last begins it anew. What was to be paid for would then be done unseen.
  useEffect(
    () => () => {
      pending.current = null;
    },
    [],
  );

  async function requireAuth(action: () => void) {
    const { data, error } = await supabase.auth.getUser();
    if (data.user && !data.user.is_anonymous) return action();
    // The service refuses a missing or ended session with a 4xx. Any other failure says nothing of the user.
    const unanswered = failureCode(error) === "NETWORK_ERROR" || (error?.status ?? 0) >= 429;
    if (unanswered) return toast.error(explainFailure(error));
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
