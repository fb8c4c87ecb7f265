import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { toast } from "sonner";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { SegmentedControl } from "@/ui/actions/SegmentedControl";
import { SearchInput } from "@/ui/forms/SearchInput";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { SECONDARY_PATH } from "../listings/paths";
import { explainTrade } from "../listings/refusals";
import type { PurchaseListing, PurchaseMode } from "../purchase/api";
import { NumberPurchaseSheet } from "../purchase/NumberPurchaseSheet";
import { fetchFirstHandListing, marketQuery } from "./api";
import { BuyTab } from "./BuyTab";
import { SellTab } from "./SellTab";
import { texts } from "./texts";

export default function NumberMarketPage() {
  const t = useText();
  const market = useQuery(marketQuery);
  const [tab, setTab] = useState<"buy" | "sell">("buy");
  const [search, setSearch] = useState("");
  const [picked, setPicked] = useState<{ listing: PurchaseListing; mode: PurchaseMode } | null>(null);

  const [query, setQuery] = useSearchParams();
  const mint = query.get("mint");
  useEffect(() => {
    if (!mint) return;
    setQuery({}, { replace: true });
    fetchFirstHandListing(mint).then(
      (listing) => setPicked({ listing, mode: "first_hand" }),
      (error) => toast.error(explainTrade(error), { id: "mint" }),
    );
  }, [mint, setQuery]);

  const tabs = [
    { value: "buy", label: t(texts.buy) },
    { value: "sell", label: t(texts.sell) },
  ] as const;

  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/apps"
      actions={
        <ButtonLink to={SECONDARY_PATH} variant="soft" size="sm">
          {t(texts.secondary)}
        </ButtonLink>
      }
      toolbar={
        <>
          <SegmentedControl label={t(texts.title)} value={tab} onValueChange={setTab} options={tabs} />
          {tab === "buy" && (
            <SearchInput
              value={search}
              onValueChange={setSearch}
              placeholder={t(texts.search)}
              inputMode="numeric"
            />
          )}
        </>
      }
    >
      <QueryView query={market}>
        {(data) =>
          tab === "buy" ? (
            <BuyTab
              market={data}
              search={normalizeCallNumber(search)}
              // Without a tier the sheet leaves the identity check to the server.
              onPick={(row, mode) => setPicked({ listing: { ...row, tier_level: null }, mode })}
            />
          ) : (
            <SellTab market={data} />
          )
        }
      </QueryView>
      <NumberPurchaseSheet
        listing={picked?.listing ?? null}
        mode={picked?.mode}
        isCn={readsChinese()}
        onClose={() => setPicked(null)}
      />
    </Page>
  );
}
