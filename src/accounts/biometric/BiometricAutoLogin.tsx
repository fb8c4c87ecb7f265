import { lazy, useEffect } from "react";
import { delay } from "@/core/async/delay";
import { useObservable } from "@/core/async/useObservable";
import { currentSession } from "@/core/auth/session";
import { OnDemand } from "@/core/shell/OnDemand";
import { sessionStore } from "@/platform/deviceStore";
import { isBiometricLoginEnabled, isBiometricSupported } from "./availability";
import { whoseSignIn } from "./whose";

const WhoseSignInDialog = lazy(() => import("./WhoseSignInDialog"));

const TRIED_KEY = "zumi-bio-autologin-tried";
const PROMPT_DELAY_MS = 600;

async function attempt(unmounted: AbortSignal) {
  if (unmounted.aborted || !isBiometricSupported() || !isBiometricLoginEnabled()) return;
  // Whoever signs up is somebody else, and may touch the reader for their own new account.
  if (sessionStore.get(TRIED_KEY) === "1" || location.pathname === "/register") return;
  sessionStore.set(TRIED_KEY, "1");

  if (await currentSession()) return;
  const [{ signInWithBiometric }] = await Promise.all([import("./biometric"), delay(PROMPT_DELAY_MS)]);
  if (!unmounted.aborted) await signInWithBiometric();
}

/** Offers the biometric sign-in once per run of the app, when nobody is signed in. Any such sign-in asks whose it is here. */
export function BiometricAutoLogin() {
  useEffect(() => {
    const mount = new AbortController();
    // Deferred, so that strict mode's trial mount does not use up the one attempt.
    queueMicrotask(() => attempt(mount.signal).catch(() => {}));
    return () => mount.abort();
  }, []);

  const question = useObservable(whoseSignIn);
  return (
    <OnDemand onFail={() => question?.answer(null)}>
      {question && <WhoseSignInDialog accounts={question.accounts} />}
    </OnDemand>
  );
}
