export const textRule = "zhAndTw";

export const texts = {
  livestream: { en: "Livestream", zh: "直播" },
  goLive: { en: "Go live", zh: "开始直播" },
  publicRooms: { en: "Public live rooms", zh: "公开直播间" },
  publicRoomsHint: {
    en: "Go live right now, for everyone. What you schedule here is for people you invite.",
    zh: "立即开播，所有人都能看。本页预约的直播仅限受邀者观看。",
  },
  meeting: { en: "AI Meeting", zh: "AI 会议" },
  newMeeting: { en: "New meeting", zh: "新建会议" },
  classroom: { en: "AI Classroom", zh: "AI 课堂" },
  newClass: { en: "New class", zh: "新建课堂" },
  mine: { en: "My activities", zh: "我的活动" },
  signInToSee: { en: "Sign in to see your activities", zh: "登录后查看你的活动" },
  signIn: { en: "Sign in", zh: "登录" },
  none: { en: "No activities yet — tap above to create one", zh: "还没有活动 — 点上方按钮创建第一个" },
  untitled: { en: "Untitled", zh: "未命名" },
};
