/**
 * Wording for the review of a finished clip, each entry in English and Chinese. Many entries are
 * alternatives between which a component chooses by state: beingSpoken or notSpokenYet in the
 * question before going on, speak or stop on the microphone button. regenerate and
 * regenerateEdited read the same in English but differ in Chinese, so both keys are needed. Some
 * texts quote the label of a button, as listening does with "Stop" and notSpokenYet with
 * "Re-generate voiceover"; whoever renames such a button must change the quoting text too, in both
 * languages.
 */
export const texts = {
  /** What a video is called that was made from a photo alone, and was never described. */
  untitled: { en: "My video", zh: "我的视频" },
  previewHint: {
    en: "💡 Preview overlays locally. Publishing auto-mixes voice + BGM into the file.",
    zh: "💡 预览仅本地叠播；点「发布」会自动把人声 + 背景音乐合成进视频，下载/发布版本完整带音轨。",
  },
  closing: {
    en: 'Say "publish" if happy, or "redo" to regenerate',
    zh: "满意就告诉我「发布」，否则说「再来一个」",
  },

  music: { en: "Background music (preview)", zh: "背景音乐（预览用）" },
  pickMusic: { en: "Pick BGM", zh: "选背景音乐" },
  noMusic: { en: "No background music", zh: "不加背景音乐" },
  classic: { en: "Classical", zh: "经典" },
  young: { en: "Young / Modern", zh: "年轻系" },

  addVoiceover: { en: "Add cloned voiceover", zh: "用我的克隆声配音" },
  addingVoiceover: { en: "Generating voiceover…", zh: "正在用您的克隆声配音…" },
  voiceover: { en: "Cloned voiceover", zh: "克隆声配音" },
  rerecord: { en: "Re-record", zh: "重录" },
  closeVoiceover: { en: "Close voiceover", zh: "关闭配音" },
  voiceoverRemoved: { en: "Voiceover removed", zh: "已关闭配音" },
  voiceoverReady: { en: "Voiceover ready", zh: "配音生成好啦" },
  voiceoverFailed: { en: "Voiceover failed, please retry", zh: "配音失败，请重试" },
  noVoiceClone: { en: "Record a voice clone first.", zh: "您还没录制克隆声音，请先在「我的语音」里录一段。" },
  recordVoice: { en: "Record", zh: "去录制" },
  script: { en: "Voiceover script, or tap mic to speak", zh: "口播文案，或点麦克风说出来" },
  regenerate: { en: "Re-generate voiceover", zh: "重新配音" },
  regenerateEdited: { en: "Re-generate voiceover", zh: "用我的文案重新配音" },
  regenerating: { en: "Re-synthesising…", zh: "重新合成中…" },

  goOnQuestion: { en: "Go on without the new voiceover?", zh: "不用新配音，直接继续？" },
  notSpokenYet: {
    en: 'Its words are not spoken yet. "Re-generate voiceover" does that.',
    zh: "新文案还没有合成语音，点「重新配音」即可合成。",
  },
  beingSpoken: { en: "It is still being made.", zh: "新配音还在合成中。" },
  goOn: { en: "Go on", zh: "继续" },

  recordNarration: { en: "Record narration", zh: "用麦克风录入旁白" },
  speak: { en: "Speak", zh: "说" },
  stop: { en: "Stop", zh: "停止" },
  listening: { en: "🎤 Listening… tap Stop when done", zh: "🎤 正在听… 说完点「停止」" },
  retry: { en: "Retry", zh: "重试" },
  micUnsupported: { en: "Browser doesn't support microphone", zh: "当前浏览器不支持麦克风" },
  notConnected: { en: "Speech recognition failed to connect — try again", zh: "语音识别连接失败，请重试" },
  captured: {
    en: "Narration captured — tap re-generate",
    zh: "已捕获您的旁白，点击「重新配音」用克隆声合成",
  },
  noSpeech: { en: "No speech detected — try again", zh: "没有听到声音，请重试" },
};
