/**
 * Holds the wording of the share sheet, its toasts and the caption painted onto the card, as pairs
 * of English and Chinese.
 */
export const textRule = "zhAndTw";

/**
 * The English labels of the four options also serve as their list keys in the sheet, so they must
 * differ from each other.
 */
export const texts = {
  title: { en: "Share to", zh: "分享到" },
  qrCode: { en: "QR code of the link", zh: "链接二维码" },
  carriesQr: { en: "Every share carries your Zumi QR", zh: "每次分享都附带你的 Zumi 二维码" },
  moreOptions: { en: "More options", zh: "更多方式" },
  shareCard: { en: "Share card", zh: "分享卡(带QR)" },
  saveImage: { en: "Save image", zh: "保存图片" },
  system: { en: "System", zh: "系统分享" },
  copyLink: { en: "Copy link", zh: "复制链接" },
  cardCaption: { en: "Scan to view / add me", zh: "扫码查看 / 加我为好友" },

  copied: { en: "Link copied", zh: "链接已复制" },
  copiedForWeChat: { en: "Link copied — paste into WeChat", zh: "链接已复制 · 粘贴到微信即可分享" },
  cardSaved: { en: "Share card saved", zh: "分享卡已保存" },
  cardUnsaved: { en: "The app can't save pictures on this phone", zh: "App 无法在此手机上保存图片" },
  cardFailed: { en: "Failed to render card", zh: "生成分享卡失败" },
};
