import { useLanguage } from "@/core/language/LanguageProvider";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { AwaitingEmailPanel } from "./AwaitingEmailPanel";

/** The waiting panel for the address that the companion awaits. */
export function AwaitedEmail() {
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
      }}
      onChangeEmail={() => setAwaitingEmail(null)}
    />
  );
}
