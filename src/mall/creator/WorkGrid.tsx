/*
 * Shows the creator's works as a grid that grows by 20, each with its kind, a button to list it
 * and a badge if it is already on sale. Works and products are separate lists, matched here by the
 * id of the asset a product was made from. The button hands the work's `source` to `onList`;
 * nothing is stored here.
 */
import { Sparkles } from "lucide-react";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { GrowingList } from "@/ui/content/GrowingList";
import { Cover } from "../catalog/Cover";
import type { MallListingSource } from "../listing/api";
import type { CreatorShop } from "./api";
import { productTexts, assetTexts as texts } from "./texts";

interface WorkGridProps {
  works: CreatorShop["works"];
  products: CreatorShop["products"];
  /**
   * Gets the whole source and not just an id, as a work may have no asset id.
   */
  onList: (source: MallListingSource) => void;
}

export function WorkGrid({ works, products, onList }: WorkGridProps) {
  const t = useText();
  // The source ids of active products only. If product A from asset "a1" is active and product B
  // from "b2" is paused, this holds just "a1", and the work "b2" has no badge. A product without a
  // source puts an empty entry in the list, which is why the badge first checks that the work has
  // an asset id. The badge doesn't hide the button, so a work on sale can be listed again.
  const onSale = products
    .filter(({ status }) => status === "active")
    .map((product) => product.my_ai_source_id);
  // Depends on the works alone: products without any works still lead to the empty state.
  if (works.length === 0) return <EmptyPast icon={Sparkles} title={t(texts.none)} />;

  return (
    <>
      <HiddenPastNotice />
      <GrowingList items={works} step={20}>
        {(shown) => (
          <ul className="grid grid-cols-2 gap-3 @xl:grid-cols-3">
            {shown.map(({ id, source }) => (
              <li key={id}>
                <Card padding="none">
                  <Cover url={source.cover_url} kind={source.asset_type} placeholder="🎨" />
                  <div className="flex flex-col gap-2 p-3">
                    <p className="truncate font-medium text-sm">
                      {source.default_title || source.asset_type}
                    </p>
                    {source.asset_id && onSale.includes(source.asset_id) && (
                      <Badge variant="success" className="self-start">
                        {t(productTexts.active)}
                      </Badge>
                    )}
                    <div className="flex flex-wrap items-center justify-between gap-1">
                      <Badge variant="secondary">{source.asset_type}</Badge>
                      <Button variant="soft" size="sm" onClick={() => onList(source)}>
                        {t(texts.list)}
                      </Button>
                    </div>
                  </div>
                </Card>
              </li>
            ))}
          </ul>
        )}
      </GrowingList>
    </>
  );
}
