import { clsx } from "clsx";
import { Heart, MessageCircle, Settings } from "lucide-react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { chatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { mallTexts } from "../texts";
import { isCreatorShop, type Shop } from "./shop";
import { texts } from "./texts";
import { useShopFollow } from "./useShopFollow";

export function ShopActions({ shop }: { shop: Shop }) {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const navigate = useNavigate();
  const userId = useAuthReady().accountId;
  const { following, busy, toggle } = useShopFollow(shop.id);
  const [contacting, run] = useExclusive();

  async function contactOwner() {
    if (!userId) return askToSignIn(t(mallTexts.pleaseLogIn));
    const { data, error } = await findOrCreateDirectChat(shop.user_id);
    if (error) toast.error(explainFailure(error));
    else navigate(chatPath(data.conversationId));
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
      <Button variant="secondary" icon={MessageCircle} loading={contacting} onClick={() => run(contactOwner)}>
        {t(texts.contact)}
      </Button>
    </div>
  );
}
