import { formatDate } from "@/core/format/dates";
import type { Text } from "@/core/language/text";
import { joinLink } from "../session/paths";
import type { ActivitySession } from "../session/session";

type Details = Pick<ActivitySession, "title" | "scheduled_at" | "meeting_number" | "meeting_password">;

/** The invitation as a contact on another messenger gets it. */
export function composeLinkMessage(t: (text: Text) => string, session: Details, note: string): string {
  const facts: [Text, string][] = [
    [
      { en: "Invitation to", zh: "邀请你加入" },
      session.title || t({ en: "Zumi Meeting", zh: "Zumi 视频会议" }),
    ],
    [{ en: "Time", zh: "时间" }, formatDate(session.scheduled_at, "zonedDateTime")],
    [{ en: "Meeting #", zh: "会议号" }, session.meeting_number],
    [{ en: "Password", zh: "密码" }, session.meeting_password],
    [{ en: "Join", zh: "加入链接" }, joinLink(session.meeting_number)],
  ];
  const message = facts.map(([label, value]) => `${t(label)}: ${value}`).join("\n");
  return note ? `${message}\n\n${note}` : message;
}
