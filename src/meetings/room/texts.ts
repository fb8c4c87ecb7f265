/**
 * Holds the room's wording in English and Chinese, along with the rule by which a language is
 * picked from each pair. The general texts are for labels and notices, while the failure texts are
 * looked up by failure code when a join or start goes wrong. A failure code mapped to null has no
 * wording here, and explainJoinFailure then explains the cause instead. Such a code must keep its
 * null entry if the lookup by code is to go on compiling.
 */
export const textRule = "zhAndTw";

/**
 * Each entry is an en and zh pair, to be passed on together with textRule. An entry that needs a
 * number is a function and has to be called first.
 */
export const texts = {
  preparing: { en: "Preparing meeting...", zh: "正在准备会议..." },
  loading: { en: "Loading...", zh: "加载中..." },
  loadFailed: { en: "Load failed", zh: "加载失败" },
  retry: { en: "Retry", zh: "重试" },
  back: { en: "Back", zh: "返回" },
  backHome: { en: "Back to home", zh: "返回首页" },
  cancel: { en: "Cancel", zh: "取消" },
  replaySoon: { en: "Replay coming soon", zh: "回放即将上线" },
  paused: { en: "Meeting paused", zh: "会议已暂停" },
  waitingForResume: { en: "Waiting for the host to resume", zh: "等待主持人恢复会议" },
  notStarted: { en: "Meeting hasn't started", zh: "会议尚未开始" },
  joinsByItself: { en: "You'll join automatically when it starts", zh: "会议开始后将自动加入" },
  // The limit is set into both languages at once: 100 gives "Reached capacity of 100" and "已达到 100
  // 人上限".
  reachedCapacity: (most: number) => ({ en: `Reached capacity of ${most}`, zh: `已达到 ${most} 人上限` }),
  cannotJoin: { en: "Cannot join", zh: "无法加入" },
  readyToStart: { en: "Draft · ready to start", zh: "准备就绪 · 随时可以开始" },
  start: { en: "🎥 Start meeting", zh: "🎥 开始会议" },
  starting: { en: "Starting...", zh: "正在开始..." },
  joining: { en: "Joining...", zh: "正在加入..." },
  joining_slow: { en: "Connection slow, retrying...", zh: "连接较慢，正在重试..." },

  invite: { en: "Invite", zh: "邀请" },
  headCount: { en: "People in the room", zh: "在线人数" },
  you: { en: "You", zh: "我" },
  micIsOn: { en: "Microphone on", zh: "麦克风已开" },
  micIsOff: { en: "Microphone off", zh: "麦克风已关" },
  noMicrophone: { en: "Microphone unavailable", zh: "麦克风不可用" },
  noCamera: { en: "Camera unavailable", zh: "摄像头不可用" },
  mute: { en: "Mute", zh: "静音" },
  unmute: { en: "Unmute", zh: "取消静音" },
  stopVideo: { en: "Stop video", zh: "关闭视频" },
  startVideo: { en: "Start video", zh: "开启视频" },
  share: { en: "Share", zh: "共享" },
  shareSoon: { en: "PPT / video share coming soon", zh: "PPT / 视频共享即将上线" },
  end: { en: "End", zh: "结束" },
  endFailed: { en: "The meeting could not be ended", zh: "未能结束会议" },
  leave: { en: "Leave", zh: "离开" },
};

/** The failures that the room words itself. The others are the backend's refusals. */
export const failureTexts = {
  START_TIMEOUT: { en: "Start timeout — please retry", zh: "开始超时，请重试" },
  TIMEOUT: { en: "Connection timed out — please retry", zh: "连接超时，请重试" },
  FORBIDDEN: { en: "You don't have permission to join", zh: "你没有权限加入此会议" },
  MEDIA_CONNECT_FAILED: {
    en: "The video service could not be reached — please retry",
    zh: "无法连接音视频服务，请重试",
  },
  START_FAILED: null,
  JOIN_FAILED: null,
};
