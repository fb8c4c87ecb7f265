import { useQuery } from "@tanstack/react-query";
import { Palette, ShoppingBag } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Card } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { texts as orderTexts } from "../orders/texts";
import { latestProductsQuery, type ProductFilter } from "./api";
import { ProductGrid } from "./ProductGrid";
import { filterLabels, texts } from "./texts";

const FILTERS: ProductFilter[] = ["all", "physical", "digital", "my_ai_native"];

export default function MallPage() {
  const t = useText();
  const [filter, setFilter] = useState<ProductFilter>("all");
  const latest = useQuery(latestProductsQuery(filter));

  return (
    <Page
      title="Zumi Mall"
      subtitle={t(texts.tagline)}
      backFallback="/home/apps"
      width="wide"
      bodyClassName="gap-4 pt-4"
      actions={
        <ButtonLink to="/home/mall/creator-center" variant="soft" size="sm" icon={Palette}>
          {t(texts.creator)}
        </ButtonLink>
      }
    >
      <div className="flex flex-wrap justify-between gap-x-3">
        <ButtonLink to="/home/mall/about" variant="link" size="sm">
          {t(texts.aboutSplit)}
        </ButtonLink>
        <ButtonLink to="/home/mall/orders" variant="link" size="sm">
          {t(orderTexts.title)}
        </ButtonLink>
      </div>
      <ChipRow>
        {FILTERS.map((value) => (
          <Chip key={value} selected={value === filter} onClick={() => setFilter(value)}>
            {t(filterLabels[value])}
          </Chip>
        ))}
      </ChipRow>
      <QueryView
        query={latest}
        empty={
          <Card>
            <EmptyState icon={ShoppingBag} title={t(texts.launchingSoon)} />
          </Card>
        }
      >
        {(products) => <ProductGrid products={products} />}
      </QueryView>
    </Page>
  );
}
