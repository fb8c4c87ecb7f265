import { useQuery } from "@tanstack/react-query";
import { ArrowLeft } from "lucide-react";
import { ownMedia } from "@/core/backend/ownMedia";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Avatar } from "@/ui/content/Avatar";
import { Badge } from "@/ui/content/Badge";
import { useGoBack } from "@/ui/frame/useGoBack";
import { useKitTexts } from "@/ui/KitTextsContext";
import { Cover } from "../catalog/Cover";
import { followerCountQuery, soldCountQuery } from "./api";
import { ShopActions } from "./ShopActions";
import { isCreatorShop, type Shop, shopMark, shopName } from "./shop";
import { texts } from "./texts";

/** The top of a shop's page: who it is, its figures, and what the viewer can do about it. */
export function ShopFront({ shop, itemCount }: { shop: Shop; itemCount: number }) {
  const t = useText();
  const { back } = useKitTexts();
  const goBack = useGoBack("/home/mall");
  const { data: followers = "–" } = useQuery(followerCountQuery(shop.id));
  const { data: sold = "–" } = useQuery(soldCountQuery(shop.id));
  const figures = [
    { count: followers, word: texts.followers(followers) },
    { count: itemCount, word: texts.items(itemCount) },
    { count: sold, word: texts.sold },
  ];

  return (
    <div>
      <div className="relative overflow-hidden bg-brand @xl:mx-4 @xl:mt-2 @xl:rounded-card">
        <Cover url={shop.shop_cover_url} kind="image" placeholder="" className="aspect-auto h-32 @xl:h-48" />
        <IconButton
          label={back}
          icon={ArrowLeft}
          onClick={goBack}
          className="dark absolute! top-3 left-3 bg-canvas/60 text-fg backdrop-blur in-data-frame-has-back:hidden"
        />
      </div>
      <div className="flex flex-col gap-4 px-4 @xl:flex-row @xl:items-start">
        <div className="flex min-w-0 flex-1 flex-col gap-2.5">
          <Avatar
            src={ownMedia(shop.shop_avatar_url)}
            name={shopName(shop)}
            fallback={shopMark(shop)}
            size="xl"
            className="relative -mt-9 ring-4 ring-canvas @xl:ml-4"
          />
          <div>
            <h1 className="wrap-anywhere text-headline">{shopName(shop)}</h1>
            <p className="mt-0.5 flex items-center gap-2 text-muted text-sm tabular-nums">
              @{shop.shop_zumi_number}
              <Badge variant="accent">
                {shopMark(shop)} {t(isCreatorShop(shop) ? texts.creator : texts.merchant)}
              </Badge>
            </p>
          </div>
          <ul className="flex gap-5 text-muted text-sm">
            {figures.map(({ count, word }) => (
              <li key={word.en}>
                <span className="text-fg text-title tabular-nums">{count}</span> {t(word)}
              </li>
            ))}
          </ul>
          {shop.shop_bio && (
            <p className="wrap-anywhere whitespace-pre-line text-muted text-sm">{shop.shop_bio}</p>
          )}
        </div>
        <div className="flex flex-col @xl:pt-4">
          <ShopActions shop={shop} />
        </div>
      </div>
    </div>
  );
}
