/*
 * Turns a session's status and the viewer's role into the footer's label and its effect. The order
 * matters: endings come first, then a live session, then one that has yet to start.
 */
import type { Text } from "@/core/language/text";
import { isOver, isUpcoming, type SessionStatus } from "../session/session";
import { sessionTexts } from "../session/texts";
import { texts } from "./texts";

const marked = (emoji: string, { en, zh }: Text) => ({ en: `${emoji} ${en}`, zh: `${emoji} ${zh}` });

/** What the page's footer says, and whether it leads into the room. */
export function nextStep(status: SessionStatus, isHost: boolean): { label: Text; opensRoom: boolean } | null {
  if (isOver(status)) return { label: sessionTexts.ended, opensRoom: false };
  if (status === "live")
    return { label: marked("🎥", isHost ? texts.enter : sessionTexts.join), opensRoom: true };
  if (isHost && isUpcoming(status)) return { label: texts.startNow, opensRoom: true };
  // A viewer who isn't the host waits without a way in; null means the footer has no step to
  // offer.
  return status === "scheduled" ? { label: marked("⏰", texts.waiting), opensRoom: false } : null;
}
