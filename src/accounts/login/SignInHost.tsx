import { lazy, useEffect, useEffectEvent } from "react";
import { useObservable } from "@/core/async/useObservable";
import { sessionLost } from "@/core/auth/session";
import { signInWanted } from "@/core/auth/signInWanted";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { OnDemand } from "@/core/shell/OnDemand";

const SignInDialog = lazy(() => import("./SignInDialog"));
const close = () => signInWanted.set(false);

/** Shows the sign-in over whichever page asked for it, and tells a user whose session has ended. */
export function SignInHost() {
  const isLost = useObservable(sessionLost);
  const ask = useAskToSignIn();
  const tell = useEffectEvent(() => ask(explainFailure({ code: "session_ended" })));
  useEffect(() => {
    if (isLost) tell();
  }, [isLost]);

  return (
    <OnDemand onFail={close}>{useObservable(signInWanted) && <SignInDialog onClose={close} />}</OnDemand>
  );
}
