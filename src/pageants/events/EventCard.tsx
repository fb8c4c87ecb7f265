/*
 * Draws one event as a card in the contest list and defines the label type that the contestant
 * dashboard also uses for its badges. The event's theme_config is resolved to a theme, which gives
 * the icon and the word for this kind of event. The status string is looked up in a table that
 * yields both the badge's text and its colour.
 */
import type { ComponentProps } from "react";
import { Link } from "react-router";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { termOf, usePageantTheme } from "../theme/theme";
import type { PageantEvent } from "./api";
import { FinalsDate } from "./FinalsDate";
import { eventPath } from "./paths";

/**
 * Joins a bilingual text with a badge variant. The variant is taken from Badge's own props, so a
 * variant that Badge doesn't know fails to compile.
 */
export type StatusLabel = Text & { variant: ComponentProps<typeof Badge>["variant"] };

/**
 * Kept apart from the table because it serves twice: as the entry for "upcoming" and as the
 * fallback for a status without an entry.
 */
const UPCOMING: StatusLabel = { en: "Upcoming", zh: "即将开始", variant: "secondary" };

const PAGEANT_STATUS_LABELS: Record<string, StatusLabel> = {
  upcoming: UPCOMING,
  registration: { en: "Registration open", zh: "报名中", variant: "accent" },
  voting: { en: "Voting", zh: "投票中", variant: "warning" },
  finals: { en: "Finals", zh: "决赛中", variant: "default" },
  ended: { en: "Ended", zh: "已结束", variant: "secondary" },
};

export function EventCard({ event }: { event: PageantEvent }) {
  const t = useText();
  const theme = usePageantTheme(event.theme_config);
  // For example, "voting" gives the warning badge "Voting", while a status missing from the table
  // is shown as "Upcoming".
  const status = PAGEANT_STATUS_LABELS[event.status] ?? UPCOMING;
  return (
    <Link to={eventPath(event.slug)} className="rounded-card">
      <Card className="flex flex-col gap-3 transition-colors hover:border-accent/50">
        <div className="flex items-start gap-3">
          <span className="grid size-12 shrink-0 place-items-center overflow-hidden rounded-control bg-accent-soft text-2xl">
            {theme.icon_event}
          </span>
          <div className="min-w-0 flex-1">
            <h2 className="wrap-anywhere font-semibold text-base">{event.name}</h2>
            <div className="flex flex-wrap items-center justify-between gap-x-3 text-muted text-sm">
              {t(termOf(theme, "event"))}
              <Badge variant={status.variant}>{t(status)}</Badge>
            </div>
          </div>
        </div>
        {event.description && <p className="line-clamp-2 text-sm">{event.description}</p>}
        <FinalsDate at={event.finals_at} />
      </Card>
    </Link>
  );
}
