/**
 * Holds the wording of publishing as pairs of English and Chinese for the text function. The
 * entries that name a file are functions, so they must be called with the name before the result
 * is translated.
 */
export const textRule = "zhAndTw";

export const texts = {
  publish: { en: "Publish", zh: "发布" },
  upload: { en: "Upload", zh: "上传" },
  create: { en: "Create", zh: "创作" },
  isPublic: {
    en: "Everyone sees what you publish, even without an account.",
    zh: "发布的内容所有人可见，无需登录。",
  },
  cancel: { en: "Cancel", zh: "取消" },
  signIn: { en: "Please sign in", zh: "请先登录" },
  published: (name: string) => ({ en: `Published: ${name}`, zh: `已发布:${name}` }),
  takeBack: { en: "Take back", zh: "撤回" },
  uploaded: (name: string) => ({ en: `Uploaded: ${name}`, zh: `已上传:${name}` }),
  uploading: { en: "Uploading...", zh: "上传中..." },
  uploadFailed: { en: "Upload failed", zh: "上传失败" },
  openFailed: { en: "Failed to open", zh: "打开失败" },
};
