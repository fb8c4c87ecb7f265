/*
 * Draws one entry of the points ledger as a list row, with the change and the balance after it.
 * The sign of the change alone picks the icon, the tone and the plus sign.
 */
import { clsx } from "clsx";
import { TrendingDown, TrendingUp } from "lucide-react";
import type { Row } from "@/core/backend/client";
import { toDateTimeLocal } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { ListRow } from "@/ui/content/ListRow";
import { formatPoints } from "./formatPoints";
import { pointsChangeTypeLabels, textRule, texts } from "./texts";

export function MovementRow({ movement }: { movement: Row<"points_ledger"> }) {
  const t = useText(textRule);
  // Zero counts as a gain, so it gets the plus sign and the rising icon.
  const isGain = movement.change_amount >= 0;
  // An unlisted change type yields undefined, and the title falls back to the stored type.
  const label = pointsChangeTypeLabels[movement.change_type];

  return (
    <ListRow
      icon={isGain ? TrendingUp : TrendingDown}
      tone={isGain ? "success" : "danger"}
      title={label ? t(label) : movement.change_type}
      description={movement.note || toDateTimeLocal(movement.created_at).replace("T", " ")}
      value={
        <>
          <span className={clsx("block font-semibold text-body", isGain ? "text-success" : "text-danger")}>
            {isGain && "+"}
            {formatPoints(movement.change_amount)}
          </span>
          <span className="text-xs">{t(texts.balance) + formatPoints(movement.balance_after)}</span>
        </>
      }
    />
  );
}
