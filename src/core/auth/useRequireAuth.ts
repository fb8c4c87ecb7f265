import { useEffect, useRef, useState } from "react";
import { toast } from "@/ui/overlays/lazyToast";
import { useExclusive } from "../async/useExclusive";
import { supabase } from "../backend/client";
import { explainFailure } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";

/** Lets the dialog close before the action opens something of its own. */
const RESUME_DELAY_MS = 50;

/**
 * Runs an action for a real account, and holds it back for a guest. The screen shows the binding
 * dialog while `bindOpen`, and calls `onBound` when the guest has an account. `isAsking` is true until it is known who
 * has pressed, which takes seconds on a slow line.
 */
export function useRequireAuth() {
  const [bindOpen, setBindOpen] = useState(false);
  const [isAsking, run] = useExclusive();
  const pending = useRef<(() => void) | null>(null);

  // Whoever closes the screen or the dialog takes the press back, and another account than the page's last begins it anew.
  // What was to be paid for would then be done unseen.
  useEffect(
    () => () => {
      pending.current = null;
    },
    [],
  );

  function showBinding(open: boolean) {
    setBindOpen(open);
    if (!open) pending.current = null;
  }

  const requireAuth = (action: () => void) =>
    run(async () => {
      pending.current = action;
      const { data, error } = await supabase.auth.getUser();
      if (!pending.current) return;
      if (data.user && !data.user.is_anonymous) return action();
      // The service refuses a missing or ended session with a 4xx. Any other failure says nothing of the user.
      const unanswered = failureCode(error) === "NETWORK_ERROR" || (error?.status ?? 0) >= 429;
      if (unanswered) return toast.error(explainFailure(error));
      setBindOpen(true);
    });

  function onBound() {
    if (pending.current) setTimeout(pending.current, RESUME_DELAY_MS);
    showBinding(false);
  }

  return { requireAuth, isAsking, bindOpen, setBindOpen: showBinding, onBound };
}
