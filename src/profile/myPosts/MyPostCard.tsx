/*
 * Draws one of the user's own posts as a card with its cover, type, title, counts and controls.
 * The post's type decides most of it: the icon, whether the title links to the video, and whether
 * the counts and the notification bell appear. Deleting from the menu reloads the whole list,
 * since the card keeps no copy of the post.
 */
import { Eye, FileText, Heart, Image, type LucideIcon, Sparkles, Video } from "lucide-react";
import * as z from "zod/mini";
import { useText } from "@/core/language/useText";
import { ListOnMallButton } from "@/mall/listing/ListOnMallButton";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { PostMoreMenu } from "@/posts/feed/PostMoreMenu";
import { PostCover } from "@/posts/media/PostCover";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { type MyPost, reloadMyPosts } from "./api";
import { PostViewNotificationSheet } from "./PostViewNotificationSheet";
import { textRule, texts } from "./texts";

/**
 * Partial makes a lookup possibly undefined, which obliges the card to have an icon for types not
 * listed here.
 */
const TYPE_ICONS: Partial<Record<string, LucideIcon>> = {
  video: Video,
  article: FileText,
  blog: FileText,
  news: FileText,
  moment: Image,
  product: Image,
};

const BEGINNING_LENGTH = 80;

/**
 * Metadata is free-form, so anything but a record of JSON values, null included, becomes {}. The
 * card can then read fields and spread it without checks.
 */
const metadataSchema = z.catch(z.record(z.string(), z.json()), {});

/**
 * Counts below 1000 stay exact: 999 shows as 999, 1000 as "1.0k" and 1234 as "1.2k".
 */
const inThousands = (count: number) => (count < 1000 ? count : `${(count / 1000).toFixed(1)}k`);

export function MyPostCard({ post }: { post: MyPost }) {
  const t = useText(textRule);
  const { id, type, media_url: media } = post;
  const Icon = TYPE_ICONS[type] ?? Sparkles;
  // A text without a title is known by its beginning.
  const title =
    post.title || firstCharacters(post.description ?? "", BEGINNING_LENGTH).trim() || t(texts.untitled);
  // What stands on other platforms alone has no viewers here.
  const isInFeeds = type !== "outside";
  const metadata = metadataSchema.parse(post.metadata);
  // Either mark is enough, but only on a moment. The offer to list it on the mall also needs a
  // media address.
  const isMadeImage =
    type === "moment" && (metadata.source === "image_task" || metadata.media_kind === "image");

  // The card is relative so that a video's stretched link fills it and no more. The z-1 on the
  // menu and the bell keeps them clickable above that link.
  return (
    <Card role="article" aria-label={title} padding="none" className="relative flex flex-col">
      <div className="relative">
        <PostCover post={post} fallback={<Icon className="size-8 text-subtle" />} className="aspect-video" />
        <Badge className="absolute top-2 left-2 bg-black/70 text-2xs uppercase">{type}</Badge>
        <PostMoreMenu
          postId={id}
          postUserId={post.user_id}
          onDeleted={reloadMyPosts}
          triggerClassName="absolute top-1.5 right-1.5 z-1 bg-scrim text-white"
        />
        {isInFeeds && (
          <PostViewNotificationSheet
            post={post}
            triggerClassName="absolute right-1.5 bottom-1.5 z-1 text-white"
          />
        )}
      </div>
      <div className="flex flex-1 flex-col gap-2 p-3">
        <p className="wrap-anywhere line-clamp-2 font-medium text-sm">
          {type === "video" && media ? (
            // Stretched over the card, below its buttons.
            <a href={media} target="_blank" rel="noreferrer" className="after:absolute after:inset-0">
              {title}
            </a>
          ) : (
            title
          )}
        </p>
        {isInFeeds && (
          <p className="mt-auto flex items-center gap-1 text-muted text-xs tabular-nums">
            <Eye aria-hidden className="size-3.5" />
            {inThousands(post.view_count)}
            <Heart aria-hidden className="ml-2 size-3.5" />
            {inThousands(post.like_count)}
          </p>
        )}
        {isMadeImage && media && (
          <ListOnMallButton
            assetType="image"
            coverUrl={post.thumbnail_url ?? media}
            title={post.title || undefined}
            metadata={{ post_id: id, ...metadata }}
            className="w-full px-2"
          />
        )}
      </div>
    </Card>
  );
}
