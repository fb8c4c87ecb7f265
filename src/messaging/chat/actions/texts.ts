/**
 * Holds the wording for calls, money, location and uploads as pairs of English and Chinese.
 * Entries that need a name or a reason are functions that build such a pair, so they are called
 * before a language is picked. Some of the upload lines are stored as chat messages, and those
 * keep the one language picked when they were written.
 */
export const texts = {
  noGeolocation: { en: "Geolocation not supported", zh: "设备不支持定位" },
  sendLocationQuestion: (name: string) => ({
    en: `Send your location to ${name}?`,
    zh: `把你的位置发送给 ${name}？`,
  }),
  locationIsExact: {
    en: "It shows to within a few metres where you are, and cannot be taken back.",
    zh: "对方会看到你的精确位置，发送后无法撤回。",
  },
  send: { en: "Send", zh: "发送" },
  locating: { en: "Getting location...", zh: "正在获取位置..." },
  noLocation: { en: "Could not get location", zh: "无法获取位置" },
  noGroupRedPacket: { en: "Group red packet not supported yet", zh: "群红包暂未支持,先在 1 对 1 聊天试试" },
  noGroupTransfer: { en: "Group transfer not supported yet", zh: "群转账暂未支持" },
  copied: { en: "Last message copied", zh: "已复制最近一条消息" },
  copyFailed: { en: "Could not copy the message", zh: "复制失败" },
  nothingToCopy: { en: "No message to favorite", zh: "暂无可收藏的消息" },

  noRecipient: { en: "Recipient Zumi number missing", zh: "需要对方 Zumi 号" },
  noNumber: { en: "No Zumi number", zh: "对方暂无 Zumi 号" },
  chooseVideoCall: { en: "Choose video call type", zh: "选择视频通话类型" },
  chooseCall: { en: "Choose call type", zh: "选择电话类型" },
  normalVideo: { en: "Normal video call", zh: "普通视频电话" },
  translateVideo: { en: "Translate video", zh: "翻译视频电话" },
  cloneVideo: { en: "Clone video", zh: "克隆视频电话" },
  translateCall: { en: "Translate call", zh: "翻译电话" },
  cloneCall: { en: "Clone call", zh: "克隆电话" },
  normalCall: { en: "Normal call", zh: "普通电话" },

  pickerOpened: { en: "📎 Opened the material picker for you", zh: "📎 已为你打开素材选择器" },
  // Serves both as the loading toast for a sent file and as the first state of a task material's
  // status line, which is later overwritten by one of the next three.
  uploading: (name: string) => ({ en: `📎 Uploading: ${name}…`, zh: `📎 正在上传：${name}…` }),
  uploaded: (name: string) => ({ en: `📎 Uploaded: ${name} ✓`, zh: `📎 已上传：${name} ✓` }),
  // Still a success for uploadTaskMaterial, which answers true, but without the success toast.
  notUsed: (name: string) => ({
    en: `📎 Uploaded: ${name}. This task has no use for it.`,
    zh: `📎 已上传：${name}。不过这个任务用不到它。`,
  }),
  // The reason arrives in a language already picked and goes unchanged into both versions. It
  // follows a dot in mid-line, as in "❌ Upload failed: a.png · the task could not be updated",
  // hence the small initial of taskNotUpdated.
  uploadFailed: (name: string, reason: string) => ({
    en: `❌ Upload failed: ${name} · ${reason}`,
    zh: `❌ 上传失败：${name} · ${reason}`,
  }),
  taskNotUpdated: { en: "the task could not be updated", zh: "任务未能更新" },
  materialUploaded: { en: "Material uploaded", zh: "素材已上传" },
};
