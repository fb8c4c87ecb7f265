/*
 * Draws one search result: the number with its source badge, any warning or note, a line of facts
 * and one way to go on. What differs between sources is looked up in MARKET_SEARCH_SOURCES, so a
 * row mostly needs no cases of its own. A source with a path gets a link, and one with a request
 * gets a button that puts a sentence to the assistant.
 */
import { formatUsd } from "@/core/format/usd";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { NumberText } from "@/numbers/listings/NumberParts";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { texts as cardTexts, firstHandTexts, textRule, searchTexts as texts } from "../texts";
import type { Hit } from "./hits";
import { isOpen, MARKET_SEARCH_SOURCES } from "./sources";

/**
 * Joins the known facts and drops the empty ones. A resale with tier 3, score 80 and price 50
 * reads "L3 · score 80 · $50" in English.
 */
function detailLine(hit: Hit, t: (text: Text) => string) {
  const { tier_level, score, price, base_price, source } = hit;
  // A price of null or 0 leaves this falsy, so an open hit falls through to the "price to be set"
  // text, while one that is not open shows nothing.
  const priced = price && `${source === "first_hand" ? t(texts.firstHandPrice) : ""}${formatUsd(price)}`;
  const parts = [
    tier_level && `L${tier_level}`,
    score && t(cardTexts.score(score)),
    priced || (isOpen(hit) && t(cardTexts.pricePending)),
  ];
  // The base price is appended after the join, so that it follows the price without a separator.
  // It needs a price to stand beside.
  return parts.filter(Boolean).join(" · ") + (price && base_price ? ` (base ${formatUsd(base_price)})` : "");
}

export function HitRow({ hit, onAsk }: { hit: Hit; onAsk: (text: string) => unknown }) {
  const t = useText(textRule);
  // A hint marks a source that cannot be bought at once. It therefore also turns the link into an
  // outlined one, so that it stands out less than a direct purchase.
  const { badge, hue, hint, path, request, action } = MARKET_SEARCH_SOURCES[hit.source];
  return (
    <li className="flex flex-col gap-1.5 rounded-control bg-fill p-3 text-muted text-xs">
      <p className="flex flex-wrap items-center justify-between gap-1.5 text-body text-fg">
        <NumberText number={hit.zumi_number} />
        <Badge className={hue}>{t(badge)}</Badge>
      </p>
      {hit.source === "first_hand" && <p className="text-warning">{t(firstHandTexts.oneForLife)}</p>}
      {hit.note && <p>{t(hit.note)}</p>}
      <div className="flex items-center justify-between gap-2">
        <p className="tabular-nums">{detailLine(hit, t)}</p>
        {action && path && (
          <ButtonLink size="sm" variant={hint && "outline"} className="shrink-0" to={path(hit)}>
            {t(action)}
          </ButtonLink>
        )}
        {action && request && (
          <Button
            size="sm"
            variant="outline"
            className="shrink-0"
            onClick={() => onAsk(t(request(hit.zumi_number)))}
          >
            {t(action)}
          </Button>
        )}
      </div>
      {hint && <p>💡 {t(hint(hit))}</p>}
    </li>
  );
}
