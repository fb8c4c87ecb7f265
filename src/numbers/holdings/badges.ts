import { Hourglass, Lock, type LucideIcon, Snowflake, Tag } from "lucide-react";
import type { Text } from "@/core/language/text";
import { HUES } from "../listings/grades";
import type { HoldingFee } from "./holdingFee";
import { texts } from "./texts";

interface BadgeLook {
  label: Text;
  hue: string;
  icon?: LucideIcon;
}

const OWNED: BadgeLook = { label: { en: "Owned", zh: "持有中" }, hue: HUES.green };

const HOLDING_STATUS_BADGES: Partial<Record<string, BadgeLook>> = {
  OWNED,
  LISTED: { label: { en: "Listed", zh: "挂售中" }, hue: HUES.amber, icon: Tag },
  COLLATERAL: { label: { en: "Collateral", zh: "抵押中" }, hue: HUES.violet, icon: Lock },
  FROZEN: { label: { en: "Frozen", zh: "已冻结" }, hue: HUES.blue, icon: Snowflake },
  QUARANTINED: { label: { en: "Quarantine", zh: "隔离期" }, hue: HUES.orange, icon: Hourglass },
  PROCESSING: { label: { en: "Processing", zh: "交易中" }, hue: HUES.muted },
  SOLD: { label: { en: "Sold", zh: "已售出" }, hue: HUES.muted },
};

/** What the states of the listing review mean to a holder. */
const REVIEW_STATES: Partial<Record<string, string>> = {
  pending: "PROCESSING",
  active: "LISTED",
  rejected: "OWNED",
};

export const holdingStatus = (status: string) => REVIEW_STATES[status] ?? status;

export const statusBadge = (status: string) => HOLDING_STATUS_BADGES[status] ?? OWNED;

export function feeBadge(fee: HoldingFee): BadgeLook | null {
  switch (fee.kind) {
    case "benefit":
      return { label: texts.feeOfBenefit, hue: HUES.green };
    case "free_band":
      return { label: texts.feeFree, hue: HUES.green };
    case "paid":
      return { label: texts.feePaid(fee.until), hue: HUES.green };
    case "due_soon":
      return { label: texts.feeDue(fee.days), hue: HUES.amber };
    case "overdue":
      return { label: texts.feeOverdue(fee.days), hue: HUES.red };
    case "frozen":
      return { label: texts.feeFrozen, hue: HUES.red };
    case "unknown":
      return null;
  }
}
