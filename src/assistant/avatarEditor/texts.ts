/**
 * Holds the avatar editor's wording in English and Chinese. The 5MB in `tooLarge` is written out
 * by hand, so it has to change together with `LARGEST_PHOTO` in the upload tab.
 */
export const texts = {
  title: { en: "Avatar Editor", zh: "头像编辑" },
  save: { en: "Save", zh: "保存" },
  saved: { en: "Avatar saved ✓", zh: "头像已保存 ✓" },
  saveFailed: { en: "Save failed", zh: "保存失败" },
  signIn: { en: "Please sign in", zh: "请先登录" },
  myPhoto: { en: "My Photo", zh: "我的照片" },
  templates: { en: "Template", zh: "模板" },
  upload: { en: "Upload", zh: "上传" },
  halo: { en: "Halo", zh: "光环" },
  effects: { en: "Effects", zh: "动效" },
  uploadPhoto: { en: "Upload your photo", zh: "上传您的照片" },
  uploadIsFree: { en: "Uploading your real photo is completely free", zh: "上传真实照片完全免费" },
  tooLarge: { en: "Image must be under 5MB", zh: "图片不能超过 5MB" },
  uploading: { en: "Uploading...", zh: "上传中..." },
  uploaded: { en: "Uploaded, tap Save", zh: "上传完成，请点保存" },
  uploadFailed: { en: "Upload failed", zh: "上传失败" },
  chooseAnother: { en: "Choose another", zh: "重新选择" },
};

/**
 * Reshapes a record with separate name fields into the `en`/`zh` pair used above: `nameCn` becomes
 * `zh`, with no fallback when it is empty.
 */
export const nameOf = ({ name, nameCn }: { name: string; nameCn: string }) => ({ en: name, zh: nameCn });
