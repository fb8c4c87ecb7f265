import { useQuery } from "@tanstack/react-query";
import { Heart, Package } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { GrowingList } from "@/ui/content/GrowingList";
import { QueryView } from "@/ui/frame/QueryView";
import { feedQuery } from "../feed/api";
import { CoverCard } from "../feed/CoverCard";
import { FeedColumn, SampleHint } from "../feed/FeedColumn";
import type { FeedPost } from "../feed/feedPost";
import { textRule } from "../feed/texts";
import { type Gradient, gradientAt, PostCover } from "../media/PostCover";
import { ShareButton } from "../share/ShareButton";
import { sharePayloadOf } from "../share/sharePayload";
import { type Product, SAMPLE_PRODUCTS } from "./samples";

const texts = {
  favourite: { en: "Favorite", zh: "收藏" },
  shareTitle: { en: "Check this product on Zumi", zh: "来 Zumi 看这个商品" },
};

const PRODUCT_CARD_GRADIENTS: Gradient[] = [
  ["#f59e0b", "#ef4444"],
  ["#ec4899", "#8b5cf6"],
  ["#14b8a6", "#3b82f6"],
  ["#f97316", "#f43f5e"],
  ["#6366f1", "#a855f7"],
  ["#10b981", "#06b6d4"],
];

const BLOCK_LENGTH = PRODUCT_CARD_GRADIENTS.length;

export function ProductFeed() {
  const feed = useQuery(feedQuery("product"));
  const samples = (
    <>
      <SampleHint before="✨ 示例新品 — 点击底部 " after=" 上架你自己的" />
      <Columns products={SAMPLE_PRODUCTS} />
    </>
  );
  return (
    <FeedColumn>
      <QueryView query={feed} empty={samples}>
        {(posts) => (
          <GrowingList items={blocksOf(posts)} step={1}>
            {(shown) =>
              shown.map((block, position) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a new product moves the others on, and so all blocks
                <Columns key={position} products={block.map((post) => ({ post }))} />
              ))
            }
          </GrowingList>
        )}
      </QueryView>
    </FeedColumn>
  );
}

/** Columns of a fixed length, because more cards in one pair would move those that the reader looks at. */
const blocksOf = (posts: FeedPost[]) =>
  posts.flatMap((_, start) => (start % BLOCK_LENGTH === 0 ? [posts.slice(start, start + BLOCK_LENGTH)] : []));

function Columns({ products }: { products: Product[] }) {
  return (
    <div className="-mb-3 columns-2 gap-3 *:mb-3">
      {products.map((product, position) => (
        <ProductCard key={product.post.id} position={position} {...product} />
      ))}
    </div>
  );
}

function ProductCard({
  post,
  position,
  price,
  emoji,
  height = position % 3 === 0 ? 180 : 140,
}: Product & { position: number }) {
  const t = useText(textRule);
  const [favourite, setFavourite] = useState(false);
  const cover = (
    <PostCover
      post={post}
      gradient={gradientAt(PRODUCT_CARD_GRADIENTS, position)}
      fallback={emoji ?? <Package className="size-10 text-white" />}
      style={{ height }}
    />
  );
  return (
    <CoverCard
      compact
      post={post}
      cover={cover}
      title={post.title || "未命名产品"}
      description={post.description}
    >
      <span className="mr-auto font-semibold text-accent text-sm tabular-nums">{price ?? "--"} Quon</span>
      <ShareButton payload={sharePayloadOf(post, "product", t(texts.shareTitle))} />
      <IconButton
        label={t(texts.favourite)}
        icon={Heart}
        size="sm"
        aria-pressed={favourite}
        onClick={() => setFavourite(!favourite)}
        className="-mr-1.5 aria-pressed:text-danger aria-pressed:*:fill-current"
      />
    </CoverCard>
  );
}
