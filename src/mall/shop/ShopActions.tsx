import { clsx } from "clsx";
import { Heart, MessageCircle, Settings } from "lucide-react";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useText } from "@/core/language/useText";
import { useDirectChat } from "@/core/personCard/useDirectChat";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { mallTexts } from "../texts";
import { isCreatorShop, type Shop } from "./shop";
import { texts } from "./texts";
import { useShopFollow } from "./useShopFollow";

export function ShopActions({ shop }: { shop: Shop }) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const userId = useAuthReady().accountId;
  const { following, busy, toggle } = useShopFollow(shop.id);
  const { opening, openChat } = useDirectChat(shop.user_id);

  function contactOwner() {
    if (userId) openChat();
    else askToSignIn(t(mallTexts.pleaseLogIn));
  }

  // The creator centre manages no business shop.
  if (shop.user_id === userId && isCreatorShop(shop)) {
    return (
      <ButtonLink to="/home/mall/creator-center" variant="secondary" icon={Settings}>
        {t(texts.manage)}
      </ButtonLink>
    );
  }
  return (
    <div className="grid shrink-0 grid-cols-2 gap-2">
      <Button variant={following ? "outline" : "primary"} disabled={busy} onClick={toggle}>
        <Heart aria-hidden className={clsx(following && "fill-current text-accent")} />
        {t(following ? texts.following : texts.follow)}
      </Button>
      <Button variant="secondary" icon={MessageCircle} loading={opening} onClick={contactOwner}>
        {t(texts.contact)}
      </Button>
    </div>
  );
}
