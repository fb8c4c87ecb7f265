/*
 * Draws a button above the conversation when the user has blocked the peer, and calls
 * onShowProfile on a tap. Whether the peer is blocked comes from a shared query, so the banner
 * keeps no state of its own.
 */
import { useQuery } from "@tanstack/react-query";
import { ChevronRight } from "lucide-react";
import { useText } from "@/core/language/useText";
import { blockedQuery } from "@/core/personCard/api";
import { textRule, texts } from "@/core/personCard/texts";

interface BlockedBannerProps {
  peerId: string;
  onShowProfile: () => void;
}

/** Tells why a friend never answers: what one writes to somebody blocked arrives, and their reply does not. */
export function BlockedBanner({ peerId, onShowProfile }: BlockedBannerProps) {
  const t = useText(textRule);
  const { data: isBlocked } = useQuery(blockedQuery({ targetUserId: peerId }));
  // While the query has no data yet, this counts as not blocked, and no banner flashes up.
  if (!isBlocked) return null;
  return (
    <button
      type="button"
      onClick={onShowProfile}
      className="flex min-h-11 shrink-0 items-center justify-center gap-1 bg-danger-soft px-4 font-medium text-danger text-sm -outline-offset-2"
    >
      {t(texts.youBlocked)}
      <ChevronRight aria-hidden className="size-4" />
    </button>
  );
}
