import { useQuery } from "@tanstack/react-query";
import { BadgeCheck, ShieldCheck } from "lucide-react";
import { useParams } from "react-router";
import { toast } from "sonner";
import { ownMedia } from "@/core/backend/ownMedia";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { useHideBottomNav } from "@/core/shell/bottomNav";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card, CardDescription, CardHeader, CardTitle } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import type { Read } from "@/ui/frame/QueryView";
import type { ProductSummary } from "../catalog/api";
import { MallItemView } from "../catalog/MallItemView";
import { Price } from "../catalog/Price";
import { MerchantCard, MerchantCardSpace } from "../shop/MerchantCard";
import { findListedProduct, mallPurchase, type Product, productQuery } from "./api";
import { BoughtWork, OpenWorkButton, WholeCover } from "./BoughtWork";
import { BuyButton } from "./BuyButton";
import { RevenueSplit } from "./RevenueSplit";
import { texts } from "./texts";

export default function MallProductPage() {
  const t = useText();
  const { id = "" } = useParams();
  const query = useQuery(productQuery(id));
  useHideBottomNav();
  // The work may have been taken off sale before its buyer is back.
  useDeed(mallPurchase(), { onDone: () => toast.success(t(texts.bought)) });
  const shown: Read<Product | ProductSummary | null> = query.isPending
    ? { ...query, data: findListedProduct(id) }
    : query;

  return (
    <MallItemView query={shown} notFound={texts.notFound}>
      {(product) => <ProductDetails product={product} whole={isWhole(product) ? product : null} />}
    </MallItemView>
  );
}

const isWhole = (product: Product | ProductSummary): product is Product => "shop" in product;

/** What a list has shown of a product stands there at once. The rest, the button first of all, waits for the product. */
function ProductDetails({ product, whole }: { product: ProductSummary; whole: Product | null }) {
  const t = useText();
  const work = ownMedia(whole?.work?.file_url);
  return (
    <Page
      title={product.title}
      backFallback="/home/mall"
      width="wide"
      className="@container"
      bodyClassName="gap-4 pt-4"
      footer={work ? <OpenWorkButton url={work} /> : whole && <BuyButton key={whole.id} product={whole} />}
    >
      <div className="grid grid-cols-1 items-start gap-4 @xl:grid-cols-2 @xl:gap-6">
        {whole && work ? <BoughtWork product={whole} url={work} /> : <WholeCover product={product} />}
        <div className="flex flex-col gap-4">
          <div className="flex flex-col gap-2">
            <h2 className="wrap-anywhere text-headline">{product.title}</h2>
            <div className="flex flex-wrap gap-1.5">
              {product.origin_type === "my_ai_native" && (
                <Badge variant="accent" icon={BadgeCheck}>
                  {t(texts.certified)}
                </Badge>
              )}
              <Badge variant="secondary">
                {t(product.product_type === "physical" ? texts.physical : texts.digital)}
              </Badge>
            </div>
            <Price quon={product.price_quon} className="text-display" />
            <p className="text-sm">
              {t(product.product_type === "physical" ? texts.delivery : texts.fileOnly)}
            </p>
          </div>
          {whole ? <MerchantCard merchantId={whole.merchant_id} /> : <MerchantCardSpace />}
          {whole?.description && (
            <p className="wrap-anywhere whitespace-pre-line text-muted">{whole.description}</p>
          )}
        </div>
      </div>
      {whole && <Terms product={whole} />}
    </Page>
  );
}

function Terms({ product }: { product: Product }) {
  const t = useText();
  return (
    <>
      <RevenueSplit product={product} />
      {product.bonus_points > 0 && (
        <Card variant="accent">
          <CardHeader>
            <CardTitle>{t(texts.bonus(product.bonus_points))}</CardTitle>
            <CardDescription>{product.bonus_points_disclaimer || t(texts.bonusDisclaimer)}</CardDescription>
          </CardHeader>
        </Card>
      )}
      <ButtonLink to="/home/mall/about" variant="link" size="sm" icon={ShieldCheck} className="self-center">
        {t(texts.compliance)}
      </ButtonLink>
    </>
  );
}
