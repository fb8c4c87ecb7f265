/**
 * Holds the wording for ordering a deck, watching it being made and fetching the result, each text
 * as an English and Chinese pair. Texts without a variable part are plain pairs, while those that
 * carry counts, a name or a reason are functions that build both languages at once from the same
 * arguments.
 */
export const texts = {
  title: { en: "Make PPT", zh: "做 PPT" },
  topic: { en: "Topic, e.g. Q4 Sales Review", zh: "主题，例如：Q4 销售复盘" },
  audience: {
    en: "Audience & style (optional), e.g. Investors · Concise",
    zh: "受众与风格（可选），例如：投资人 · 简洁专业",
  },
  slideCount: { en: "Slides", zh: "页数" },
  custom: { en: "Custom", zh: "自选" },
  template: { en: "Template", zh: "模板" },
  attachments: {
    en: "Attachments (multi: logo / product / content / data …)",
    zh: "附件（可多张：logo / 产品图 / 内容素材 / 数据 …）",
  },
  creating: { en: "Creating…", zh: "正在创建…" },

  about: (template: string, count: number) => ({
    en: `Template: ${template} · ${count} slides`,
    zh: `模板: ${template} · ${count} 页`,
  }),
  planning: { en: "Planning outline…", zh: "规划大纲…" },
  // Finished slides come first, so 3 of 8 reads "Generating 3/8 slides".
  generating: (done: number, total: number) => ({
    en: `Generating ${done}/${total} slides`,
    zh: `生成 ${done}/${total} 页`,
  }),
  assembling: { en: "Assembling in browser…", zh: "浏览器打包中…" },
  preparing: { en: "Preparing assembly…", zh: "准备打包…" },
  slideGenerating: { en: "Generating", zh: "生成中" },
  slideWaiting: { en: "Waiting", zh: "等待中" },

  generated: (count: number) => ({ en: `Generated ${count} slides`, zh: `已生成 ${count} 页` }),
  downloadedToo: (count: number) => ({
    en: `Generated ${count} slides · file downloaded`,
    zh: `已生成 ${count} 页 · 文件已下载到本地`,
  }),
  diagnostics: { en: "Image diagnostics", zh: "图片加载诊断" },
  // Two separate tallies: `ok` of `total`, then slides composed of those expected. With 5, 6, 8
  // and 8 it reads "5 ok / 6 total · 8/8 slides".
  counts: (ok: number, total: number, composed: number, expected: number) => ({
    en: `${ok} ok / ${total} total · ${composed}/${expected} slides`,
    zh: `成功 ${ok} / 共 ${total} · ${composed}/${expected} 页`,
  }),
  // Quotes the label of `reassemble` in both languages, so a new label there has to be repeated
  // here. English changes its verb with the count, "1 slide has" but "2 slides have"; Chinese
  // needs one form.
  withoutPicture: (count: number) => ({
    en: `${count} ${count === 1 ? "slide has" : "slides have"} no picture. "Re-assemble" tries to get what is missing.`,
    zh: `有 ${count} 页缺少图片，点「重新打包」会再试着补上。`,
  }),
  redownload: { en: "Re-download", zh: "重新下载" },
  reassemble: { en: "Re-assemble", zh: "重新打包" },
  restart: { en: "Restart", zh: "重新开始" },

  downloaded: { en: "PPT generated and downloaded", zh: "PPT 已生成并下载" },
  // Counts failures first, unlike `counts`, which leads with successes: 2 and 7 give "2/7 images
  // failed".
  imagesFailed: (failed: number, total: number) => ({
    en: `PPT generated, but ${failed}/${total} images failed`,
    zh: `PPT 已生成，但 ${failed}/${total} 图片获取失败`,
  }),
  picturesMissing: (count: number) => ({
    en: `PPT generated, but ${count} ${count === 1 ? "slide has" : "slides have"} no picture`,
    zh: `PPT 已生成，但有 ${count} 页缺少图片`,
  }),
  // The reason is put into both sentences as it stands, untranslated.
  assemblyFailed: (reason: string) => ({ en: `Assembly failed: ${reason}`, zh: `打包失败：${reason}` }),
};
