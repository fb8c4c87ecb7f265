import { useEffect, useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { RegisterCard } from "./RegisterCard";
import { texts } from "./texts";

const NOTICE_MS = 12_000;

interface SignUpViewProps {
  onSwitchToLogin: () => void;
  /** Leaves the page: the verification link is on its way, or the visitor has an account by now. */
  onDone: () => void;
}

/** The registration card as a page hosts it. */
export default function SignUpView({ onSwitchToLogin, onDone }: SignUpViewProps) {
  const t = useText("zhOnly");
  const { user } = useAuthReady();
  // A finished sign-up reloads this page. A session that appears later is a sign-up still under way.
  const [signedInAtOpening] = useState(user !== null);

  useEffect(() => {
    if (signedInAtOpening) onDone();
  }, [signedInAtOpening, onDone]);

  function leaveForMailbox(email: string) {
    toast(t(texts.wait.title), { description: t(texts.wait.sentTo) + email, duration: NOTICE_MS });
    onDone();
  }

  return signedInAtOpening ? null : (
    <RegisterCard onSwitchToLogin={onSwitchToLogin} onRegistered={leaveForMailbox} />
  );
}
