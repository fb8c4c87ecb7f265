import type { Text } from "@/core/language/text";

const DOC_TYPE_LABELS = new Map<string | undefined, Text>([
  ["wallet_ledger", { en: "Wallet ledger", zh: "钱包账单" }],
  ["meeting_notes", { en: "Meeting notes", zh: "会议纪要" }],
  ["business_district_rules", { en: "B-Circle rules", zh: "商圈规则" }],
  ["vip_rules", { en: "VIP rules", zh: "VIP 规则" }],
]);
const INTRODUCTION_LABEL = { en: "Zumi Ecosystem intro", zh: "Zumi 生态介绍" };

export const texts = {
  ready(docType: string | undefined, format: string) {
    const label = DOC_TYPE_LABELS.get(docType) ?? INTRODUCTION_LABEL;
    return { en: `Ready to generate: ${label.en} (${format})`, zh: `准备生成：${label.zh} (${format})` };
  },
  generate: { en: "Generate & send", zh: "生成并发到聊天" },
  failed: (reason: string) => ({
    en: `Generation failed: ${reason || "unknown"}`,
    zh: `生成失败：${reason || "未知错误"}`,
  }),
  lifetime: { en: "7-day link", zh: "7 天有效" },
  preview: { en: "Preview", zh: "预览" },
  download: { en: "Download", zh: "下载" },
};
