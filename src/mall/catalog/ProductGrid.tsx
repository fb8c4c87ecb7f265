/*
 * Lays out product summaries as a grid of cards, each card being one link to /home/mall/ plus the
 * product's id. The column count follows the width of the surrounding container and not of the
 * window: two, then three, then four. Badge and hover effect sit inside the link, so a click on
 * them opens the product too.
 */
import { BadgeCheck } from "lucide-react";
import { Link } from "react-router";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import type { ProductSummary } from "./api";
import { Cover } from "./Cover";
import { Price } from "./Price";
import { texts } from "./texts";

/**
 * An empty array draws an empty list with no message. The ids serve as React keys, so a product
 * may appear only once in `products`.
 */
export function ProductGrid({ products }: { products: ProductSummary[] }) {
  const t = useText();
  return (
    <div className="@container">
      <ul className="grid grid-cols-2 gap-3 @xl:grid-cols-3 @xl:gap-4 @4xl:grid-cols-4">
        {products.map((product) => (
          <li key={product.id}>
            <Link
              to={`/home/mall/${product.id}`}
              className="group relative flex h-full flex-col overflow-hidden rounded-card border bg-surface shadow-card transition hover:border-accent/50"
            >
              <Cover
                url={product.cover_url}
                kind={product.digital_subtype}
                className="*:transition-transform *:duration-500 motion-safe:group-hover:*:scale-105"
              />
              <div className="flex flex-1 flex-col justify-between gap-1 p-3">
                <p className="wrap-anywhere line-clamp-2 font-medium text-sm">{product.title}</p>
                <Price quon={product.price_quon} className="text-title" />
              </div>
              {product.origin_type === "my_ai_native" && (
                <Badge
                  icon={BadgeCheck}
                  className="dark absolute top-2 left-2 bg-canvas/75 text-2xs text-fg backdrop-blur"
                >
                  {t(texts.native)}
                </Badge>
              )}
            </Link>
          </li>
        ))}
      </ul>
    </div>
  );
}
