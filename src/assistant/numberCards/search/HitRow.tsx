import { useState } from "react";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { NumberText } from "@/numbers/listings/NumberParts";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import type { Hit } from "./hits";
import { isOpen, MARKET_SEARCH_SOURCES } from "./sources";

function detailLine(hit: Hit) {
  const { tier_level, score, price, base_price, source } = hit;
  const priced = price && `${source === "first_hand" ? "一手价 " : ""}${formatUsd(price)}`;
  const parts = [
    tier_level && `L${tier_level}`,
    score && `评分 ${score}`,
    priced || (isOpen(hit) && "价格待定"),
  ];
  return parts.filter(Boolean).join(" · ") + (price && base_price ? `（base ${formatUsd(base_price)}）` : "");
}

export function HitRow({ hit }: { hit: Hit }) {
  const source = MARKET_SEARCH_SOURCES[hit.source];
  const [recorded, setRecorded] = useState(false);
  return (
    <li className="flex flex-col gap-1.5 rounded-control bg-fill p-3 text-muted text-xs">
      <p className="flex flex-wrap items-center justify-between gap-1.5 text-body text-fg">
        <NumberText number={hit.zumi_number} />
        <Badge className={source.hue}>{source.badge}</Badge>
      </p>
      {hit.source === "first_hand" && <p className="text-warning">⚠️ 终身限领 1 个 · 6 个月不用回收</p>}
      {hit.note && <p>{hit.note}</p>}
      <div className="flex items-center justify-between gap-2">
        <p className="tabular-nums">{detailLine(hit)}</p>
        {"path" in source ? (
          <ButtonLink size="sm" className="shrink-0" to={source.path(hit)}>
            {source.action}
          </ButtonLink>
        ) : (
          <Button
            size="sm"
            variant="outline"
            className="shrink-0"
            disabled={recorded}
            onClick={() => setRecorded(true)}
          >
            {recorded ? "已记录" : source.action}
          </Button>
        )}
      </div>
      {"hint" in source && (
        <p>💡 {recorded ? source.recorded(formatZumiNumber(hit.zumi_number)) : source.hint(hit)}</p>
      )}
    </li>
  );
}
