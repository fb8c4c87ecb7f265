/**
 * Holds the wording of the task screens as pairs of English and Chinese, from which the reader's
 * language picks one. Entries that mention a task are functions that return such a pair.
 */
export const texts = {
  notFound: { en: "Task not found", zh: "任务不存在" },
  history: { en: "Task history", zh: "任务历史" },
  noTasks: { en: "No tasks yet", zh: "暂无任务" },
  current: { en: "Current", zh: "当前" },
  step: { en: "Step", zh: "步骤" },
  completed: { en: "Done", zh: "已完成" },
  cancelled: { en: "Cancelled", zh: "已取消" },
  inProgress: { en: "In progress", zh: "进行中" },
  // The one name goes into both languages, so the caller passes it already in the reader's
  // language.
  switchTitle: (to: string) => ({ en: `Switch to "${to}" task?`, zh: `要切换到「${to}」任务吗？` }),
  switchText: (from: string) => ({
    en: `Your current "${from}" draft will be saved and can be resumed later from task history.`,
    zh: `当前「${from}」草稿会保留，稍后可在任务历史里继续。`,
  }),
  switch: { en: "Switch", zh: "切换" },
  cancel: { en: "Cancel", zh: "取消" },
  exit: { en: "Exit task", zh: "退出任务" },
  stay: { en: "Keep it", zh: "保留" },
  exitQuestion: { en: "Exit current task? Draft will be cancelled.", zh: "退出当前任务？草稿会被取消。" },
  stopHint: {
    en: "If you only leave the chat, it goes on and will be here when you come back.",
    zh: "如果只是离开聊天，作品会继续制作，回来就能看到。",
  },
};
