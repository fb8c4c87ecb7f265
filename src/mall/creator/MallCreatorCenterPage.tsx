/*
 * Puts together the creator's page: one query reads the shop, its works, products and totals, and
 * four tabs each show a part of it. A single `listing` state drives the dialog, whether it lists a
 * work or edits a product. Uploads and the work grid set it through `list`, the product list
 * through its `onEdit`, and closing the dialog clears it. Where data is lacking, the tabs share
 * `unavailable` to show loading or failure.
 */
import { useQuery } from "@tanstack/react-query";
import { Store } from "lucide-react";
import { useState } from "react";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { EmptyState } from "@/ui/frame/EmptyState";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import type { MallListingSource } from "../listing/api";
import { ListOnMallDialog } from "../listing/ListOnMallDialog";
import { shopPath } from "../shop/shop";
import { mallTexts } from "../texts";
import { creatorShopQuery } from "./api";
import { ListedProducts } from "./ListedProducts";
import { Sales } from "./Sales";
import { ShopSettingsForm } from "./ShopSettingsForm";
import { texts } from "./texts";
import { UploadCard } from "./UploadCard";
import { WorkGrid } from "./WorkGrid";

/** A work to list, or a product to edit. */
type Listing = { source?: MallListingSource; productId?: string };

/**
 * The upload card is drawn outside the `unavailable` check, so a file can be uploaded even while
 * the shop is loading or couldn't be read.
 */
export default function MallCreatorCenterPage() {
  const t = useText();
  const { accountId } = useAuthReady();
  const { profile } = useAuth();
  // The number is part of the query key, so if the profile arrives after the account, the key
  // changes and the shop is read under the new one. Without an account the query is skipped: it is
  // then neither loading nor failed, and `data` stays undefined.
  const { data, isLoading, error, refetch } = useQuery(creatorShopQuery(accountId, profile?.zumi_number));
  // Null means the dialog is closed. While it is set, `UploadCard` gets no `onUploaded`, so an
  // upload that finishes then can't replace what the dialog is showing.
  const [listing, setListing] = useState<Listing | null>(null);
  // Replaces the whole state and doesn't merge, so no product id from an earlier edit stays beside
  // the new source.
  const list = (source: MallListingSource) => setListing({ source });
  // Undefined before the shop is read, and possibly null after it, since a shop can lack a path.
  // Either way the header shows no link.
  const publicPath = data && shopPath(data.shop);

  /** What every tab shows in place of its content while the shop is being read, or cannot be. */
  function unavailable() {
    // True only for a first read with nothing to show yet. The refetch on opening the sales tab
    // leaves the present content in place.
    if (isLoading) return <LoadingState />;
    // Null lets the tab draw its own content through `??`. That includes a failed refetch with
    // earlier data still at hand, which stays visible, and a signed-out user, for whom the lists
    // fall back to empty arrays and the shop tab asks for a login.
    if (!error || data) return null;
    // Reached only with an error and no data at all, so a retry starts from an empty page.
    return <ErrorState title={t(texts.shopFailed)} description={explainFailure(error)} onRetry={refetch} />;
  }

  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/mall"
      width="wide"
      bodyClassName="@container pt-1"
      actions={
        publicPath && (
          <ButtonLink to={publicPath} variant="soft" size="sm">
            {t(texts.publicShop)} →
          </ButtonLink>
        )
      }
    >
      {/* The sales are read as their tab opens, and their totals with them. */}
      <Tabs defaultValue="assets" onValueChange={(tab) => tab === "sales" && refetch()}>
        <TabsList className="*:px-2 @xl:*:px-4">
          <TabsTrigger value="assets">📚 {t(texts.assets)}</TabsTrigger>
          <TabsTrigger value="listed">🛍️ {t(texts.listed)}</TabsTrigger>
          <TabsTrigger value="sales">💰 {t(texts.sales)}</TabsTrigger>
          <TabsTrigger value="shop">⚙️ {t(texts.shop)}</TabsTrigger>
        </TabsList>
        {/* These two stay mounted, so that a look at another tab loses neither an upload nor what was typed. */}
        <TabsContent value="assets" forceMount className="data-[state=inactive]:hidden">
          <UploadCard onUploaded={listing ? undefined : list} />
          {unavailable() ?? (
            <WorkGrid works={data?.works ?? []} products={data?.products ?? []} onList={list} />
          )}
        </TabsContent>
        <TabsContent value="shop" forceMount className="data-[state=inactive]:hidden">
          {data ? (
            <ShopSettingsForm shop={data.shop} />
          ) : (
            (unavailable() ?? <EmptyState icon={Store} title={t(mallTexts.pleaseLogIn)} />)
          )}
        </TabsContent>
        <TabsContent value="listed">
          {unavailable() ?? (
            <ListedProducts
              products={data?.products ?? []}
              onEdit={({ id }) => setListing({ productId: id })}
            />
          )}
        </TabsContent>
        <TabsContent value="sales">{unavailable() ?? <Sales {...data} />}</TabsContent>
      </Tabs>
      <ListOnMallDialog
        open={listing !== null}
        onOpenChange={() => setListing(null)}
        existingProduct={data?.products.find(({ id }) => id === listing?.productId)}
        source={listing?.source}
      />
    </Page>
  );
}
