import { useQuery } from "@tanstack/react-query";
import { ownMedia } from "@/core/backend/ownMedia";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Avatar } from "@/ui/content/Avatar";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Skeleton } from "@/ui/frame/Skeleton";
import { useNavigate } from "@/ui/frame/useNavigate";
import { followerCountQuery, productCountQuery, shopQuery } from "./api";
import { isCreatorShop, shopMark, shopName, shopPath } from "./shop";
import { texts } from "./texts";

/** Keeps the card's room while the shop is read. */
export const MerchantCardSpace = () => <Skeleton className="h-22 rounded-card" />;

export function MerchantCard({ merchantId }: { merchantId: string }) {
  const t = useText();
  const navigate = useNavigate();
  const { data: shop, isPending } = useQuery(shopQuery(merchantId));
  const { data: products = "–" } = useQuery(productCountQuery(merchantId));
  const { data: followers = "–" } = useQuery(followerCountQuery(merchantId));
  if (isPending) return <MerchantCardSpace />;
  if (!shop) return null;

  const path = shopPath(shop);
  return (
    <Card padding="sm" className="flex items-center gap-3">
      <Avatar
        src={ownMedia(shop.shop_avatar_url)}
        name={shopName(shop)}
        fallback={shopMark(shop)}
        size="lg"
      />
      <div className="flex min-w-0 flex-1 flex-col gap-0.5 text-muted text-xs tabular-nums">
        <p className="truncate font-semibold text-body text-fg">{shopName(shop)}</p>
        <p className="flex flex-wrap items-center gap-x-1.5">
          <Badge variant="secondary" className="px-1.5 py-0 text-2xs">
            {t(isCreatorShop(shop) ? texts.creator : texts.merchant)}
          </Badge>
          {shop.shop_zumi_number && <span>@{shop.shop_zumi_number}</span>}
        </p>
        <p>
          {followers} {t(texts.followers(followers))} · {products} {t(texts.items(products))}
        </p>
      </div>
      <Button variant="soft" size="sm" disabled={!path} onClick={() => path && navigate(path)}>
        {t(texts.enter)}
      </Button>
    </Card>
  );
}
