import { useEffect, useState } from "react";
import { VerifiedElsewhere } from "@/accounts/verification/VerifiedElsewhere";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { AwaitingEmailPanel } from "./AwaitingEmailPanel";

/** The backend knows of a followed link before the tab that it opened has loaded and shared its session. */
const SESSION_GRACE_MS = 6000;

/** The waiting panel for the address that the companion awaits. A session ends it. */
export function AwaitedEmail({ onSignIn }: { onSignIn: () => void }) {
  const { lang } = useLanguage();
  const { awaitingEmail, setAwaitingEmail, bumpJustVerified } = useMyAICompanion();
  const [link, setLink] = useState<"awaited" | "followed" | "followed_elsewhere">("awaited");

  useEffect(() => {
    if (link !== "followed") return;
    const timer = setTimeout(() => setLink("followed_elsewhere"), SESSION_GRACE_MS);
    return () => clearTimeout(timer);
  }, [link]);

  function signIn() {
    setAwaitingEmail(null);
    onSignIn();
  }
  function signInToNewAccount() {
    bumpJustVerified();
    signIn();
  }

  if (!awaitingEmail) return null;
  if (link === "followed_elsewhere")
    return <VerifiedElsewhere email={awaitingEmail} onSignIn={signInToNewAccount} />;
  return (
    <AwaitingEmailPanel
      lang={lang === "zh" ? "zh" : "en"}
      email={awaitingEmail}
      onVerified={() => setLink("followed")}
      onChangeEmail={() => setAwaitingEmail(null)}
      onSignIn={signIn}
    />
  );
}
