/*
 * Renders the article feed as a column of cover cards. The query's posts pass through QueryView,
 * which also receives the sample articles as its empty content, and then through GrowingList,
 * which decides how many are shown. Stored posts and samples end in the same ArticleCard, so a
 * change to the card affects both.
 */
import { useQuery } from "@tanstack/react-query";
import { Eye, Heart, PenLine } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { GrowingList } from "@/ui/content/GrowingList";
import { QueryView } from "@/ui/frame/QueryView";
import { feedQuery } from "../feed/api";
import { Counter } from "../feed/Counter";
import { CoverCard } from "../feed/CoverCard";
import { FeedColumn, SampleHint } from "../feed/FeedColumn";
import { formatShortDate } from "../feed/format";
import { textRule, texts } from "../feed/texts";
import { type Gradient, gradientAt, PostCover } from "../media/PostCover";
import { ShareButton } from "../share/ShareButton";
import { sharePayloadOf } from "../share/sharePayload";
import { type Article, SAMPLE_ARTICLES } from "./samples";

const SHARE_TITLE = { en: "Check this blog on Zumi", zh: "来 Zumi 看这篇博客" };

/**
 * The feed passes a card's position to gradientAt, not its id, so a new post on top can change the
 * backdrop of those below. Samples bring their own gradients.
 */
const ARTICLE_COVER_GRADIENTS: Gradient[] = [
  ["#1e3a5f", "#0f2027"],
  ["#2d1b4e", "#1a1a2e"],
  ["#1b3a2d", "#0f2318"],
];

export function BlogFeed() {
  const feed = useQuery(feedQuery("article"));
  // This only creates elements. The sample cards render when QueryView places them on the page.
  const samples = (
    <>
      <SampleHint before="✨ 示例博客 — 点击底部 " after=" 写下你自己的" />
      {SAMPLE_ARTICLES.map((article) => (
        <ArticleCard key={article.post.id} {...article} />
      ))}
    </>
  );
  return (
    <FeedColumn>
      <QueryView query={feed} empty={samples}>
        {(posts) => (
          <GrowingList items={posts}>
            {(shown) =>
              shown.map((post, position) => (
                <ArticleCard
                  key={post.id}
                  post={post}
                  gradient={gradientAt(ARTICLE_COVER_GRADIENTS, position)}
                />
              ))
            }
          </GrowingList>
        )}
      </QueryView>
    </FeedColumn>
  );
}

function ArticleCard({ post, gradient, emoji }: Article) {
  const t = useText(textRule);
  // Feed posts are passed without an emoji and get the pen; a sample's emoji takes its place.
  const fallback = emoji ?? <PenLine className="size-10 text-white/50" />;
  // An untitled post with the description "Hi" gets "Hi" as its heading and no description below,
  // so the text does not appear twice. With neither, the fixed heading is used.
  return (
    <CoverCard
      post={post}
      cover={
        <PostCover
          post={post}
          gradient={gradient}
          fallback={fallback}
          className="aspect-video md:aspect-16/7"
        />
      }
      title={post.title || post.description || "无标题文章"}
      description={post.title && post.description}
    >
      <UserAvatar src={post.avatar_url} name={post.display_name} size="xs" />
      <span className="max-w-max grow basis-16 truncate font-medium">{post.display_name}</span>
      <span className="mr-auto shrink-0 text-subtle">{formatShortDate(post.created_at)}</span>
      <Counter icon={Eye} label={t(texts.views)} count={post.view_count} />
      <Counter icon={Heart} label={t(texts.likes)} count={post.like_count} />
      <ShareButton payload={sharePayloadOf(post, "blog", t(SHARE_TITLE))} className="-mx-1.5" />
    </CoverCard>
  );
}
