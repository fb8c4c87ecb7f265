/**
 * Holds the QR scanner's wording, each entry with its English and Chinese text side by side, so
 * that a new entry carries both languages.
 */
export const texts = {
  title: { en: "Scan QR", zh: "扫一扫" },
  close: { en: "Close", zh: "关闭" },
  hint: { en: "Place QR code inside the frame", zh: "将二维码放入框内自动识别" },
  noCamera: { en: "Cannot access camera", zh: "无法访问摄像头" },
  cameraRefused: {
    en: "Allow the camera in the settings, then open the scanner again.",
    zh: "请在设置中允许使用摄像头，再重新打开扫一扫。",
  },
  openLink: { en: "Open link?", zh: "打开链接？" },
  open: { en: "Open", zh: "打开" },
  unrecognized: { en: "Unrecognized QR", zh: "未识别的二维码" },
};
