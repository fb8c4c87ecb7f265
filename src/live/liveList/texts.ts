export const textRule = "zhAndTw";

export const texts = {
  scheduled: { en: "Livestream for invited people", zh: "仅限受邀者的直播" },
  scheduledHint: {
    en: "Schedule one with a number and a password. The rooms on this page are open to everyone.",
    zh: "提前预约，凭会议号和密码观看。本页的直播间对所有人公开。",
  },
  hostAway: { en: "Host away", zh: "主播暂离" },
  more: { en: "More", zh: "更多操作" },
  delete: { en: "Delete", zh: "删除" },
  question: { en: "Delete this live room?", zh: "确认删除直播？" },
  isFinal: {
    en: "This will permanently remove the live room. This cannot be undone.",
    zh: "删除后该直播将永久消失，无法恢复。",
  },
  confirm: { en: "Delete", zh: "确认删除" },
  deleted: { en: "Deleted", zh: "已删除" },
  deleteFailed: { en: "Delete failed: ", zh: "删除失败：" },
};
