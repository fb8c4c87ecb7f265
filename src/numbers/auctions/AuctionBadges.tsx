import { Scale } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { HUES, tierLabel } from "../listings/grades";
import type { AuctionSummary } from "./api";
import { textRule, texts } from "./texts";

const TIER_BADGE_COLORS: Partial<Record<number, string>> = {
  5: HUES.green,
  6: HUES.amber,
  7: HUES.orange,
  8: HUES.red,
  9: HUES.fuchsia,
};

export function AuctionBadges({ auction: { tier, tier_level, initiated_by } }: { auction: AuctionSummary }) {
  const t = useText(textRule);
  const isJudicial = initiated_by === "judicial";
  return (
    <span className="flex flex-wrap gap-1.5">
      <Badge variant="outline" className={TIER_BADGE_COLORS[tier_level]}>
        {tierLabel(tier_level)} {t({ en: tier.name_en, zh: tier.name_cn })}
      </Badge>
      <Badge variant="secondary" icon={isJudicial ? Scale : undefined}>
        {t(isJudicial ? texts.judicial : texts.platform)}
      </Badge>
    </span>
  );
}
