/*
 * Holds the wording of the publish steps in both languages, with a label for each known type of
 * post.
 */
import { type Text, untranslated } from "@/core/language/text";

const PUBLISH_TYPE_LABELS = new Map<string, Text>([
  ["moments", { en: "Moment", zh: "时光" }],
  ["live", { en: "Live", zh: "直播" }],
  ["blog", { en: "Blog", zh: "博客" }],
  ["product", { en: "Product", zh: "新品" }],
  ["news", { en: "News", zh: "新闻" }],
]);

export const texts = {
  finishAndPublish(type: string) {
    // A type without a label is shown as it is, so “podcast” gives “Finish & Publish podcast”,
    // while “live” gives “Finish & Publish Live” and “完成并发布直播”.
    const { en, zh } = PUBLISH_TYPE_LABELS.get(type) ?? untranslated(type);
    return { en: `Finish & Publish ${en}`, zh: `完成并发布${zh}` };
  },
  whereTo: { en: "Where to publish?", zh: "发布到哪里?" },
  connected: { en: "Connected ✓", zh: "已连接 ✓" },
  notConnected: { en: "Not connected", zh: "未连接" },
  back: { en: "Back", zh: "返回" },
  next: { en: "Next", zh: "下一步" },
  notPublished: { en: "Not published yet", zh: "尚未发布" },
  view: { en: "View", zh: "查看" },
  linkComingSoon: { en: "Link coming soon", zh: "链接即将可用" },
  watermark: {
    en: "Watermark locked · QR can be turned off in settings",
    zh: "水印不可关闭 · 二维码可在设置中关闭",
  },
  goOn: { en: "Go to the Create page", zh: "前往创作页" },
};
