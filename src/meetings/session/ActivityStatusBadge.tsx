/*
 * Shows a session's status as a coloured badge. There are two sets of looks, one for lists and one
 * for a session's own page, and the inList flag picks between them.
 */
import type { ComponentProps } from "react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import type { SessionStatus } from "./session";
import { textRule } from "./texts";

/**
 * A record over every status, so a status added to the type won't compile until both sets have a
 * look for it.
 */
type Looks = Record<SessionStatus, Text & { variant: ComponentProps<typeof Badge>["variant"] }>;

const IN_LIST: Looks = {
  draft: { en: "Draft", zh: "草稿", variant: "secondary" },
  scheduled: { en: "Scheduled", zh: "已预约", variant: "warning" },
  live: { en: "Live", zh: "进行中", variant: "success" },
  paused: { en: "Paused", zh: "已暂停", variant: "warning" },
  ended: { en: "Ended", zh: "已结束", variant: "secondary" },
  cancelled: { en: "Cancelled", zh: "已取消", variant: "danger" },
};

/**
 * Builds on the list's looks and overrides only what differs. A changed English label in the list
 * therefore changes here too, while the Chinese for scheduled and live is set separately.
 */
const ON_PAGE: Looks = {
  draft: { ...IN_LIST.draft, variant: "warning" },
  scheduled: { ...IN_LIST.scheduled, zh: "等待开始" },
  live: { ...IN_LIST.live, zh: "会议中", variant: "danger" },
  paused: { ...IN_LIST.paused, variant: "secondary" },
  ended: IN_LIST.ended,
  cancelled: { ...IN_LIST.cancelled, variant: "secondary" },
};

export function ActivityStatusBadge({ status, inList }: { status: SessionStatus; inList?: boolean }) {
  const t = useText(textRule);
  // Without inList the page's look applies, along with the smaller text.
  const look = (inList ? IN_LIST : ON_PAGE)[status];
  return (
    <Badge variant={look.variant} className={inList ? undefined : "py-0 text-2xs"}>
      {t(look)}
    </Badge>
  );
}
