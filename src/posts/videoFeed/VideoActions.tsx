/*
 * Offers liking, translating, sharing and the further menu for one short video. Whether it is
 * liked and whether the share sheet is open are kept here. Translation is left to the parent: a
 * chosen language goes up through `onTranslate`, and `isTranslated` comes back to colour the icon.
 * The buttons with an icon and a caption share one look through `Action`.
 */
import { clsx } from "clsx";
import { Heart, Languages, type LucideIcon, MessageCircle, Share2 } from "lucide-react";
import { type ComponentProps, useState } from "react";
import { Flag } from "@/core/language/Flag";
import { SUPPORTED_LANGUAGES } from "@/core/language/languages";
import { useText } from "@/core/language/useText";
import { Menu, MenuItem, MenuLabel } from "@/ui/overlays/Menu";
import type { FeedPost } from "../feed/feedPost";
import { formatCount } from "../feed/format";
import { PostMoreMenu } from "../feed/PostMoreMenu";
import { texts as feedTexts } from "../feed/texts";
import { ShareSheet } from "../share/ShareSheet";
import { sharePayloadOf } from "../share/sharePayload";
import { labels, textRule, texts } from "./texts";

/**
 * The menu follows the order of `SUPPORTED_LANGUAGES`, not of this list. A code that is missing
 * there simply gives no entry.
 */
const TRANSLATE_LANGUAGES = SUPPORTED_LANGUAGES.filter(({ code }) =>
  ["en", "zh", "ja", "ko", "fr", "es", "ar", "hi", "th", "vi", "ms", "ru", "pt"].includes(code),
);

interface VideoActionsProps {
  post: FeedPost;
  /**
   * Only colours the icon; a language can still be chosen when this is true.
   */
  isTranslated: boolean;
  /**
   * Receives the language's code, such as "ja", not its name.
   */
  onTranslate: (language: string) => void;
}

/** The buttons on a short video: a column, and a row where that would be cut off. Its like is the viewer's own note, and is not stored. */
export function VideoActions({ post, isTranslated, onTranslate }: VideoActionsProps) {
  const t = useText(textRule);
  // Starts as false with each mount, whatever the viewer chose before.
  const [liked, setLiked] = useState(false);
  const [sharing, setSharing] = useState(false);

  // The like shown is the stored count plus the viewer's own: 867 becomes 868 when pressed and 867
  // again when released. The share sheet gets the post's description, or a general sentence if
  // that is empty.
  return (
    <div className="flex low:flex-row flex-col items-center gap-2 pb-clear-3 drop-shadow-md">
      <Action
        icon={Heart}
        aria-pressed={liked}
        iconClassName={liked && "fill-current text-danger"}
        onClick={() => setLiked(!liked)}
      >
        <span className="sr-only">{t(feedTexts.like)} </span>
        {formatCount(post.like_count + Number(liked))}
      </Action>
      <Action icon={MessageCircle} aria-disabled>
        <span className="sr-only">{t(feedTexts.comments)} </span>0
      </Action>
      <Menu
        side="left"
        className="max-h-[min(20rem,var(--radix-popper-available-height))]"
        trigger={
          <Action icon={Languages} iconClassName={isTranslated && "text-accent"}>
            {labels.translate}
          </Action>
        }
      >
        <MenuLabel>{labels.chooseLanguage}</MenuLabel>
        {TRANSLATE_LANGUAGES.map(({ code, flag, nativeName }) => (
          <MenuItem key={code} onSelect={() => onTranslate(code)}>
            <Flag emoji={flag} />
            {nativeName}
          </MenuItem>
        ))}
      </Menu>
      <Action icon={Share2} onClick={() => setSharing(true)}>
        {t(feedTexts.share)}
      </Action>
      <PostMoreMenu postId={post.id} postUserId={post.user_id} triggerClassName="bg-black/40 text-white" />
      <ShareSheet
        open={sharing}
        onOpenChange={setSharing}
        payload={sharePayloadOf(post, "video", post.description || t(texts.shareTitle))}
      />
    </div>
  );
}

/**
 * Takes whatever a button takes, so handlers and ARIA attributes need no props of their own.
 */
interface ActionProps extends ComponentProps<"button"> {
  icon: LucideIcon;
  /**
   * False is allowed so that callers can write `liked && "..."`; `clsx` drops it.
   */
  iconClassName?: string | false;
}

/**
 * `props` is spread after the fixed attributes, so a `className` passed in would replace the
 * button's whole look instead of adding to it. Classes for the icon therefore have their own prop,
 * which is merged.
 */
function Action({ icon: Icon, iconClassName, children, ...props }: ActionProps) {
  return (
    <button
      type="button"
      className="flex size-13 flex-col items-center justify-center gap-0.5 rounded-control bg-black/40 font-medium text-xs tabular-nums transition active:scale-90"
      {...props}
    >
      <Icon aria-hidden className={clsx("size-7", iconClassName)} />
      <span>{children}</span>
    </button>
  );
}
