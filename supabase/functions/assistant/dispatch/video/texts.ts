export const texts = {
  askTopic: { en: "Noted. What should the video show?", zh: "记下了。视频里想拍些什么呢？" },
  planned: (topic: string) => ({
    en: `Got it: "${topic}". Add a style, a length or music if you like, or say "start".`,
    zh: `明白了：「${topic}」。还可以补充风格、时长或配乐，准备好了就说「开始」。`,
  }),
  revised: {
    en: 'Noted. Anything else? Say "start" when you are ready.',
    zh: "记下了。还有要补充的吗？准备好了就说「开始」。",
  },
  stillGenerating: { en: "The video is still being made. One moment.", zh: "视频还在生成中，请稍等。" },
  paused: {
    en: "The video is paused. Continue or cancel it above.",
    zh: "视频已暂停，可以在上方继续或取消。",
  },
  publishing: {
    en: 'Great, let\'s publish it. Say "done" when you have finished.',
    zh: "好的，我们来发布吧。结束后对我说「完成」。",
  },
  redoing: { en: "All right, I'll make another version.", zh: "好的，我再做一版。" },
  done: { en: "Glad you like it! 🎉", zh: "你喜欢就好！🎉" },
  otherTask: (name: { en: string; zh: string }) => ({
    en: `We are in the middle of a video. Switch to the ${name.en} task?`,
    zh: `我们正在做视频，要切换到「${name.zh}」任务吗？`,
  }),
};
