import { useLanguage } from "@/core/language/LanguageProvider";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { AwaitingEmailPanel } from "./AwaitingEmailPanel";

/** The waiting panel for the address that the companion awaits. */
export function AwaitedEmail({ onVerified }: { onVerified?: () => void }) {
  const { lang } = useLanguage();
  const { awaitingEmail, setAwaitingEmail, bumpJustVerified } = useMyAICompanion();
  if (!awaitingEmail) return null;
  return (
    <AwaitingEmailPanel
      lang={lang === "zh" ? "zh" : "en"}
      email={awaitingEmail}
      onVerified={() => {
        bumpJustVerified();
        setAwaitingEmail(null);
        onVerified?.();
      }}
      onChangeEmail={() => setAwaitingEmail(null)}
    />
  );
}
