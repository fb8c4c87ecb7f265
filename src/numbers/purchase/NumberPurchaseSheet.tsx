import { useState } from "react";
import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { langCodeOf } from "@/core/language/text";
import { useNavigate } from "@/ui/frame/useNavigate";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { reloadNumbers } from "../listings/api";
import {
  type NumberOrder,
  numberPurchase,
  type PayMethod,
  type PurchaseListing,
  type PurchaseMode,
} from "./api";
import { badgeOf, ConfirmStep, DetailsStep, PayingStep, SuccessStep, TopUpStep } from "./PurchaseSteps";
import { texts } from "./texts";
import { type PurchaseOptions, usePurchase } from "./usePurchase";

interface Endings {
  onClose: () => void;
  /** Called when the buyer leaves the success screen, before `onClose`, or learns after a reload that they have bought it. */
  onSuccess?: (bought: Pick<NumberOrder, "zumi_number" | "listingId">) => void;
}

interface NumberPurchaseSheetProps extends Endings {
  /** In a chat, where each card speaks for its own number. */
  onlyNumber?: string;
  /** The sheet is open while there is one. */
  listing: PurchaseListing | null;
  isCn: boolean;
  mode?: PurchaseMode;
}

/** The one way to buy a number. The payment method stays as chosen from one opening to the next. */
export function NumberPurchaseSheet({
  listing,
  isCn,
  mode = "buy",
  onlyNumber,
  ...endings
}: NumberPurchaseSheetProps) {
  const [method, setMethod] = useState<PayMethod>("USD");
  // It belongs to the page: a number that was bought is not offered there again.
  useDeed(numberPurchase(), {
    concerns: ({ zumi_number }) => !onlyNumber || zumi_number === onlyNumber,
    onDone(_, order) {
      toast.success(texts.isYours(formatZumiNumber(order.zumi_number))[langCodeOf(isCn)]);
      void reloadNumbers();
      endings.onSuccess?.(order);
    },
  });
  if (!listing) return null;
  return (
    <OpenSheet
      key={listing.zumi_number}
      listing={listing}
      mode={mode}
      chosenMethod={method}
      chooseMethod={setMethod}
      language={langCodeOf(isCn)}
      {...endings}
    />
  );
}

function OpenSheet({ onClose, onSuccess, ...options }: PurchaseOptions & Endings) {
  const navigate = useNavigate();
  const purchase = usePurchase(options);
  const { t, step, paying } = purchase;

  function close() {
    // Also without a purchase: the sheet may have found the number sold or re-priced.
    void reloadNumbers();
    const { id: listingId, zumi_number } = options.listing;
    if (step.name === "success") onSuccess?.({ zumi_number, listingId });
    onClose();
  }

  if (step.name === "kyc") {
    return (
      <ConfirmDialog
        open
        title={t(texts.kycTitle)}
        description={t(texts.kycWhy(badgeOf(options.listing)))}
        cancelLabel={t(texts.cancel)}
        confirmLabel={t(texts.startKyc)}
        onOpenChange={() => purchase.goTo({ name: "details" })}
        onConfirm={() => navigate("/home/me/kyc")}
      />
    );
  }

  const titles = {
    details: texts.title,
    confirm: texts.confirmTitle,
    topup: texts.topUpTitle,
    success: options.mode === "transfer" ? texts.transferred : texts.bought,
  };
  return (
    <BottomSheet
      open
      title={t(titles[step.name])}
      dismissible={!paying}
      onOpenChange={close}
      className={
        step.name === "success" ? "max-md:h-dvh max-md:max-h-none max-md:rounded-none! max-md:pt-safe" : ""
      }
    >
      {step.name === "details" && <DetailsStep {...purchase} />}
      {step.name === "confirm" &&
        (paying ? (
          <PayingStep {...purchase} />
        ) : (
          <ConfirmStep {...purchase} error={step.error} remedy={step.remedy} />
        ))}
      {step.name === "topup" && <TopUpStep {...purchase} quantity={step.quantity} error={step.error} />}
      {step.name === "success" && <SuccessStep {...purchase} onDone={close} />}
    </BottomSheet>
  );
}
