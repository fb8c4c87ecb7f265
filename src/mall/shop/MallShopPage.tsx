import { skipToken, useQuery } from "@tanstack/react-query";
import { PackageOpen } from "lucide-react";
import { useState } from "react";
import { useParams } from "react-router";
import { unwrap } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { EmptyState } from "@/ui/EmptyState";
import { Page } from "@/ui/Page";
import { SegmentedControl } from "@/ui/SegmentedControl";
import { listShopProducts, type ProductFilter, passesFilter } from "../catalog/api";
import { MissingPage } from "../catalog/MissingPage";
import { ProductGrid } from "../catalog/ProductGrid";
import { filterLabels } from "../catalog/texts";
import { mallKey } from "../queries";
import { fetchShopByNumber } from "./api";
import { ShopFront } from "./ShopFront";
import { texts } from "./texts";

const FILTERS: ProductFilter[] = ["all", "digital", "physical", "my_ai_native"];

export default function MallShopPage() {
  const t = useText("zhOnly");
  const { zumi_number = "" } = useParams();
  const [filter, setFilter] = useState<ProductFilter>("all");
  const { data: shop, isPending } = useQuery({
    queryKey: mallKey("shopByNumber", zumi_number),
    queryFn: () => unwrap(fetchShopByNumber(zumi_number)),
  });
  const { data: products = [], isLoading } = useQuery({
    queryKey: mallKey("shopProducts", shop?.id),
    queryFn: shop ? () => unwrap(listShopProducts(shop.id)) : skipToken,
  });
  if (!shop || isLoading) return <MissingPage loading={isPending || isLoading} notFound={texts.notFound} />;

  const shown = products.filter((product) => passesFilter(product, filter));
  return (
    <Page back={false} bleed width="wide" bodyClassName="@container">
      <ShopFront shop={shop} itemCount={products.length} />
      <div className="flex flex-1 flex-col gap-4 px-4 pt-5 pb-8">
        <SegmentedControl
          label={t(texts.category)}
          value={filter}
          onValueChange={setFilter}
          options={FILTERS.map((value) => ({
            value,
            label: value === "my_ai_native" ? "🏆" : t(filterLabels[value]),
          }))}
        />
        {shown.length > 0 ? (
          <ProductGrid products={shown} />
        ) : (
          <EmptyState icon={PackageOpen} title={t(texts.emptyCategory)} />
        )}
      </div>
    </Page>
  );
}
