import { useNavigate } from "react-router";
import { toast } from "@/ui/overlays/lazyToast";
import { useText } from "../language/useText";
import { signInPath } from "./signInPath";

const SIGN_IN = { en: "Sign in", zh: "登录" };

/** Turns a visitor down with the screen's own words, and offers a sign-in that leads back to this page. */
export function useAskToSignIn() {
  const t = useText("zhAndTw");
  const navigate = useNavigate();

  return (refusal: string): void => {
    // The toast may outlast the page.
    const path = signInPath();
    toast.error(refusal, {
      id: "ask-to-sign-in",
      action: { label: t(SIGN_IN), onClick: () => navigate(path) },
    });
  };
}
