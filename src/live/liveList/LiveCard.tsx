import { clsx } from "clsx";
import { Globe } from "lucide-react";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { LiveBadge, OVER_PICTURE, ViewerBadge } from "../liveRoom/LiveBadges";
import { textRule, texts } from "./texts";

const LIVE_LANGUAGE_BADGES: Record<string, string> = {
  zh: "中文",
  en: "EN",
  ja: "日本語",
  ko: "한국어",
  es: "ES",
  fr: "FR",
};

interface LiveCardProps {
  room: {
    title: string;
    host_language: string;
    viewer_count: number;
    is_host_away?: boolean;
    display_name: string;
    avatar_url?: string | null;
  };
  gradient?: string;
  /** A sample has an emoji and leads nowhere. */
  emoji?: string;
  to?: string;
  menu?: ReactNode;
}

export function LiveCard({ room, gradient, emoji, to, menu }: LiveCardProps) {
  const t = useText(textRule);
  const title = room.title || "直播中...";
  const language = room.host_language;
  return (
    <li
      className={clsx(
        "dark relative flex aspect-3/4 min-w-0 flex-col overflow-hidden rounded-card bg-linear-135 text-fg shadow-card",
        gradient,
      )}
    >
      <div className="flex justify-between p-2.5">
        {room.is_host_away ? <Badge className={OVER_PICTURE}>{t(texts.hostAway)}</Badge> : <LiveBadge />}
        <ViewerBadge count={room.viewer_count} />
      </div>
      {emoji && (
        <span aria-hidden className="absolute inset-x-0 top-[22%] text-center text-6xl">
          {emoji}
        </span>
      )}
      <div className="mt-auto flex flex-col gap-1.5 bg-linear-to-t from-canvas/90 via-canvas/60 p-2.5 pt-10">
        {language && (
          <Badge icon={Globe} className={OVER_PICTURE}>
            {Object.hasOwn(LIVE_LANGUAGE_BADGES, language) ? LIVE_LANGUAGE_BADGES[language] : language}
          </Badge>
        )}
        <h2 className="wrap-anywhere line-clamp-2 font-semibold text-sm">{title}</h2>
        <p className="flex items-center gap-1.5 text-xs">
          <UserAvatar src={room.avatar_url} name={room.display_name} size="xs" />
          <span className="truncate">{room.display_name}</span>
        </p>
      </div>
      {to && (
        <Link
          to={to}
          aria-label={title}
          className="absolute inset-0 rounded-card -outline-offset-2 transition hover:bg-fill"
        />
      )}
      {menu && <div className="absolute top-11 right-2.5">{menu}</div>}
    </li>
  );
}
