import { useQuery } from "@tanstack/react-query";
import { ChevronRight, Clock } from "lucide-react";
import { useLanguage } from "@/core/language/LanguageProvider";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { GrowingList } from "@/ui/content/GrowingList";
import { QueryView } from "@/ui/frame/QueryView";
import { feedQuery } from "../feed/api";
import { CoverCard } from "../feed/CoverCard";
import { FeedColumn } from "../feed/FeedColumn";
import type { FeedPost } from "../feed/feedPost";
import { formatAgo } from "../feed/format";
import { textRule } from "../feed/texts";
import { PostCover } from "../media/PostCover";
import { ShareButton } from "../share/ShareButton";
import { sharePayloadOf } from "../share/sharePayload";
import { SAMPLE_NEWS } from "./samples";

const texts = {
  untitled: { en: "Untitled", zh: "无标题" },
  shareTitle: { en: "Check this news on Zumi", zh: "来 Zumi 看这条新闻" },
  end: { en: "More news coming soon...", zh: "更多新闻即将上线..." },
};

const BAND = "h-28 md:h-36";

export function NewsFeed() {
  const t = useText(textRule);
  const feed = useQuery(feedQuery("news"));
  const samples = (
    <>
      {SAMPLE_NEWS.map(({ emoji, gradient, source, time, title, description }) => (
        <CoverCard
          key={title}
          cover={<PostCover gradient={gradient} fallback={emoji} className={BAND} />}
          title={title}
          description={description}
        >
          <span className="font-medium text-accent">{source}</span>
          {time}
          <ChevronRight aria-hidden className="ml-auto size-4" />
        </CoverCard>
      ))}
      <p className="py-3 text-center text-subtle text-xs">{t(texts.end)}</p>
    </>
  );
  return (
    <FeedColumn>
      <QueryView query={feed}>
        {(posts) => (
          // Below the posts, and so not before these are known, or they would jump from under the finger.
          <GrowingList items={posts} end={samples}>
            {(shown) => shown.map((post) => <NewsCard key={post.id} post={post} />)}
          </GrowingList>
        )}
      </QueryView>
      {feed.isError && !feed.data && samples}
    </FeedColumn>
  );
}

function NewsCard({ post }: { post: FeedPost }) {
  const t = useText(textRule);
  const { lang } = useLanguage();
  return (
    <CoverCard
      post={post}
      cover={<PostCover post={post} gradient={["#1e3a5f", "#0f2027"]} fallback="📰" className={BAND} />}
      title={post.title || t(texts.untitled)}
      description={post.description}
    >
      <span className="mr-auto flex items-center gap-1">
        <Clock aria-hidden className="size-3.5" />
        {formatAgo(post.created_at, readsChinese(textRule, lang))}
      </span>
      <ShareButton payload={sharePayloadOf(post, "news", t(texts.shareTitle))} className="-mr-1.5" />
    </CoverCard>
  );
}
