import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { texts } from "./texts";

/** In place of the composer where only reports are read, so that nobody waits for an answer to anything else. */
export function FeedbackFooter() {
  const t = useText();
  return (
    <div className="flex shrink-0 flex-col gap-2 border-t px-4 pt-3 pb-safe-3">
      <p className="text-center text-muted text-sm">{t(texts.onlyReports)}</p>
      <ButtonLink to="/home/feedback">{t(texts.writeReport)}</ButtonLink>
    </div>
  );
}
