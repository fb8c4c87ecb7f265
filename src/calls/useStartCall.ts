import { useRef } from "react";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { isVisitor } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import type { TextRule } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { requestMicrophone } from "./requestMicrophone";
import type { CallMode, CallVariant } from "./signalling/callRow";
import { useOpenCall } from "./useOpenCall";

const DOUBLE_TAP_MS = 3000;
/** On a bad connection the call's screen is long in coming. */
const SILENCE_MS = 500;
const CALLING = { en: "Calling...", zh: "呼叫中..." };

interface StartCallOptions {
  /** What the call screen calls the other side, in place of their number. */
  label?: string;
}

/**
 * Places calls from a screen, which draws `callScreen`; leaving that screen hangs up. `rule` says who reads
 * the refusals in Chinese. The code of a call is fetched when the first one starts.
 */
export function useStartCall(rule?: TextRule, { outlivesPages = false } = {}) {
  const t = useText(rule);
  const { profile, refresh } = useAuth();
  const askToSignIn = useAskToSignIn();
  const { activeCall, callScreen, open } = useOpenCall(outlivesPages);
  const latest = useRef({ key: "", at: 0, running: false });
  const myZumiNumber = profile?.zumi_number ?? "";

  async function startCall(
    number: string,
    mode: CallMode,
    variant: CallVariant = "normal",
    options?: StartCallOptions,
  ) {
    if (isVisitor()) return askToSignIn();
    const key = [number, mode, variant].join("|");
    const last = latest.current;
    if (last.running || (last.key === key && Date.now() - last.at < DOUBLE_TAP_MS)) return;

    latest.current = { key, at: Date.now(), running: true };
    let notice: ReturnType<typeof setTimeout> | undefined;
    try {
      if (!(await requestMicrophone(t))) return;
      notice = setTimeout(() => toast.loading(t(CALLING), { id: "calling" }), SILENCE_MS);
      const { placeCall } = await import("./signalling/placeCall");
      const caller = profile && myZumiNumber ? { userId: profile.user_id, number: myZumiNumber } : null;
      const call = await placeCall({ caller, number, mode, variant, ...options }, t);
      if (call) open(call);
      // Another device may have taken on a new number, and nobody calls from the old one.
      else void refresh();
    } catch (error) {
      // On a bad connection the code of a call may not arrive.
      toast.error(explainFailure(error));
    } finally {
      clearTimeout(notice);
      toast.dismiss("calling");
      latest.current.running = false;
    }
  }

  return { activeCall, callScreen, startCall, myZumiNumber };
}
