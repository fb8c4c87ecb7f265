export const texts = {
  addFile: { en: "Add file", zh: "添加文件" },
  remove: { en: "remove", zh: "删除" },
  role: { en: "Use as", zh: "用途" },
  notAnImage: (name: string) => ({ en: `${name} is not an image`, zh: `${name} 不是图片` }),
  tooLarge: (name: string, megabytes: number) => ({
    en: `${name} exceeds ${megabytes}MB`,
    zh: `${name} 超过 ${megabytes}MB`,
  }),
  uploadFailed: { en: "Upload failed", zh: "上传失败" },
  added: (count: number) => ({ en: `Added ${count} file(s)`, zh: `已添加 ${count} 个文件` }),
};
