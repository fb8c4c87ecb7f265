/**
 * Holds the wording of the document step in English and Chinese, together with the rule that
 * UploadArea hands to useText. The keys under types match the values of DOCUMENT_TYPES, so a type
 * can index its label, and a new type needs an entry here.
 */
export const textRule = "zhAndTw";

/**
 * The 10MB in limits and tooLarge is written out in both languages, not derived from
 * DOCUMENT_MAX_BYTES, so a change of the limit has to be repeated here.
 */
export const documentTexts = {
  testMode: {
    en: "Test mode: any uploaded image is auto-approved (mock OCR confidence 0.95).",
    zh: "测试模式：上传任意图片即自动通过（mock OCR 置信度 0.95）。",
  },
  type: { en: "Document type", zh: "证件类型" },
  types: {
    passport: { en: "Passport", zh: "护照" },
    id_card_cn: { en: "CN ID", zh: "中国身份证" },
    drivers_license: { en: "Driver's License", zh: "驾照" },
  },
  upload: { en: "Tap to upload", zh: "点击上传证件照片" },
  limits: { en: "JPG / PNG · max 10MB", zh: "JPG / PNG · 最大 10MB" },
  uploading: { en: "Uploading...", zh: "上传中..." },
  privacy: { en: "Encrypted storage; used only for verification.", zh: "证件信息加密存储，仅用于身份核验。" },
  tooLarge: { en: "File exceeds 10MB", zh: "文件超过 10MB" },
  failed: { en: "Upload failed", zh: "上传失败" },
  approvedToast: { en: "Auto-approved ✅", zh: "证件已自动通过 ✅" },
  pendingToast: { en: "Submitted, pending review", zh: "已提交，等待人工审核" },
  approved: { en: "Auto-approved", zh: "自动通过" },
  pending: { en: "Submitted, pending review", zh: "已提交，等待审核" },
  backToHub: { en: "Back to KYC hub", zh: "返回认证中心" },
};
