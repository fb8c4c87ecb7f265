export const texts = {
  notFound: { en: "Task not found", zh: "任务不存在" },
  taskName: (type: string) => ({ en: `${type} task`, zh: `${type}任务` }),
  switchTitle: (to: string) => ({ en: `Switch to "${to}" task?`, zh: `要切换到「${to}」任务吗？` }),
  switchText: (from: string) => ({
    en: `Your current "${from}" draft will be saved and can be resumed later from task history.`,
    zh: `当前「${from}」草稿会保留，稍后可在任务历史里继续。`,
  }),
  switch: { en: "Switch", zh: "切换" },
  cancel: { en: "Cancel", zh: "取消" },
  exit: { en: "Exit task", zh: "退出任务" },
  exitQuestion: { en: "Exit current task? Draft will be cancelled.", zh: "退出当前任务？草稿会被取消。" },
};
