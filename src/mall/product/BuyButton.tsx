import { clsx } from "clsx";
import { ShoppingBag } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { useSeen } from "@/ui/actions/useSeen";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { reloadMall } from "../queries";
import { mallTexts } from "../texts";
import { mallPurchase, type Product } from "./api";
import { refusals, texts } from "./texts";

export function BuyButton({ product }: { product: Product }) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const navigate = useNavigate();
  const userId = useAuthReady().accountId;
  const countryCode = useAuth().profile?.country_code || "CN";
  const [asksAgain, setAsksAgain] = useState(false);
  const { mutate, isPending, isSuccess } = useDeed(mallPurchase(), {
    refusals,
    onDone: () =>
      toast.success(t(texts.bought), {
        description: t(product.product_type === "physical" ? texts.delivery : texts.fileReady),
      }),
    onRefused({ code, reason, remedy }) {
      if (code === "already_owned") return setAsksAgain(true);
      toast.error(t(texts.failed(reason)), { action: remedy });
      // The page may be showing an old price or description.
      return reloadMall();
    },
  });

  // The orders page may take a moment to load, and a press in that moment would buy again.
  const buying = isPending || isSuccess;

  function buy(buysAgain?: boolean) {
    if (!userId) return askToSignIn(t(mallTexts.pleaseLogIn));
    mutate(
      { productId: product.id, buyerId: userId, countryCode, buysAgain },
      { means: product, onSuccess: () => navigate("/home/mall/orders") },
    );
  }

  function buyAgain() {
    setAsksAgain(false);
    buy(true);
  }

  // The page is read again as its reader comes back, and may then name another price or thing.
  const isOfferSeen = useSeen([product.price_quon, product.title, product.description].join());
  const onSale = product.status === "active";
  const label = onSale ? texts.buy(product.price_quon) : texts.notOnSale;
  return (
    <>
      <Button
        size="lg"
        icon={ShoppingBag}
        loading={buying}
        disabled={buying || !onSale}
        onClick={() => buy()}
        className={clsx("@xl:min-w-72 @xl:self-end", !isOfferSeen && "pointer-events-none")}
      >
        {t(buying ? texts.processing : label)}
      </Button>
      <ConfirmDialog
        open={asksAgain}
        title={t(texts.owned)}
        description={t(texts.ownedNote)}
        confirmLabel={t(texts.buyAgain(product.price_quon))}
        loading={isPending}
        onOpenChange={setAsksAgain}
        onConfirm={buyAgain}
      />
    </>
  );
}
