/*
 * Shows video posts as a full-screen list that snaps from card to card, or sample videos under an
 * invitation to publish when the feed is empty. The scroll offset of the list decides which card
 * is current and how many are rendered. The publishing sheet stands beside the query view, so a
 * change from samples to real posts does not unmount it.
 */
import { useQuery } from "@tanstack/react-query";
import { type ReactNode, useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { QueryView } from "@/ui/frame/QueryView";
import { feedQuery } from "../feed/api";
import type { FeedPost } from "../feed/feedPost";
import { PublishVideoPanel } from "./PublishVideoPanel";
import { SAMPLE_VIDEOS } from "./samples";
import { labels, textRule, texts } from "./texts";
import { VideoCard } from "./VideoCard";

export function ShortVideoFeed() {
  const feed = useQuery(feedQuery("video"));
  const [publishing, setPublishing] = useState(false);

  const invitation = (
    <div
      data-empty
      className="absolute inset-x-6 top-[12%] mx-auto flex max-w-64 flex-col items-center gap-1 rounded-card bg-black/65 p-5 text-center backdrop-blur"
    >
      <p className="text-title">{labels.beFirst}</p>
      <p className="text-sm">{labels.swipe}</p>
      <Button variant="brand" className="mt-3" onClick={() => setPublishing(true)}>
        {labels.publishNow}
      </Button>
    </div>
  );
  // The key gives the samples a list of their own. Without it, positions counted on the samples
  // could carry over to the real posts that take their place.
  return (
    <>
      <QueryView query={feed} empty={<Reel key="samples" posts={SAMPLE_VIDEOS} overFirst={invitation} />}>
        {(posts) => <Reel posts={posts} />}
      </QueryView>
      <PublishVideoPanel open={publishing} onOpenChange={setPublishing} />
    </>
  );
}

/** One card to a screen. The one on which the list rests plays, and the next follows once its reader gets there. */
function Reel({ posts, overFirst }: { posts: FeedPost[]; overFirst?: ReactNode }) {
  const t = useText(textRule);
  const [current, setCurrent] = useState(0);
  // Never shrinks, so cards that were reached stay mounted when the reader scrolls back.
  const [furthest, setFurthest] = useState(0);

  function follow({ scrollTop, clientHeight }: HTMLElement) {
    // A keyboard may leave it no room.
    if (clientHeight === 0) return;
    // The card changes halfway: at a height of 800, an offset of 350 rounds to card 0 and one of
    // 450 to card 1.
    const position = Math.round(scrollTop / clientHeight);
    setCurrent(position);
    setFurthest((before) => Math.max(before, position));
  }

  // Renders the cards up to the furthest one reached and one more, so two at the start and five
  // once card 3 is reached. Without the extra card there would be nothing to scroll to.
  return (
    <section
      aria-label={t(texts.videos)}
      onScroll={({ currentTarget }) => follow(currentTarget)}
      className="dark scrollbar-none absolute inset-0 snap-y snap-mandatory overflow-y-auto overscroll-contain bg-black text-white"
    >
      {posts.slice(0, furthest + 2).map((post, position) => (
        <VideoCard key={post.id} post={post} position={position} isCurrent={position === current}>
          {position === 0 && overFirst}
        </VideoCard>
      ))}
    </section>
  );
}
