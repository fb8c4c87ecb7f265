/*
 * Draws six tiles that open the user's own posts filtered by type, and a link to all of them. The
 * tiles come from a fixed table, so a new type of post needs just a row there.
 */
import { clsx } from "clsx";
import { Link } from "react-router";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Section } from "@/ui/frame/Section";
import { textRule, texts } from "./texts";

/**
 * `type` goes into the address, so `video` opens `/home/profile/posts?type=video`, and it is the
 * React key as well. Tints are written out as full class names because Tailwind finds classes by
 * scanning the source; a name pieced together at run time would get no style.
 */
const POST_TILES = [
  { type: "moment", emoji: "🎭", en: "Moments", zh: "时光", tint: "from-violet-500/20" },
  { type: "video", emoji: "🎬", en: "Video", zh: "视频", tint: "from-sky-500/20" },
  { type: "live", emoji: "📺", en: "Live", zh: "直播", tint: "from-rose-500/20" },
  { type: "blog", emoji: "✏️", en: "Blog", zh: "博客", tint: "from-teal-500/20" },
  { type: "product", emoji: "🛍", en: "Product", zh: "新品", tint: "from-orange-500/20" },
  { type: "news", emoji: "📰", en: "News", zh: "新闻", tint: "from-indigo-500/20" },
];

export function PostShortcuts() {
  const t = useText(textRule);
  return (
    <Section
      title={t(texts.myPosts)}
      className="mt-2"
      action={
        <ButtonLink to="/home/profile/posts" variant="link" size="sm">
          {t(texts.viewAll)}
        </ButtonLink>
      }
    >
      <div className="grid grid-cols-3 gap-3">
        {POST_TILES.map(({ type, emoji, tint, ...name }) => (
          <Link
            key={type}
            to={`/home/profile/posts?type=${type}`}
            className={clsx(
              "flex flex-col items-center gap-1.5 rounded-card border bg-linear-to-br bg-surface py-4 font-medium text-sm transition hover:border-accent/50",
              tint,
            )}
          >
            <span aria-hidden className="text-2xl">
              {emoji}
            </span>
            {t(name)}
          </Link>
        ))}
      </div>
    </Section>
  );
}
