/*
 * Fills one screen of the feed with a post's cover or player, its author and text, and the action
 * buttons. The parent says which card is current, and an effect starts or pauses the video element
 * to match. A language chosen in the actions runs the translation request, whose result is kept in
 * this card, shown under the text and reported back to the buttons. Viewers who are not signed in
 * are asked to sign in instead.
 */
import { useMutation } from "@tanstack/react-query";
import { type ReactNode, useEffect, useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { SUPPORTED_LANGUAGES } from "@/core/language/languages";
import { useText } from "@/core/language/useText";
import { translatePost } from "../feed/api";
import type { FeedPost } from "../feed/feedPost";
import { type Gradient, gradientAt, PostCover } from "../media/PostCover";
import { labels, textRule, texts } from "./texts";
import { VideoActions } from "./VideoActions";

const VIDEO_CARD_GRADIENTS: Gradient[] = [
  ["#667eea", "#764ba2"],
  ["#f093fb", "#f5576c"],
  ["#4facfe", "#00f2fe"],
];

interface VideoCardProps {
  post: FeedPost;
  /**
   * Counted from 0. It picks the gradient and has no say in playing.
   */
  position: number;
  isCurrent: boolean;
  /** Lies over the card. */
  children?: ReactNode;
}

export function VideoCard({ post, position, isCurrent, children }: VideoCardProps) {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  // Kept in state, not in a ref object: when the player hands over its element, the card renders
  // again and the effect below runs with it.
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  // Null until a translation succeeds. A later one replaces it, and a failed one leaves the
  // earlier text standing.
  const [translation, setTranslation] = useState<string | null>(null);
  // `||` also passes over an empty description, so the title appears only when there is no
  // description to show.
  const text = post.description || post.title || "";
  // Undefined for a code that is not in the list; the badge then shows a globe and the code
  // itself.
  const language = SUPPORTED_LANGUAGES.find(({ code }) => code === post.original_language);
  const translate = useMutation({
    mutationFn: (to: string) => translatePost("video", accountId, post, to),
    // An empty result is ignored, so the button does not light up without a text to show.
    onSuccess: (translated) => translated && setTranslation(translated),
  });

  // `autoPlay` only counts while a source loads. Playing is refused for what the browser cannot play.
  useEffect(() => {
    // Nothing to pause here: if the card was current before, the cleanup of that run has already
    // done it.
    if (!isCurrent) return;
    // The promise also rejects when a pause interrupts the start, as in a quick swipe past the
    // card. Uncaught, that would surface as an unhandled rejection.
    video?.play().catch(() => {});
    // Runs when the card stops being current, when its video element changes and when it unmounts.
    return () => video?.pause();
  }, [video, isCurrent]);

  // Browsers generally let a video start without a tap only while it is muted, so `muted` is
  // needed for playing on scroll.
  return (
    <article className="relative mx-auto h-full max-w-narrow snap-start snap-always overflow-hidden">
      <PostCover
        post={post}
        player={{ ref: setVideo, muted: true, loop: true, autoPlay: isCurrent }}
        gradient={gradientAt(VIDEO_CARD_GRADIENTS, position)}
        className="absolute inset-0"
      />
      <div className="absolute inset-x-0 bottom-0 flex low:flex-col items-end low:items-stretch gap-3 low:gap-0 bg-linear-to-t from-black/80 via-black/25 pr-2 pl-4">
        <div className="wrap-anywhere flex min-w-0 flex-1 flex-col items-start gap-2 pb-4">
          <div className="flex max-w-full items-center gap-2">
            <UserAvatar
              src={post.avatar_url}
              name={post.display_name}
              size="sm"
              className="ring-1 ring-white/60"
            />
            <h2 className="truncate font-semibold">{post.display_name}</h2>
            <button
              type="button"
              aria-disabled
              className="shrink-0 rounded-full border border-white/60 px-2.5 py-0.5 text-xs"
            >
              {labels.follow}
            </button>
          </div>
          {text && <p className="line-clamp-2 text-sm">{text}</p>}
          {translation && <p className="line-clamp-4 text-accent text-sm">🌐 {translation}</p>}
          <span className="rounded-full bg-white/15 px-2 py-0.5 text-2xs">
            {language?.flag ?? "🌐"} {language?.nativeName ?? post.original_language}
          </span>
        </div>
        <VideoActions
          post={post}
          isTranslated={translation !== null}
          onTranslate={(to) => (accountId ? translate.mutate(to) : askToSignIn(t(texts.signIn)))}
        />
      </div>
      {children}
      {translate.isPending && (
        <p
          role="status"
          className="absolute top-1/2 left-1/2 -translate-1/2 rounded-full bg-black/70 px-4 py-2 text-sm"
        >
          {labels.translating}
        </p>
      )}
    </article>
  );
}
