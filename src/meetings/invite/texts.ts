import type { RefusalWords } from "@/core/backend/explainFailure";
import { sessionRefusals } from "../session/texts";

export const textRule = "zhAndTw";

export const texts = {
  title: { en: "Invite to meeting", zh: "邀请加入会议" },
  manual: { en: "Zumi #", zh: "Zumi 号" },
  contacts: { en: "Contacts", zh: "联系人" },
  external: { en: "Other", zh: "其他平台" },
  numbers: { en: "Zumi numbers (comma/newline)", zh: "Zumi 号（用逗号或换行分隔）" },
  numbersExample: { en: "21150000001, 21150000002", zh: "21150000001\n21150000002" },
  searchContacts: { en: "Search name or Zumi #", zh: "搜索昵称或 Zumi 号" },
  noContacts: { en: "No Zumi contacts yet", zh: "还没有 Zumi 联系人" },
  outsideHint: {
    en: "Send the join link via your connected platforms.",
    zh: "通过已关联的平台发送入会链接。",
  },
  searchOutside: { en: "Search name/username/platform", zh: "搜索昵称/用户名/平台" },
  noOutside: { en: "No external contacts. Connect platforms first.", zh: "没有外部联系人，请先关联平台。" },
  note: { en: "Note (optional)", zh: "留言（可选）" },
  send: (count: number) => ({ en: `📤 Send (${count})`, zh: `📤 发送 (${count})` }),
  sendLink: (count: number) => ({ en: `🌐 Send link (${count})`, zh: `🌐 发送链接 (${count})` }),
  sending: { en: "Sending...", zh: "发送中..." },
  sendFailed: { en: "Send failed", zh: "发送失败" },
  tooMany: (most: number) => ({
    en: `Invite at most ${most} people at a time.`,
    zh: `每次最多邀请 ${most} 人`,
  }),
  sent: (count: number) => ({ en: `${count} sent`, zh: `已发送 ${count} 个` }),
  sentInvites: (count: number) => ({ en: `Sent ${count} invites`, zh: `已发送 ${count} 个邀请` }),
  failed: (count: number) => ({ en: `${count} failed`, zh: `${count} 个失败` }),
  done: { en: "Done", zh: "完成" },
  goOn: (count: number) => ({ en: `Next: ${count} not invited yet`, zh: `继续：还有 ${count} 人未邀请` }),
};

export const refusals: RefusalWords = {
  ...sessionRefusals,
  too_many_invitations: { en: "You can send 500 invitations a day.", zh: "每天最多发送 500 个邀请" },
  cannot_invite_self: { en: "Cannot invite self", zh: "不能邀请自己" },
  misspelt: { en: "Not a Zumi number", zh: "不是 Zumi 号" },
  invitee_blocked: { en: "You have blocked them. Unblock them first", zh: "你已拉黑对方，请先取消拉黑" },
  not_admitted: { en: "They can't join this host's meetings", zh: "对方无法加入该主持人的会议" },
  user_not_found: { en: "User not found", zh: "用户不存在" },
  too_many_strangers: { en: "Too many new people today", zh: "今天联系的新朋友已达上限" },
  already_invited: { en: "Already invited", zh: "已邀请过" },
  conversation_create_failed: { en: "Chat create failed", zh: "建立会话失败" },
  message_insert_failed: { en: "Message send failed", zh: "消息发送失败" },
};
