import { clsx } from "clsx";
import { Play } from "lucide-react";
import { type ComponentProps, type ReactNode, useState } from "react";
import { ownMedia } from "@/core/backend/ownMedia";
import { useText } from "@/core/language/useText";
import { AdaptiveVideoPlayer } from "./AdaptiveVideoPlayer";
import { type PostAddresses, postMedia } from "./postMedia";

export type Gradient = readonly [from: string, to: string];

/** Neighbouring cards take turns with a feed's gradients. */
export const gradientAt = (gradients: readonly Gradient[], position: number) =>
  gradients[position % gradients.length];

interface PostCoverProps extends Pick<ComponentProps<"div">, "className" | "style"> {
  post?: PostAddresses;
  /** Makes a video playable. Without it a video shows its thumbnail, or else its first frame. */
  player?: Omit<ComponentProps<"video">, "src">;
  /** Shows all of the picture, rather than filling the frame with it. */
  whole?: boolean;
  alt?: string;
  gradient?: Gradient;
  /** Stands on the gradient when there is nothing to draw, or the picture does not load. */
  fallback?: ReactNode;
}

/** A post's video or picture in a frame of the caller's size: never a broken image. */
export function PostCover({
  post,
  player,
  whole,
  alt = "",
  gradient,
  fallback,
  className,
  style,
}: PostCoverProps) {
  const t = useText();
  const [broken, setBroken] = useState<string | null>(null);
  const [wanted, setWanted] = useState<string | null>(null);
  const { video, picture } = post ? postMedia(post) : { video: null, picture: null };
  const still = picture === broken ? null : picture;
  // Another host would learn from the request who reads the feed.
  const isOutside = video !== null && ownMedia(video) === null;
  const isOffered = player !== undefined && isOutside && wanted !== video;
  const fill = clsx("absolute inset-0 size-full", whole ? "object-contain" : "object-cover");

  function content() {
    if (video && (isOutside ? wanted === video : player || !still)) {
      const playback = { ...(player ?? { muted: true }), ...(isOutside && { autoPlay: true }) };
      return (
        <AdaptiveVideoPlayer
          src={video}
          poster={still ?? undefined}
          preload="metadata"
          className={fill}
          {...playback}
        />
      );
    }
    if (still)
      return <img src={still} alt={alt} loading="lazy" className={fill} onError={() => setBroken(still)} />;
    return isOffered ? null : <span aria-hidden>{fallback}</span>;
  }

  return (
    <div
      className={clsx(
        "weak:relative flex items-center justify-center overflow-hidden weak:bg-fill text-5xl",
        className,
      )}
      style={{ backgroundImage: gradient && `linear-gradient(135deg, ${gradient.join(", ")})`, ...style }}
    >
      {content()}
      {isOffered && (
        <button
          type="button"
          aria-label={t({
            en: `Play from ${new URL(video).host}`,
            zh: `播放来自 ${new URL(video).host} 的视频`,
          })}
          onClick={() => setWanted(video)}
          className="absolute flex size-16 items-center justify-center rounded-full bg-black/60 text-white ring-1 ring-white/40"
        >
          <Play aria-hidden className="size-7 fill-current" />
        </button>
      )}
    </div>
  );
}
