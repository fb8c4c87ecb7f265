import { untranslated } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import type { InviteOutcome } from "./api";
import { refusals, textRule, texts } from "./texts";

export function InviteResult({ outcome: { sent, failed, reasons = [] } }: { outcome: InviteOutcome }) {
  const t = useText(textRule);
  return (
    <>
      <Alert variant={sent > 0 ? "success" : "default"}>
        <AlertTitle>{t(texts.sent(sent))}</AlertTitle>
      </Alert>
      {failed > 0 && (
        <Alert variant="destructive">
          <AlertTitle>{t(texts.failed(failed))}</AlertTitle>
          {reasons.map(({ zumi_number, reason }) => (
            <AlertDescription key={zumi_number}>
              {zumi_number} · {t(refusals[reason] ?? untranslated(reason))}
            </AlertDescription>
          ))}
        </Alert>
      )}
    </>
  );
}
