/*
 * Shows a spinner while useActivation does its work, then clears the post-register flow, greets
 * the user and goes on to the stored return path.
 */
import { toast } from "sonner";
import { clearPostRegisterFlow } from "@/core/auth/postRegisterFlow";
import { useText } from "@/core/language/useText";
import { Spinner } from "@/ui/frame/Spinner";
import { useNavigate } from "@/ui/frame/useNavigate";
import { AccountFrame } from "../frame/AccountFrame";
import { StatusPanel } from "../frame/StatusPanel";
import { takeReturnPath } from "./returnPath";
import { texts } from "./texts";
import { useActivation } from "./useActivation";

const SESSION_WAIT_MS = 800;

/** The return address of sign-in redirects, and where the phone app lands after the hand-off. */
export default function AuthCallback() {
  const t = useText();
  const navigate = useNavigate();

  useActivation(SESSION_WAIT_MS, () => {
    clearPostRegisterFlow();
    toast.success(t(texts.callback.welcome));
    // Replacing the history entry keeps the Back button from returning to this address and
    // starting the activation again.
    navigate(takeReturnPath(), { replace: true });
  });

  return (
    <AccountFrame>
      <StatusPanel emblem={<Spinner size="lg" />} title={t(texts.callback.title)}>
        <p>{t(texts.callback.line)}</p>
      </StatusPanel>
    </AccountFrame>
  );
}
