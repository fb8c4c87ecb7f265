import { useEffect } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { RegisterCard } from "./RegisterCard";
import { useSignUpUnderWay } from "./signUpUnderWay";
import { texts } from "./texts";

const NOTICE_MS = 12_000;

interface SignUpViewProps {
  onSwitchToLogin: () => void;
  /** Leaves the page: the verification link is on its way, or the visitor has an account by now. */
  onDone: () => void;
}

/** The registration card as a page hosts it. */
export default function SignUpView({ onSwitchToLogin, onDone }: SignUpViewProps) {
  const t = useText();
  const { accountId } = useAuthReady();
  const underWay = useSignUpUnderWay();
  // A finished sign-up reloads this page, and its session may be slow to come back.
  const alreadyIn = accountId !== null && !underWay;

  useEffect(() => {
    if (alreadyIn) onDone();
  }, [alreadyIn, onDone]);

  function leaveForMailbox(email: string) {
    toast(t(texts.wait.title), { description: t(texts.wait.sentTo) + email, duration: NOTICE_MS });
    onDone();
  }

  return alreadyIn ? null : <RegisterCard onSwitchToLogin={onSwitchToLogin} onRegistered={leaveForMailbox} />;
}
