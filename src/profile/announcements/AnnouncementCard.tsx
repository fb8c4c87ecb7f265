/*
 * Draws one announcement with an icon and colours that follow its severity, and room for extra
 * content under the body. The severity also decides whether the card may be dismissed at all. The
 * card keeps no state: the parent reacts to the dismissal and says whether the card is faded.
 */
import { clsx } from "clsx";
import { Info, OctagonAlert, Scale, TriangleAlert, X } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { texts } from "./texts";

/**
 * Also the fallback for a severity without an entry below, and the shape that those entries must
 * have.
 */
const INFO = { icon: Info, colours: "border-info/30 bg-info-soft text-info", dismissible: true };

/**
 * Urgent and legal announcements cannot be dismissed: they get no button even when `onDismiss` is
 * given.
 */
const NOTICE_SEVERITY_STYLES: Record<string, typeof INFO> = {
  warning: {
    icon: TriangleAlert,
    colours: "border-warning/30 bg-warning-soft text-warning",
    dismissible: true,
  },
  urgent: { icon: OctagonAlert, colours: "border-danger/30 bg-danger-soft text-danger", dismissible: false },
  legal: { icon: Scale, colours: "border-accent/30 bg-accent-soft text-accent", dismissible: false },
};

interface AnnouncementCardProps {
  announcement: { title: string; body: string; severity: string };
  /**
   * Without it there is no button, whatever the severity.
   */
  onDismiss?: () => void;
  /** Takes the colour out of one that was dismissed. */
  faded?: boolean;
  /** Stands under the body. */
  children?: ReactNode;
}

export function AnnouncementCard({ announcement, onDismiss, faded, children }: AnnouncementCardProps) {
  const t = useText();
  // The severity is a plain string, so an unlisted one such as "info" has to end up somewhere: it
  // gets the `INFO` style.
  const { icon: Icon, colours, dismissible } = NOTICE_SEVERITY_STYLES[announcement.severity] ?? INFO;
  // `faded` replaces the whole colour set, so the tinted border and background go as well, while
  // title and body keep their own text colours. `whitespace-pre-line` keeps the line breaks of the
  // body.
  return (
    <article
      className={clsx(
        "flex animate-fade-in gap-2.5 rounded-control border px-3 py-2.5",
        faded ? "text-subtle" : colours,
      )}
    >
      <Icon aria-hidden className="mt-px size-4.5 shrink-0" />
      <div className="wrap-anywhere min-w-0 flex-1">
        <p className="font-semibold text-fg text-sm">{announcement.title}</p>
        <p className="mt-0.5 whitespace-pre-line text-muted text-xs">{announcement.body}</p>
        {children}
      </div>
      {dismissible && onDismiss && (
        <IconButton
          label={t(texts.dismiss)}
          icon={X}
          size="sm"
          className="-my-1.5 -mr-2"
          onClick={onDismiss}
        />
      )}
    </article>
  );
}
