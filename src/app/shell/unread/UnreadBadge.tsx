/*
 * Draws the unread count over an icon, capped at 9. The count is read in the inner component, so
 * its polling starts only when AfterFirstScreen renders that.
 */
import { AfterFirstScreen } from "@/core/shell/AfterFirstScreen";
import { CountBadge } from "@/ui/content/CountBadge";
import { useUnreadCount } from "./useUnreadCount";

function Badge({ className }: { className: string }) {
  return (
    <CountBadge count={useUnreadCount()} max={9} className={`absolute ring-2 ring-surface ${className}`} />
  );
}

/** Stands at the icon that leads to the messages. */
export function UnreadBadge(props: { className: string }) {
  return (
    <AfterFirstScreen>
      <Badge {...props} />
    </AfterFirstScreen>
  );
}
