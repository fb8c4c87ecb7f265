/*
 * Shows one resale listing, chosen by the id in the URL, and lets the viewer buy it or, when they
 * hold the number, take it off sale. The query's row feeds both the footer button and
 * ResaleDetails, and buyerAmounts gives both the same total. Pressing buy puts the row into state,
 * which hands it to the purchase sheet, and closing the sheet clears it again. A finished purchase
 * of this same listing leads on to the viewer's own numbers.
 */
import { useQuery } from "@tanstack/react-query";
import { SearchX } from "lucide-react";
import { useState } from "react";
import { useParams } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { formatUsd, roundToCents } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { useNavigate } from "@/ui/frame/useNavigate";
import type { NumberRow } from "../listings/api";
import { NumberHeadline, TierBadge, TotalLine } from "../listings/NumberParts";
import { MY_NUMBERS_PATH, SECONDARY_PATH } from "../listings/paths";
import { FIRST_TIER_WITH_KYC, TRANSFER_CAP } from "../listings/rules";
import { NumberPurchaseSheet } from "../purchase/NumberPurchaseSheet";
import { UnlistButton } from "../selling/UnlistButton";
import { type Resale, resaleQuery } from "./api";
import { texts } from "./texts";

/** Only for this page's figures: the sheet shows the server's quote, and that is what is charged. */
const PLATFORM_FEE_RATE = 0.05;

/**
 * A row without a price counts as 0, so the amounts stay numbers. The fee is rounded before it is
 * added: a price of 19.99 gives 0.9995, rounded to 1.00, and a total of 20.99.
 */
function buyerAmounts(row: NumberRow) {
  const price = row.price ?? 0;
  const fee = roundToCents(price * PLATFORM_FEE_RATE);
  return { price, fee, total: price + fee };
}

/**
 * A level set on the row wins; otherwise the tier decides. Tier 7 and up gives L3, 4 to 6 gives
 * L2, and lower ones L1, so a tier 5 row without a level of its own needs L2. A missing tier
 * counts as 1.
 */
function requiredKycLevel({ required_kyc_level, tier_level }: NumberRow) {
  const tier = tier_level ?? 1;
  if (required_kyc_level) return required_kyc_level;
  if (tier >= 7) return "L3";
  return tier >= 4 ? "L2" : "L1";
}

export default function SecondaryListingPage() {
  const t = useText();
  const navigate = useNavigate();
  // Undefined for a visitor who is not signed in. That matches no stored holder, so such a visitor
  // gets the buy button rather than the one for unlisting.
  const userId = useAuth().user?.id;
  const { listingId = "" } = useParams();
  const resale = useQuery(resaleQuery(listingId));
  // Keeps the row as it was when buy was pressed, so a later refetch of the listing does not
  // change what the open sheet was given. Null means that nothing is being bought.
  const [buying, setBuying] = useState<NumberRow | null>(null);
  // Undefined while the query loads and also when it yields null; the footer has no button in
  // either case.
  const row = resale.data?.row;

  // Shown when fetchResale yields null: the id is no GUID, or no resale with that id is on sale.
  const gone = (
    <EmptyState
      icon={SearchX}
      title={t(texts.gone)}
      action={<ButtonLink to={SECONDARY_PATH}>{t(texts.backToMarket)}</ButtonLink>}
    />
  );
  return (
    <Page
      title={t(texts.detailTitle)}
      width="narrow"
      backFallback={SECONDARY_PATH}
      footer={
        row &&
        (row.holder_user_id === userId ? (
          <UnlistButton row={row} askFirst size="lg" />
        ) : (
          <Button size="lg" onClick={() => setBuying(row)}>
            {t(texts.buyNow(formatUsd(buyerAmounts(row).total)))}
          </Button>
        ))
      }
    >
      <QueryView query={resale} empty={gone}>
        {(data) => <ResaleDetails {...data} />}
      </QueryView>
      <NumberPurchaseSheet
        // Without a grade the sheet shows the tier, as this page does.
        listing={buying && { ...buying, premium_level: null }}
        mode="transfer"
        isCn={readsChinese()}
        onClose={() => setBuying(null)}
        onSuccess={(bought) => bought.listingId === listingId && navigate(MY_NUMBERS_PATH)}
      />
    </Page>
  );
}

/**
 * Takes the query's data as props. The score line is left out when the valuation cache held no
 * numeric score. The transfer count gets the warning colour from one below the cap, so a cap of 3,
 * say, would colour it from 2 on. The KYC line appears only from the first tier that has one, with
 * a missing tier counted as 1.
 */
function ResaleDetails({ row, score, sellerNumber, transfers }: Resale) {
  const t = useText();
  const { price, fee, total } = buyerAmounts(row);
  return (
    <>
      <Card variant="accent" className="flex flex-col items-center gap-2 py-6">
        <TierBadge tier={row.tier_level} />
        <NumberHeadline number={row.zumi_number} />
        {score !== undefined && <p className="text-muted text-sm">{t(texts.score(Math.round(score)))}</p>}
      </Card>
      <Card>
        <DetailList>
          <Detail label={t(texts.price)}>{formatUsd(price)}</Detail>
          <Detail label={t(texts.fee)}>+{formatUsd(fee)}</Detail>
          <TotalLine label={t(texts.total)}>{formatUsd(total)}</TotalLine>
        </DetailList>
      </Card>
      <Card>
        <DetailList>
          <Detail label={t(texts.seller)}>
            {sellerNumber ? formatZumiNumber(sellerNumber) : t(texts.seller)}
          </Detail>
          <Detail label={t(texts.transfers)}>
            <span className={transfers >= TRANSFER_CAP - 1 ? "text-warning" : undefined}>
              {transfers} / {TRANSFER_CAP}
            </span>
          </Detail>
          {(row.tier_level ?? 1) >= FIRST_TIER_WITH_KYC && (
            <Detail label={t(texts.kycRequired)}>{requiredKycLevel(row)}</Detail>
          )}
        </DetailList>
      </Card>
    </>
  );
}
