import { Power } from "lucide-react";
import { useState } from "react";
import { useExpectedRows } from "@/core/cache/useExpectedRows";
import { useText } from "@/core/language/useText";
import { ListRow } from "@/ui/content/ListRow";
import { useKillMyAIState } from "@/wallet/trust/useKillMyAIState";
import { KillMyAIDialog } from "./KillMyAIDialog";
import { ReEnableGuide } from "./ReEnableGuide";
import { textRule, texts } from "./texts";

/** The stop switch while My AI could act, and afterwards the way back. */
export function StopMyAIRow() {
  const t = useText(textRule);
  const { hasSomethingToKill, isKilled, isKnown } = useKillMyAIState();
  const isWanted = hasSomethingToKill || isKilled;
  const known = isWanted ? ["row"] : [];
  const rows = useExpectedRows("stop_my_ai", isKnown ? known : undefined);
  const [dialog, setDialog] = useState<"confirm" | "guide" | null>(null);
  const close = () => setDialog(null);

  return (
    <>
      {isWanted && (
        <ListRow
          chevron
          icon={Power}
          tone="danger"
          title={
            <span className={isKilled ? "text-muted" : "text-danger"}>
              {t(isKilled ? texts.stopped : texts.stop)}
            </span>
          }
          description={t(isKilled ? texts.stoppedNote : texts.stopNote)}
          onClick={() => setDialog(isKilled ? "guide" : "confirm")}
        />
      )}
      {!isWanted && rows.length > 0 && (
        <ListRow disabled chevron icon={Power} tone="danger" title="My AI" description="—" />
      )}
      <KillMyAIDialog open={dialog === "confirm"} onClose={close} />
      <ReEnableGuide open={dialog === "guide"} onClose={close} />
    </>
  );
}
