/**
 * Supplies the creator center's wording in English and Chinese, grouped by the part of the page
 * that shows it. An entry is a pair of `en` and `zh`, or a function that builds such a pair around
 * a value. No language is chosen here: a caller first obtains the pair, calling the function where
 * there is one, and then has one side picked. A new text needs both sides.
 */
export const texts = {
  title: { en: "Creator Center", zh: "我的创作者中心" },
  publicShop: { en: "Public shop", zh: "公开店铺" },
  assets: { en: "Assets", zh: "资产" },
  listed: { en: "Listed", zh: "已上架" },
  sales: { en: "Sales", zh: "销售" },
  shop: { en: "Shop", zh: "店铺" },
  shopFailed: { en: "Your shop could not be loaded", zh: "店铺加载失败" },
};

/**
 * The 50MB limit is only wording here. It is written out in both languages of `uploadHint` and of
 * `tooLarge`, so another limit means changing four strings together.
 */
export const assetTexts = {
  upload: { en: "Upload from device", zh: "本地上传作品" },
  uploading: { en: "Uploading...", zh: "上传中..." },
  uploadHint: { en: "Image / video / audio, max 50MB", zh: "支持图片 / 视频 / 音频，最大 50MB" },
  tooLarge: { en: "File exceeds 50MB", zh: "文件超过 50MB" },
  // The message goes into both languages unchanged, so a reason given in English stays English
  // within the Chinese sentence.
  uploadFailed: (message: string) => ({ en: `Upload failed: ${message}`, zh: `上传失败：${message}` }),
  uploadedMeanwhile: {
    en: "Uploaded. It waits among the assets of your creator center.",
    zh: "上传完成，作品已保存在创作者中心的「资产」中",
  },
  none: { en: "Generate works in My AI chat to see them here", zh: "在 My AI 聊天框生成作品后，这里会展示" },
  list: { en: "List", zh: "上架商城" },
};

/**
 * `changedTo` is keyed by a product's new status and words the change just made, whereas `active`
 * and `paused` above it label the state itself: "Re-listed" against "🟢 Active".
 */
export const productTexts = {
  none: { en: "No products listed yet", zh: "还未上架任何商品" },
  active: { en: "🟢 Active", zh: "🟢 在售" },
  paused: { en: "⏸️ Unlisted", zh: "⏸️ 已下架" },
  soldOut: { en: "✅ Sold out", zh: "✅ 售罄" },
  // For the title "Lamp" this gives "Actions for Lamp" and 管理「Lamp」.
  actionsFor: (title: string) => ({ en: `Actions for ${title}`, zh: `管理「${title}」` }),
  viewPublic: { en: "View public", zh: "查看公开页" },
  edit: { en: "Edit", zh: "编辑" },
  unlist: { en: "Unlist", zh: "下架" },
  relist: { en: "Re-list", zh: "重新上架" },
  delete: { en: "Delete", zh: "删除" },
  deleteTitle: { en: "Delete product?", zh: "确认删除商品？" },
  deleteBody: (title: string) => ({
    en: `"${title}" will be removed from your shop. Existing orders are unaffected. Contact admin to restore.`,
    zh: `商品「${title}」将从你的店铺移除，买家不再能看到。已售出的订单不受影响。此操作可联系平台 admin 恢复。`,
  }),
  changedTo: {
    active: { en: "Re-listed", zh: "已重新上架" },
    paused: { en: "Unlisted", zh: "已下架" },
    deleted: { en: "Deleted", zh: "已删除" },
  },
};

export const salesTexts = {
  orders: { en: "Orders", zh: "总订单" },
  net: { en: "Net", zh: "创作者实得" },
  // The amount arrives as finished text and only the unit is added: "1,200" becomes "Gross 1,200
  // Quon". Rounding and separators are up to the caller.
  gross: (amount: string) => ({ en: `Gross ${amount} Quon`, zh: `总销售额 ${amount} Quon` }),
  none: { en: "No sales yet", zh: "暂无销售记录" },
  // The number is a string, so leading zeros survive: "007" gives "Deliver to Zumi:007".
  deliverTo: (number: string) => ({ en: `Deliver to Zumi:${number}`, zh: `收货人 Zumi:${number}` }),
};

export const settingsTexts = {
  name: { en: "Shop name", zh: "店铺名称" },
  namePlaceholder: { en: "e.g. Mia's AI Shop", zh: "如：小雨 的 AI 铺" },
  bio: { en: "Shop bio", zh: "店铺简介" },
  bioPlaceholder: { en: "Describe your shop...", zh: "介绍你的店铺..." },
  avatar: { en: "Shop avatar URL", zh: "店铺头像 URL" },
  avatarHint: { en: "Defaults to a fallback icon", zh: "未设置则显示默认图标" },
  cover: { en: "Shop cover URL", zh: "店铺封面 URL" },
  coverHint: { en: "Recommended 1920×480", zh: "推荐尺寸 1920×480" },
  uploadAvatar: { en: "Upload an avatar", zh: "上传头像" },
  uploadCover: { en: "Upload a cover", zh: "上传封面" },
  ownPicturesOnly: {
    en: "Pictures from other sites are not shown. Upload this one instead.",
    zh: "其他网站的图片不会显示，请改为上传。",
  },
  link: { en: "Public shop URL", zh: "店铺公开链接" },
  copy: { en: "Copy", zh: "复制" },
  copied: { en: "Shop URL copied", zh: "已复制店铺链接" },
  copyFailed: { en: "Could not copy", zh: "复制失败" },
  open: { en: "Open", zh: "打开" },
  noNumber: { en: "No Zumi number bound to this account", zh: "你的 Zumi 号未绑定，无法生成店铺链接" },
  save: { en: "Save settings", zh: "保存设置" },
  saving: { en: "Saving...", zh: "保存中..." },
  saved: { en: "Shop settings saved", zh: "店铺设置已保存" },
};
