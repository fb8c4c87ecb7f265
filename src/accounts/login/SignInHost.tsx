import { lazy, useEffect, useEffectEvent } from "react";
import { useObservable } from "@/core/async/useObservable";
import { sessionLost, sessionUnkept } from "@/core/auth/session";
import { signInWanted } from "@/core/auth/signInWanted";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { toast } from "@/ui/overlays/lazyToast";
import { texts } from "./texts";

const SignInDialog = lazy(() => import("./SignInDialog"));
const close = () => signInWanted.set(false);

const READING_MS = 15_000;

/** Shows the sign-in over whichever page asked for it, and tells a user whose session has ended, or won't last. */
export function SignInHost() {
  const isLost = useObservable(sessionLost);
  const ask = useAskToSignIn();
  const tell = useEffectEvent(() => ask(explainFailure({ code: "session_ended" })));
  useEffect(() => {
    if (isLost) tell();
  }, [isLost]);

  const t = useText();
  const isUnkept = useObservable(sessionUnkept);
  const warn = useEffectEvent(() => toast.message(t(texts.unkept), { duration: READING_MS }));
  useEffect(() => {
    if (isUnkept) warn();
  }, [isUnkept]);

  return (
    <OnDemand onFail={close}>{useObservable(signInWanted) && <SignInDialog onClose={close} />}</OnDemand>
  );
}
