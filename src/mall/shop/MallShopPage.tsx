import { useQuery } from "@tanstack/react-query";
import { PackageOpen } from "lucide-react";
import { useState } from "react";
import { useParams } from "react-router";
import { useText } from "@/core/language/useText";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { GrowingList } from "@/ui/content/GrowingList";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { type ProductFilter, type ProductSummary, passesFilter } from "../catalog/api";
import { MallItemView } from "../catalog/MallItemView";
import { ProductGrid } from "../catalog/ProductGrid";
import { filterLabels } from "../catalog/texts";
import { storefrontQuery } from "./api";
import { ShopFront } from "./ShopFront";
import type { Shop } from "./shop";
import { texts } from "./texts";

const FILTERS: ProductFilter[] = ["all", "digital", "physical", "my_ai_native"];

export default function MallShopPage() {
  const { zumi_number = "" } = useParams();
  const query = useQuery(storefrontQuery(zumi_number));
  return (
    <MallItemView query={query} notFound={texts.notFound}>
      {(storefront) => <Storefront {...storefront} />}
    </MallItemView>
  );
}

function Storefront({ shop, products }: { shop: Shop; products: ProductSummary[] }) {
  const t = useText();
  const [filter, setFilter] = useState<ProductFilter>("all");
  const shown = products.filter((product) => passesFilter(product, filter));
  return (
    <Page topLevel bleed width="wide" bodyClassName="@container">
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
          <GrowingList key={filter} items={shown} step={60}>
            {(drawn) => <ProductGrid products={drawn} />}
          </GrowingList>
        ) : (
          <EmptyState icon={PackageOpen} title={t(texts.emptyCategory)} />
        )}
      </div>
    </Page>
  );
}
