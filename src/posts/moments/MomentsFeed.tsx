import { useQuery } from "@tanstack/react-query";
import { useDeferredValue, useEffect, useRef, useState } from "react";
import { useText } from "@/core/language/useText";
import { GrowingList } from "@/ui/content/GrowingList";
import { QueryView } from "@/ui/frame/QueryView";
import { addToShownViews, feedQuery, incrementPostViews } from "../feed/api";
import { FeedColumn, SampleHint } from "../feed/FeedColumn";
import type { FeedPost } from "../feed/feedPost";
import { MomentCard } from "./MomentCard";
import { SAMPLE_MOMENTS } from "./samples";
import { textRule, texts } from "./texts";
import { useLikes } from "./useLikes";

export function MomentsFeed() {
  const t = useText(textRule);
  const { data, isError, refetch } = useQuery(feedQuery("moment"));
  // Drawing the cards takes long enough to hold up a tap on another tab, which so goes first.
  const posts = useDeferredValue(data);
  useCountViews(posts);

  const samples = (
    <>
      <SampleHint before={`✨ ${t(texts.hintBefore)} `} after={` ${t(texts.hintAfter)}`} />
      {SAMPLE_MOMENTS.map((post) => (
        <SampleMoment key={post.id} post={post} />
      ))}
    </>
  );
  return (
    <FeedColumn>
      <QueryView query={{ data: posts, isError, refetch }} empty={samples}>
        {(shown) => <Moments posts={shown} />}
      </QueryView>
    </FeedColumn>
  );
}

/** Being listed is a view, once for each opening of the feed. */
function useCountViews(posts: FeedPost[] | undefined) {
  const counted = useRef(new Set<string>());
  useEffect(() => {
    const seen = (posts ?? []).map(({ id }) => id).filter((id) => !counted.current.has(id));
    if (seen.length === 0) return;
    for (const id of seen) counted.current.add(id);
    void incrementPostViews(seen);
    addToShownViews("moment", seen);
  }, [posts]);
}

function Moments({ posts }: { posts: FeedPost[] }) {
  const { likeOf, toggle } = useLikes(posts);
  return (
    <GrowingList items={posts}>
      {(shown) =>
        shown.map((post) => (
          <MomentCard key={post.id} post={post} like={likeOf(post)} onLike={() => toggle(post)} />
        ))
      }
    </GrowingList>
  );
}

function SampleMoment({ post }: { post: FeedPost }) {
  const [liked, setLiked] = useState(false);
  return <MomentCard post={post} like={{ liked, count: post.like_count }} onLike={() => setLiked(!liked)} />;
}
