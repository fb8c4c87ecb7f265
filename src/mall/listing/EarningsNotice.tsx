/*
 * Shows a seller what a price leaves after the platform's share, and what that share pays for. The
 * percentages come from `useShares`, the amounts from `listingFigures`.
 */
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { useShares } from "@/wallet/shares/useShares";
import { listingFigures } from "../shares";
import { texts } from "./texts";

export function EarningsNotice({ price }: { price: number }) {
  const t = useText();
  const shares = useShares("mall_digital");
  // Until the shares are there, `figures` is falsy too and "…" stands in for each number, so the
  // notice keeps its shape.
  const figures = shares && listingFigures(price, shares.seller);
  return (
    <Card role="note" variant="inset" padding="sm" className="text-sm">
      <p className="font-medium">⚠️ {t(texts.platformTakes(shares?.rest ?? "…"))}</p>
      <ul className="mt-1 text-muted">
        <li>💚 {t(texts.charity)}</li>
        <li>🤝 {t(texts.circles)}</li>
      </ul>
      <p className="mt-2 border-t pt-2 font-semibold text-success tabular-nums">
        ✅ {t(texts.creatorReceives(figures?.creator ?? "…", shares?.seller ?? "…"))}
      </p>
      <p className="text-muted text-xs tabular-nums">{t(texts.onIos(figures?.creatorOnIos ?? "…"))}</p>
    </Card>
  );
}
