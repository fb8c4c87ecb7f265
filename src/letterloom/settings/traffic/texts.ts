export const texts = {
  dailyLimit: { en: "Daily push limit", zh: "每日推送上限" },
  dailyLimitNote: {
    en: "Max N emails per day into main chat flow",
    zh: "每天最多有 N 封邮件进入主聊天流，多余的留在 letterloom",
  },
  activeHours: { en: "Active hours", zh: "活跃时段" },
  activeHoursNote: {
    en: "Outside this window, only urgent mail pushes",
    zh: "时段外只推 need_action 紧急邮件",
  },
  active_hours_start: { en: "From", zh: "开始时间" },
  active_hours_end: { en: "Until", zh: "结束时间" },
  threshold: { en: "Priority threshold", zh: "优先级门槛" },
  weekendMode: { en: "Weekend mode", zh: "周末模式" },
  weekendModeNote: {
    en: "Weekend pushes only personal mail; business waits till Monday",
    zh: "周末只推私人邮件，商业邮件延到周一",
  },
  typeFilters: { en: "Type filters", zh: "类型过滤" },
};

export const PRIORITY_THRESHOLD_OPTIONS = [
  { value: "need_action", label: { en: "Action+", zh: "需要看以上" } },
  { value: "informational", label: { en: "Info+", zh: "知会以上" } },
  { value: "low", label: { en: "All", zh: "全部" } },
];

export const TYPE_FILTER_OPTIONS = [
  { value: "business", label: { en: "Business", zh: "公司 / 业务" } },
  { value: "privacy", label: { en: "Personal", zh: "私人" } },
  { value: "emotional", label: { en: "Emotional", zh: "情感 / 关怀" } },
  { value: "notification", label: { en: "Notifications", zh: "通知 / 系统" } },
];
