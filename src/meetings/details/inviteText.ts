/*
 * Builds one invitation in English and Chinese, from which the caller picks with `t`. Line breaks
 * and indentation inside the templates reach the reader as they stand, and a new detail has to be
 * added to both.
 */
import type { Text } from "@/core/language/text";
import { formatMeetingNumber } from "../session/meetingNumber";
import { inviteLink, PUBLIC_SITE } from "../session/paths";
import type { ActivitySession } from "../session/session";

/** An invitation to paste anywhere. `title` is as the host's page shows it. */
export function buildMeetingInviteText(session: ActivitySession, title: string, time: string): Text {
  const { host_zumi_number: host, meeting_password: password } = session;
  // Formatted once, so both versions show the same grouping.
  const number = formatMeetingNumber(session.meeting_number);
  const link = inviteLink(session.id);
  return {
    en: `[Zumi Chat Video Meeting Invite]

${host} invites you to a video meeting

Topic: ${title}
Time: ${time}

📞 Meeting #: ${number}
🔒 Password: ${password}

🔗 Join: ${link}

📱 No download needed — just open the link
✨ Or get Zumi Chat for the full AI experience: ${PUBLIC_SITE}`,
    zh: `【Zumi Chat 视频会议邀请】

${host} 邀请你参加视频会议

主题：${title}
时间：${time}

📞 会议号：${number}
🔒 密码：${password}

🔗 加入会议：${link}

📱 不用下载 Zumi Chat，直接点击链接加入
✨ 或下载 Zumi Chat 体验完整 AI：${PUBLIC_SITE}`,
  };
}
