import { useText } from "@/core/language/useText";
import { Card, CardTitle } from "@/ui/content/Card";
import { sellerAmount, splitOf } from "../shares";
import type { Product } from "./api";
import { texts } from "./texts";

const DOT = "mt-1.5 size-2 shrink-0 rounded-full";

export function RevenueSplit({ product }: { product: Product }) {
  const t = useText();
  const { sellerPercent, ecosystemPercent } = splitOf(product.product_type);
  return (
    <Card className="flex flex-col gap-3">
      <CardTitle>{t(texts.splitTitle)}</CardTitle>
      <div aria-hidden className="flex h-2 gap-1">
        <span className="rounded-full bg-accent" style={{ flexGrow: sellerPercent }} />
        <span className="rounded-full bg-success" style={{ flexGrow: ecosystemPercent }} />
      </div>
      <ul className="flex flex-col gap-1.5 text-sm tabular-nums">
        <li className="flex gap-2 font-medium">
          <span className={`${DOT} bg-accent`} />
          {t(texts.creatorShare(sellerPercent, sellerAmount(product.price_quon, product.product_type)))}
        </li>
        <li className="flex gap-2 text-muted">
          <span className={`${DOT} bg-success`} />
          {t(texts.ecosystemShare(ecosystemPercent))}
        </li>
      </ul>
    </Card>
  );
}
