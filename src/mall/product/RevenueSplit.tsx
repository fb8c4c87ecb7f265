import { useText } from "@/core/language/useText";
import { Card, CardTitle } from "@/ui/content/Card";
import { useShares } from "@/wallet/shares/useShares";
import { businessOf, sellerAmount } from "../shares";
import type { Product } from "./api";
import { texts } from "./texts";

const DOT = "mt-1.5 size-2 shrink-0 rounded-full";

export function RevenueSplit({ product }: { product: Product }) {
  const t = useText();
  const shares = useShares(businessOf(product.product_type));
  return (
    <Card className="flex flex-col gap-3">
      <CardTitle>{t(texts.splitTitle)}</CardTitle>
      <div aria-hidden className="flex h-2 gap-1">
        <span className="rounded-full bg-accent" style={{ flexGrow: shares?.seller ?? 1 }} />
        <span className="rounded-full bg-success" style={{ flexGrow: shares?.rest ?? 1 }} />
      </div>
      <ul className="flex flex-col gap-1.5 text-sm tabular-nums">
        <li className="flex gap-2 font-medium">
          <span className={`${DOT} bg-accent`} />
          {shares
            ? t(texts.creatorShare(shares.seller, sellerAmount(product.price_quon, shares.seller)))
            : "…"}
        </li>
        <li className="flex gap-2 text-muted">
          <span className={`${DOT} bg-success`} />
          {shares ? t(texts.ecosystemShare(shares.rest)) : "…"}
        </li>
      </ul>
    </Card>
  );
}
