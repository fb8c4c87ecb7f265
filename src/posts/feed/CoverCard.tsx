import { clsx } from "clsx";
import type { ReactNode } from "react";
import type { FeedPost } from "./feedPost";
import { textBelow } from "./format";
import { PostMoreMenu } from "./PostMoreMenu";
import { PostText } from "./PostText";

interface CoverCardProps {
  /** Brings the author's menu. */
  post?: FeedPost;
  cover: ReactNode;
  title: string;
  description?: string | null;
  /** For a card of half the width. */
  compact?: boolean;
  /** The footer. */
  children: ReactNode;
}

/** The card of an article, a news item or a product. */
export function CoverCard({ post, cover, title, description, compact, children }: CoverCardProps) {
  const text = textBelow(title, description);
  return (
    <article className="relative break-inside-avoid overflow-hidden rounded-card border bg-surface shadow-card">
      {cover}
      {post && (
        <PostMoreMenu
          postId={post.id}
          postUserId={post.user_id}
          triggerClassName="dark absolute top-2 right-2 bg-scrim text-fg"
        />
      )}
      <div
        className={clsx("wrap-anywhere flex flex-col gap-1 pb-1.5", compact ? "px-3 pt-2.5" : "px-4 pt-3")}
      >
        <h2 className={clsx("line-clamp-2 font-semibold", compact ? "text-sm" : "text-base")}>{title}</h2>
        {text && compact && <p className="line-clamp-1 text-muted text-xs">{text}</p>}
        {text && !compact && (
          <PostText text={text} cutClassName="line-clamp-2" className="text-muted text-sm" />
        )}
        <footer
          className={clsx("flex min-h-9 items-center text-muted text-xs", !compact && "flex-wrap gap-x-2.5")}
        >
          {children}
        </footer>
      </div>
    </article>
  );
}
