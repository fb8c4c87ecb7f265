import { lazy } from "react";
import { useObservable } from "@/core/async/useObservable";
import { signInWanted } from "@/core/auth/signInWanted";
import { OnDemand } from "@/core/shell/OnDemand";

const SignInDialog = lazy(() => import("./SignInDialog"));
const close = () => signInWanted.set(false);

/** Shows the sign-in over whichever page asked for it. */
export function SignInHost() {
  return (
    <OnDemand onFail={close}>{useObservable(signInWanted) && <SignInDialog onClose={close} />}</OnDemand>
  );
}
