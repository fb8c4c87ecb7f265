import type { Session } from "@supabase/supabase-js";
import { useEffect, useEffectEvent } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { delay } from "@/core/async/delay";
import { currentSession } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { registerAccount } from "../register/registerAccount";
import { fetchVerificationStatus } from "./api";
import { texts } from "./texts";

/** The backend client takes a good link's tokens out of the address at start-up, and leaves a refusal there. */
function wasLinkRefused() {
  const fragment = new URLSearchParams(location.hash.slice(1));
  return fragment.has("error") || fragment.has("access_token");
}

/**
 * What both landing pages do on opening: register the account that the link has confirmed, or send the
 * visitor to sign in. Once the page is left, a registration under way still ends, but nothing follows it.
 */
export function useActivation(waitMs: number, onActivated: (session: Session) => void): void {
  const t = useText("zhOnly");
  const navigate = useNavigate();
  const activated = useEffectEvent(onActivated);
  const refused = useEffectEvent(() => {
    toast.error(t(texts.linkExpired));
    navigate("/login", { replace: true });
  });

  useEffect(() => {
    let left = false;
    async function activate() {
      await delay(waitMs);
      const session = await currentSession();
      if (left) return;
      if (!session?.user.confirmed_at || wasLinkRefused()) return refused();

      await fetchVerificationStatus();
      await registerAccount(session.user).catch((error) =>
        console.warn("[AuthCallback] referral bind failed", error),
      );
      if (!left) activated(session);
    }
    void activate();
    return () => {
      left = true;
    };
  }, [waitMs]);
}
