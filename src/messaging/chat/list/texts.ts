export const texts = {
  messages: { en: "Messages", zh: "消息" },
  empty: { en: "No messages yet", zh: "还没有消息" },
  thinking: { en: "My AI is thinking…", zh: "My AI 正在思考…" },
  taskState: { en: "Task state message (D2 renders)", zh: "任务状态消息（D2 渲染）" },
  openFile: { en: "Open file", zh: "打开文件" },
  listOnMall: { en: "List on Mall", zh: "发送到商城" },
  imageWorkTitle: { en: "My AI image", zh: "My AI 图像作品" },
  taskSwitched: { en: "Task switched", zh: "已切换任务" },
  taskComingSoon: (task: string) => ({
    en: `"${task}" task coming soon`,
    zh: `「${task}」任务即将上线，敬请期待`,
  }),
  launchImage: { en: "draw an image", zh: "画一张图" },
  launchVideo: { en: "make a video", zh: "做个视频" },
  launchMicrofilm: { en: "make a microfilm", zh: "拍一部微电影" },
  launchSlides: { en: "make a presentation", zh: "做个PPT" },
  launchLivestream: { en: "start a livestream", zh: "开个直播" },
};
