import { clsx } from "clsx";
import { type ComponentProps, type ReactNode, useState } from "react";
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
  const [broken, setBroken] = useState<string | null>(null);
  const { video, picture } = post ? postMedia(post) : { video: null, picture: null };
  const still = picture === broken ? null : picture;
  const fill = clsx("absolute inset-0 size-full", whole ? "object-contain" : "object-cover");

  function content() {
    if (video && (player || !still)) {
      const playback = player ?? { muted: true };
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
    return <span aria-hidden>{fallback}</span>;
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
    </div>
  );
}
