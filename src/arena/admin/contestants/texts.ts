/**
 * Holds the English and Chinese wording for managing contestants, including the photo upload.
 * Components pass an entry to the function from useText, so each needs both an en and a zh text.
 */
export const texts = {
  title: { en: "Contestant Management", zh: "选手管理" },
  note: { en: "Manage contestants and AI chat personalities", zh: "管理选手和AI聊天人设" },
  add: { en: "Add Contestant", zh: "添加选手" },
  none: { en: "No contestants yet", zh: "暂无参赛选手" },

  name: { en: "Name", zh: "姓名" },
  country: { en: "Country Code (2-letter)", zh: "国家代码 (2位)" },
  photoUrl: { en: "Photo URL", zh: "头像URL" },
  bio: { en: "Bio", zh: "简介" },
  save: { en: "Save", zh: "保存" },
  cancel: { en: "Cancel", zh: "取消" },
  required: { en: "Name and country code required", zh: "名字和国家代码必填" },
  noContest: { en: "No active contest found", zh: "没有活跃赛事" },
  added: { en: "Contestant added!", zh: "选手已添加！" },

  edit: { en: "Edit", zh: "编辑" },
  close: { en: "Close", zh: "收起" },
  delete: { en: "Delete", zh: "删除" },
  confirmDelete: { en: "Delete this contestant?", zh: "确定删除此选手？" },
  // A function because the name stands inside the sentence; call it first and hand the result to
  // t.
  deleteIsFinal: (name: string) => ({
    en: `${name} leaves the contest with all their votes, also the paid ones. This cannot be undone.`,
    zh: `${name}将退出比赛，所得票数（包括付费票）一并作废，且无法恢复。`,
  }),
  deleted: { en: "Deleted", zh: "已删除" },
  notSet: { en: "Not set", zh: "未设置" },
  savePersona: { en: "Save AI Personality", zh: "保存AI人设" },
};

/**
 * Kept apart from the texts above and imported under the name texts by the upload component. Its
 * failed entry replaces the default lead-in of the failure toast.
 */
export const photoTexts = {
  upload: { en: "Upload Photo", zh: "上传照片" },
  replace: { en: "Replace", zh: "更换照片" },
  uploading: { en: "Uploading...", zh: "上传中..." },
  notImage: { en: "Please select an image file", zh: "请选择图片文件" },
  updated: { en: "Photo updated", zh: "照片已更新" },
  failed: { en: "Upload failed", zh: "上传失败" },
};
