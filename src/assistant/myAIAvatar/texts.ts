export const textRule = "zhAndTw";

export const texts = {
  intro: {
    en: "Design the look of your AI persona. 3 framings for different scenes: chat / meeting / arena.",
    zh: "为你的 AI 分身设计形象。3 个景别用于不同场景：聊天/会议/比赛。",
  },
  isPublic: {
    en: "Your contest page shows these pictures to everyone. What you save here appears there at once.",
    zh: "你的参赛主页向所有人展示这些图片，在此保存的修改会立即公开。",
  },
  save: { en: "Save", zh: "保存" },
  saved: { en: "Saved ✓", zh: "已保存 ✓" },
  saveFailed: { en: "Save failed", zh: "保存失败" },
  notSet: { en: "Not set", zh: "未设置" },
  uploadImage: { en: "📷 Upload image", zh: "📷 上传图片" },
  uploadFailed: { en: "Upload failed", zh: "上传失败" },
  chooseTemplate: { en: "🎨 Choose template", zh: "🎨 选择模板" },
  remove: { en: "🗑 Remove this view", zh: "🗑 移除当前景别" },
  source: { en: "Source: ", zh: "当前来源：" },
  template: { en: "Template", zh: "模板" },
  upload: { en: "Upload", zh: "上传" },
  mixed: { en: "Mixed", zh: "混合" },
  dialogTitle: { en: "Choose Template", zh: "选择模板" },
  recommendation: {
    en: "Recommended: apply all 3 framings for visual consistency",
    zh: "推荐「应用全部 3 景别」保证风格一致",
  },
  applyAll: { en: "Apply all", zh: "全部应用" },
  thisView: { en: "This view", zh: "仅当前" },
  generate: { en: "Missing images? Tap to AI-generate templates", zh: "若图片缺失，点此 AI 生成模板" },
  generating: (done: number, total: number) => ({
    en: `Generating ${done}/${total}`,
    zh: `正在生成 ${done}/${total}`,
  }),
  generated: { en: "Templates generated", zh: "模板生成完成" },
  generationCounts: (generated: number, skipped: number) => ({
    en: `Generated ${generated} · Skipped ${skipped}`,
    zh: `新生成 ${generated} 张 · 跳过 ${skipped} 张`,
  }),
  generationFailed: { en: "Generation failed", zh: "生成失败" },
};
