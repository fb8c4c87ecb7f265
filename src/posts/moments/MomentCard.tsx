/*
 * Draws one moment as a card: author, text, media, and a row of actions. The like state comes from
 * the parent and goes back to it as a bare call, while the card itself keeps only which sheet is
 * open. The text and its translation switch come from a hook, and the media addresses are derived
 * from the post on each render. Comments and sharing open only for a post that is stored; for a
 * sample or a mall entry, a toast explains instead.
 */
import { clsx } from "clsx";
import { Eye, Heart, ImageOff, Languages, MessageCircle, Share2 } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { PostCommentsSheet } from "../comments/PostCommentsSheet";
import { Counter } from "../feed/Counter";
import { type FeedPost, isStored } from "../feed/feedPost";
import { formatAgoZh } from "../feed/format";
import { PostMoreMenu } from "../feed/PostMoreMenu";
import { PostText } from "../feed/PostText";
import { texts as feedTexts } from "../feed/texts";
import { PostCover } from "../media/PostCover";
import { postMedia } from "../media/postMedia";
import { ShareSheet } from "../share/ShareSheet";
import { publicPostUrl } from "../share/sharePayload";
import type { Like } from "./likeQueue";
import { textRule, texts } from "./texts";
import { useMomentText } from "./useMomentText";

/**
 * Cuts the author's own description, even while the card shows a translation of it; a post without
 * a description shares an empty text.
 */
const SHARED_TEXT_LENGTH = 200;

// biome-ignore format: a table
const LANGUAGE_FLAGS: Record<string, string> = {
  zh: "🇨🇳", en: "🇺🇸", ja: "🇯🇵", ko: "🇰🇷", th: "🇹🇭", vi: "🇻🇳", fr: "🇫🇷", de: "🇩🇪", es: "🇪🇸",
  pt: "🇧🇷", ru: "🇷🇺", ar: "🇸🇦", hi: "🇮🇳", id: "🇮🇩", ms: "🇲🇾", tl: "🇵🇭", my: "🇲🇲",
};

/** The code is the author's own text, and may be "constructor". */
const flagOf = (code: string) => (Object.hasOwn(LANGUAGE_FLAGS, code) ? LANGUAGE_FLAGS[code] : "🌐");

interface MomentCardProps {
  post: FeedPost;
  /**
   * Its count is the one shown, not the post's `like_count`, so whoever draws the card must keep
   * it current.
   */
  like: Like;
  /**
   * Called at every press, also for a post that is not stored: unlike comments and sharing, the
   * card does not check that first.
   */
  onLike: () => void;
}

export function MomentCard({ post, like, onLike }: MomentCardProps) {
  const t = useText(textRule);
  // `text` is whatever is to be shown now, and when it is empty no text block is drawn. The button
  // appears only for a foreign text, and its label names the version that a press leads to:
  // "original" while the translation is shown.
  const { text, isForeign, isTranslated, toggle } = useMomentText(post);
  // One value for both sheets, so they can never be open together. It is set only after `isStored`
  // has passed, which keeps the ids of samples and mall entries away from the comments and the
  // public address. Either sheet's `onOpenChange` simply resets it to null.
  const [sheet, setSheet] = useState<"comments" | "share" | null>(null);
  // A feed is slow to draw with two closed sheets in each card.
  const wasOpened = useOpeningCount(sheet !== null) > 0;
  // Decides whether there is a media frame at all; `PostCover` derives the same two values again
  // from the post. With a media address ending in ".mp4" and no thumbnail, `video` is set and no
  // picture is found, so the frame is drawn on black and the share sheet gets no image.
  const { video, picture } = postMedia(post);
  // Shared by the footer's text buttons, which spread it first and add their own props. `as const`
  // keeps "ghost" and "sm" as literal types instead of widening them to string.
  const action = { variant: "ghost", size: "sm", className: "px-2.5 font-medium tabular-nums" } as const;

  return (
    <article className="flex flex-col gap-3 rounded-card border bg-surface px-4 pt-4 pb-2 shadow-card">
      <header className="flex items-center gap-3">
        <UserAvatar src={post.avatar_url} name={post.display_name} />
        <div className="min-w-0 flex-1">
          <h2 className="truncate font-semibold">{post.display_name}</h2>
          <p className="text-subtle text-xs">
            {flagOf(post.original_language)} {formatAgoZh(post.created_at)}
          </p>
        </div>
        <PostMoreMenu postId={post.id} postUserId={post.user_id} />
      </header>
      {text && <PostText text={text} cutClassName="line-clamp-6 whitespace-pre-line" />}
      {(video || picture) && (
        <PostCover
          post={post}
          player={{ controls: true }}
          whole
          alt={t(texts.picture)}
          fallback={<ImageOff className="size-8 text-subtle" />}
          className={clsx("aspect-video rounded-control", video && "bg-black")}
        />
      )}
      <footer className="-mt-1 -ml-2.5 flex flex-wrap items-center">
        <Button {...action} aria-pressed={like.liked} onClick={onLike}>
          <Heart aria-hidden className={clsx(like.liked && "fill-current text-danger")} />
          <span className="sr-only">{t(feedTexts.like)} </span>
          {like.count}
        </Button>
        <Button
          {...action}
          icon={MessageCircle}
          onClick={() => (isStored(post) ? setSheet("comments") : toast.info(t(texts.commentOnSample)))}
        >
          <span className="sr-only">{t(feedTexts.comments)} </span>
          {post.comment_count}
        </Button>
        {isForeign && (
          <Button {...action} icon={Languages} onClick={toggle}>
            {t(isTranslated ? texts.original : texts.translation)}
          </Button>
        )}
        <IconButton
          label={t(feedTexts.share)}
          icon={Share2}
          size="sm"
          onClick={() => (isStored(post) ? setSheet("share") : toast.info(t(texts.shareSample)))}
        />
        <Counter
          icon={Eye}
          label={t(feedTexts.views)}
          count={post.view_count}
          className="ml-auto text-subtle text-xs"
        />
      </footer>

      {wasOpened && (
        <>
          <PostCommentsSheet
            postId={post.id}
            authorId={post.user_id}
            open={sheet === "comments"}
            onOpenChange={() => setSheet(null)}
          />
          <ShareSheet
            open={sheet === "share"}
            onOpenChange={() => setSheet(null)}
            payload={{
              postId: post.id,
              title: t(texts.shareTitle),
              text: firstCharacters(post.description ?? "", SHARED_TEXT_LENGTH),
              url: publicPostUrl(post.id),
              image: picture,
            }}
          />
        </>
      )}
    </article>
  );
}
