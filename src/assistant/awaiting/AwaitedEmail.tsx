import { useEffect, useEffectEvent, useState } from "react";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { AwaitingEmailPanel } from "./AwaitingEmailPanel";

/** The backend knows of a followed link before the tab that it opened has loaded and shared its session. */
const SESSION_GRACE_MS = 6000;

/** The waiting panel for the address that the companion awaits. A session ends it; `onVerified` means that none came. */
export function AwaitedEmail({ onVerified }: { onVerified?: () => void }) {
  const { lang } = useLanguage();
  const { awaitingEmail, setAwaitingEmail, bumpJustVerified } = useMyAICompanion();
  const [linkFollowed, setLinkFollowed] = useState(false);

  const goOnWithoutSession = useEffectEvent(() => {
    bumpJustVerified();
    setAwaitingEmail(null);
    onVerified?.();
  });
  useEffect(() => {
    if (!linkFollowed) return;
    const timer = setTimeout(() => goOnWithoutSession(), SESSION_GRACE_MS);
    return () => clearTimeout(timer);
  }, [linkFollowed]);

  if (!awaitingEmail) return null;
  return (
    <AwaitingEmailPanel
      lang={lang === "zh" ? "zh" : "en"}
      email={awaitingEmail}
      onVerified={() => setLinkFollowed(true)}
      onChangeEmail={() => setAwaitingEmail(null)}
    />
  );
}
