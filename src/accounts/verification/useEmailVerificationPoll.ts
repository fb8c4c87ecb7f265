import { useEffect, useState } from "react";
import { usePoll } from "@/core/async/poll";
import { useExclusive } from "@/core/async/useExclusive";
import { checkVerified } from "./api";

const POLL_MS = 3000;
const GIVE_UP_MS = 10 * 60_000;

/** Calls `onVerified` once the mailed link has been followed. One mounting watches one address. */
export function useEmailVerificationPoll(email: string, onVerified: () => void) {
  const [status, setStatus] = useState<"polling" | "timed_out" | "verified">("polling");
  const [checking, runCheck] = useExclusive();

  async function probe(stopped?: AbortSignal): Promise<boolean> {
    if (!(await checkVerified(email)) || stopped?.aborted) return false;
    setStatus("verified");
    onVerified();
    return true;
  }

  usePoll(probe, status === "polling" ? POLL_MS : null);

  useEffect(() => {
    if (status !== "polling") return;
    const timer = setTimeout(() => setStatus("timed_out"), GIVE_UP_MS);
    return () => clearTimeout(timer);
  }, [status]);

  return {
    timedOut: status === "timed_out",
    checking,
    checkNow: (onNotYet?: () => void) =>
      runCheck(async () => {
        if (!(await probe())) onNotYet?.();
      }),
    pollAgain: () => setStatus("polling"),
  };
}
