export const texts = {
  publish: { en: "Publish", zh: "发布" },
  upload: { en: "Upload", zh: "上传" },
  create: { en: "Create", zh: "创作" },
  signIn: { en: "Please sign in", zh: "请先登录" },
  published: (name: string) => ({ en: `Published: ${name}`, zh: `已发布:${name}` }),
  uploadFailed: { en: "Upload failed", zh: "上传失败" },
  openFailed: { en: "Failed to open", zh: "打开失败" },
};
