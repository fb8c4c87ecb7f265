import type { User } from "@supabase/supabase-js";
import { useEffect, useEffectEvent } from "react";
import { toast } from "sonner";
import { delay } from "@/core/async/delay";
import { currentSession } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { contactIn } from "../identifier/syntheticEmail";
import { registerAccount } from "../register/registerAccount";
import { fetchVerificationStatus } from "./api";
import { followMailedLink } from "./linkSession";
import { texts } from "./texts";

type Activation = {
  hasPassword: boolean;
  /** False when the page is only drawn anew, as after a reload. */
  byLink: boolean;
};

/**
 * What both landing pages do on opening: register the account that the link has confirmed, or send the
 * visitor to sign in. Once the page is left, a registration under way still ends, but nothing follows it.
 */
export function useActivation(waitMs: number, onActivated: (activation: Activation) => void): void {
  const t = useText();
  const navigate = useNavigate();
  const activated = useEffectEvent(onActivated);
  const refused = useEffectEvent(() => {
    toast.error(t(texts.linkExpired));
    navigate("/login", { replace: true });
  });
  // People open the mail again to get to the app, perhaps where somebody else of their family is signed in.
  const spent = useEffectEvent(({ email, phone = "" }: User) => {
    toast(t(texts.linkSpent(contactIn(email || phone))));
    navigate("/home", { replace: true });
  });
  const declined = useEffectEvent(() => navigate("/home", { replace: true }));

  useEffect(() => {
    let left = false;
    async function activate() {
      const [link] = await Promise.all([followMailedLink(), delay(waitMs)]);
      const session = await currentSession();
      if (left) return;
      if (link === "declined") return declined();
      if (!session?.user.confirmed_at) return refused();
      if (link === "refused") return spent(session.user);

      await fetchVerificationStatus();
      const account = await registerAccount(session.user).catch((error) =>
        console.warn("[accounts/verification] the referral was not bound:", error),
      );
      if (!left) activated({ hasPassword: account?.has_password ?? false, byLink: link !== null });
    }
    void activate();
    return () => {
      left = true;
    };
  }, [waitMs]);
}
