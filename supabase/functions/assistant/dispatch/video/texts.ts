/**
 * Holds the replies of the video conversation, in English and Chinese side by side. The caller
 * picks the language from the user's message and sets the next phase itself, so a text here
 * changes no state. Several replies tell the user what to say next, such as "start", "redo" or
 * "continue", and the next message is then read for such words; new wording has to stay in step
 * with what is recognised there.
 */
export const texts = {
  askTopic: { en: "What should the video show?", zh: "视频里想拍些什么呢？" },
  notedAskTopic: { en: "Noted. What should the video show?", zh: "记下了。视频里想拍些什么呢？" },
  // Used when a message gives the draft its first topic, which is repeated in full: "a cat in the
  // park" yields `Got it: "a cat in the park".` in English.
  planned: (topic: string) => ({
    en: `Got it: "${topic}". Add a style, a length or music if you like, or say "start".`,
    zh: `明白了：「${topic}」。还可以补充风格、时长或配乐，准备好了就说「开始」。`,
  }),
  revised: {
    en: 'Noted. Anything else? Say "start" when you are ready.',
    zh: "记下了。还有要补充的吗？准备好了就说「开始」。",
  },
  changed: {
    en: 'Noted. Say "start" for a new version. This one stays in our chat.',
    zh: "记下了。说「开始」我就做新的一版，现在这一版会留在聊天里。",
  },
  musicChanged: {
    en: "Done. Play it above to hear it. Publishing or saving puts the sound into the file.",
    zh: "改好了，点上方播放听听看。发布或保存时，声音会合成进视频。",
  },
  pickMusic: {
    en: "You can choose other music above, or none. This video keeps its pictures.",
    zh: "在上方就能换一首音乐，也可以不加。画面不用重做。",
  },
  pickVoice: {
    en: 'Tap "Add cloned voiceover" in the panel above to hear your voice in it, or close the voiceover there. This video keeps its pictures.',
    zh: "在上方面板里点「用我的克隆声配音」就能加上你的声音，也可以在那里关闭配音。画面不用重做。",
  },
  ready: { en: 'Say "start" and I will make it.', zh: "对我说「开始」，我就来做。" },
  stillGenerating: {
    en: 'The video is still being made. One moment, or say "cancel".',
    zh: "视频还在生成中，请稍等。不想要了就说「取消」。",
  },
  paused: {
    en: 'The video is paused. Say "continue" or "cancel".',
    zh: "视频已暂停，可以说「继续」或「取消」。",
  },
  goingOn: { en: "All right, it goes on.", zh: "好的，继续制作。" },
  publishing: {
    en: 'Great! Publish, send or save it above. Say "done" when you have finished.',
    zh: "好的！在上方就能发布、发送或保存。结束后对我说「完成」。",
  },
  redoing: {
    en: "All right, I'll make another version. This one stays in our chat.",
    zh: "好的，我再做一版。这一版会留在聊天里。",
  },
  askRedo: {
    en: 'Shall I make another version? Then say "redo".',
    zh: "要我再做一版吗？要的话就说「重做」。",
  },
  done: {
    en: "Glad you like it! 🎉 It stays in our chat.",
    zh: "你喜欢就好！🎉 视频会一直留在聊天里。",
  },
  shown: { en: "Here it is, above.", zh: "就在上方，请看。" },
  whatToChange: {
    en: 'Your video stays as it is. What should I change? Or say "redo" for another version.',
    zh: "视频先保持原样。想改哪里呢？也可以说「重做」，我再做一版。",
  },
  // Takes both names of the task, because both sentences are built before one is picked. It only
  // asks: the phase stays as it was, and the buttons sent along offer the switch.
  otherTask: (name: { en: string; zh: string }) => ({
    en: `We are in the middle of a video. Switch to the ${name.en} task?`,
    zh: `我们正在做视频，要切换到「${name.zh}」任务吗？`,
  }),
};
