import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { withReason } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { reloadSettings } from "@/core/config/api";
import { type Remedy, useDeed } from "@/core/deeds/useDeed";
import type { Text } from "@/core/language/text";
import { openExternalLink } from "@/platform/openExternalLink";
import { fetchAccount } from "../listings/api";
import { explainTrade } from "../listings/refusals";
import { FIRST_TIER_WITH_KYC } from "../listings/rules";
import {
  numberPurchase,
  openSpecialTopUp,
  type PayMethod,
  type PurchaseListing,
  type PurchaseMode,
  purchaseQuoteQuery,
  type TopUpOrder,
  topUpQuantityOf,
} from "./api";
import { texts, topUpRefusals } from "./texts";

type Step =
  | { name: "details" | "kyc" | "success" }
  | { name: "confirm"; error?: string; remedy?: Remedy }
  | { name: "topup"; quantity: number; error?: string };

export interface PurchaseOptions {
  listing: PurchaseListing;
  mode: PurchaseMode;
  chosenMethod: PayMethod;
  chooseMethod: (method: PayMethod) => void;
  language: keyof Text;
}

export type Purchase = ReturnType<typeof usePurchase>;

/** The steps of buying one number. */
export function usePurchase({ listing, mode, chosenMethod, chooseMethod, language }: PurchaseOptions) {
  const t = (text: Text) => text[language];
  const { user } = useAuth();
  const askToSignIn = useAskToSignIn();
  const [step, goTo] = useState<Step>({ name: "details" });

  const quoting = useQuery({
    ...purchaseQuoteQuery(listing, mode, chosenMethod),
    placeholderData: keepPreviousData,
  });
  const quote = quoting.isError ? undefined : quoting.data;
  const method = quote?.ios_usd_blocked ? "Quon" : chosenMethod;
  const total = quote?.payment_options.find((option) => option.method === method)?.amount;

  const identityCheck = useExclusiveMutation({
    mutationFn: async (userId: string) =>
      (listing.tier_level ?? 1) < FIRST_TIER_WITH_KYC ||
      (await fetchAccount(userId)).kyc_status === "verified",
    // Where the account could not be read, the server's own check decides.
    onSettled: (passed) => goTo(passed === false ? { name: "kyc" } : { name: "confirm" }),
  });

  function payWith(method: PayMethod) {
    chooseMethod(method);
    goTo({ name: "confirm" });
  }

  // USD cannot be topped up.
  const payInQuon = { label: t(texts.payInQuon), onClick: () => payWith("Quon") };
  const payment = useDeed(numberPurchase(), {
    concerns: (order) => order.zumi_number === listing.zumi_number,
    onDone: () => goTo({ name: "success" }),
    onRefused({ code, error, remedy }) {
      const quantity = topUpQuantityOf(error);
      if (quantity > 0) goTo({ name: "topup", quantity });
      else if (code === "KYC_REQUIRED") goTo({ name: "kyc" });
      else {
        const way = code === "insufficient_usd" ? payInQuon : remedy;
        goTo({ name: "confirm", error: explainTrade(error, language), remedy: way });
      }
      if (code === "price_changed") return quoting.refetch();
    },
  });

  const topUp = useExclusiveMutation({
    mutationFn: (order: TopUpOrder) => openSpecialTopUp(listing, order),
    onSuccess({ session_url }) {
      const action = { label: t(texts.payOrder), onClick: () => openExternalLink(session_url) };
      toast.success(t(texts.orderCreated), { action, duration: 60_000 });
      goTo({ name: "confirm" });
    },
    onError(error, { qty_quon }) {
      const reason = explainTrade(error, language, topUpRefusals);
      if (failureCode(error) === "PAID_ALREADY") {
        toast.success(reason);
        return goTo({ name: "confirm" });
      }
      goTo({ name: "topup", quantity: qty_quon, error: withReason(t(texts.topUpFailed), reason) });
      if (failureCode(error) === "PRICE_CHANGED") return reloadSettings();
    },
  });

  function pay() {
    if (total === undefined) return;
    goTo({ name: "confirm" });
    const { id: listingId, zumi_number } = listing;
    payment.mutate({ zumi_number, listingId, mode, payer: method, expected_total: total });
  }

  return {
    t,
    listing,
    step,
    goTo,
    quote,
    quoteError: quoting.isError ? explainTrade(quoting.error, language) : undefined,
    quoteAgain: () => quoting.refetch(),
    /** The listing's price may be older than the quote's. */
    price: quote?.base_price_usd ?? listing.price ?? 0,
    method,
    payWith,
    total,
    start: () => (user ? identityCheck.mutate(user.id) : askToSignIn(t(texts.logIn))),
    starting: identityCheck.isPending,
    pay,
    canPay: total !== undefined && !quoting.isFetching && !payment.isPending,
    paying: payment.isActing,
    topUp,
  };
}
