import { toast } from "@/ui/overlays/lazyToast";
import { useText } from "../language/useText";
import { signInWanted } from "./signInWanted";

/** Another notice may stand before it at first. */
const READING_MS = 12_000;

const SIGN_IN = { en: "Sign in", zh: "登录" };
const SIGN_IN_FIRST = { en: "Please sign in first", zh: "请先登录" };

/** Turns a visitor down, with the screen's own words if it has any, and offers to sign in without leaving the page. */
export function useAskToSignIn() {
  const t = useText("zhAndTw");

  return (refusal = t(SIGN_IN_FIRST)): void => {
    toast.error(refusal, {
      id: "ask-to-sign-in",
      duration: READING_MS,
      action: {
        label: t(SIGN_IN),
        // By then the page may have sent its visitor to sign in.
        onClick: () => signInWanted.set(location.pathname !== "/login"),
      },
    });
  };
}
