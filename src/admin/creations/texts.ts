/*
 * Holds the English and Chinese wording for the creations screens. Plain entries are ready to
 * translate, while the functions build a pair from a kind's label or a number, and their result
 * goes through the same translation.
 */
import type { Text } from "@/core/language/text";

/**
 * The keys under `changedTo` must match ChosenStatus, since the card looks its toast up by the
 * status just written.
 */
export const texts = {
  title: { en: "My Creations", zh: "我的创作品" },
  numbers: { en: "Zumi Number", zh: "Zumi 号码" },
  // The label for images gives "My Image" and "我的图片".
  mine: ({ en, zh }: Text) => ({ en: `My ${en}`, zh: `我的${zh}` }),
  count: (n: number) => ({ en: `${n} items`, zh: `共 ${n} 件` }),
  create: { en: "Create", zh: "创建" },
  // English lowers the label because it stands inside a sentence: "Music" becomes "No music yet."
  none: ({ en, zh }: Text) => ({
    en: `No ${en.toLowerCase()} yet. Tap "Create" to upload.`,
    zh: `还没有${zh}创作品,点击"创建"上传第一件作品。`,
  }),
  noDescription: { en: "(no description)", zh: "(无描述)" },
  list: { en: "List", zh: "上架" },
  unlist: { en: "Unlist", zh: "下架" },
  remove: { en: "Remove", zh: "删除" },
  notForSale: {
    en: "Only you see your listed works so far, and nobody can buy them here.",
    zh: "已上架的作品目前仅你自己可见，他人无法在此购买。",
  },
  sellElsewhere: { en: "Sell in the mall", zh: "去商城出售" },
  confirmRemoval: { en: "Delete?", zh: "确认删除?" },
  changedTo: {
    listed: { en: "Listed", zh: "已上架" },
    draft: { en: "Unlisted", zh: "已下架" },
    removed: { en: "Removed", zh: "已删除" },
  },

  // The label for films gives "Create Film" and "创建电影".
  createKind: ({ en, zh }: Text) => ({ en: `Create ${en}`, zh: `创建${zh}` }),
  workTitle: { en: "Title", zh: "标题" },
  titlePlaceholder: { en: "Asset title", zh: "作品标题" },
  description: { en: "Description", zh: "描述" },
  optional: { en: "Optional", zh: "可选" },
  cover: { en: "Cover (optional)", zh: "封面图(可选)" },
  asset: { en: "Asset file", zh: "资产文件" },
  assetHint: { en: "Uploaded to creator-assets public bucket", zh: "上传到 creator-assets 公共桶" },
  saveDraft: { en: "Save draft", zh: "保存草稿" },
  saved: { en: "Saved as draft", zh: "已保存为草稿" },
  signIn: { en: "Sign in first", zh: "请先登录" },
  toSignIn: { en: "Sign in", zh: "登录" },
  titleRequired: { en: "Title required", zh: "请输入标题" },
  invalidQuon: { en: "Invalid Quon price", zh: "Quon 价格无效" },
  invalidUsd: { en: "Invalid USD price", zh: "USD 价格无效" },
};
