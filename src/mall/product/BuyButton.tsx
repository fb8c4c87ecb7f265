import { ShoppingBag } from "lucide-react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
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
  const { mutate, isPending, isSuccess } = useDeed(mallPurchase(product), {
    refusals,
    onDone: () => toast.success(t(texts.bought)),
    onRefused({ reason, remedy }) {
      toast.error(t(texts.failed(reason)), { action: remedy });
      // The page may be showing an old price.
      void reloadMall();
    },
  });

  // The orders page may take a moment to load, and a press in that moment would buy again.
  const buying = isPending || isSuccess;

  function buy() {
    if (!userId) return askToSignIn(t(mallTexts.pleaseLogIn));
    // This callback is dropped when the buyer has left the page meanwhile.
    mutate({ buyerId: userId, countryCode }, { onSuccess: () => navigate("/home/mall/orders") });
  }

  const onSale = product.status === "active";
  const label = onSale ? texts.buy(product.price_quon) : texts.notOnSale;
  return (
    <Button
      size="lg"
      icon={ShoppingBag}
      loading={buying}
      disabled={buying || !onSale}
      onClick={buy}
      className="@xl:min-w-72 @xl:self-end"
    >
      {t(buying ? texts.processing : label)}
    </Button>
  );
}
