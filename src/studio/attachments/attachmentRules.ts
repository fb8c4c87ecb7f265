import { File, FileSpreadsheet, FileText, Image } from "lucide-react";
import type { Text } from "@/core/language/text";

/** What a type of task takes, and what it can use a file for. */
export interface AttachmentRules {
  type: "image" | "ppt";
  roles: Record<string, Text>;
  defaultRole: string;
  accept: string;
  megabytes: number;
}

export const taskAttachmentRoles = {
  image: {
    type: "image",
    roles: {
      reference: { en: "reference", zh: "参考" },
      mask: { en: "mask", zh: "遮罩" },
      style_reference: { en: "style", zh: "风格" },
    },
    defaultRole: "reference",
    accept: "image/*",
    megabytes: 10,
  },
  ppt: {
    type: "ppt",
    roles: {
      logo: { en: "Logo", zh: "Logo / 公司标志" },
      product_image: { en: "Product image", zh: "产品图" },
      brand_guide: { en: "Brand guide", zh: "品牌指南" },
      content_source: { en: "Content source", zh: "内容素材" },
      style_reference: { en: "Style reference", zh: "样式参考" },
      reference_layout: { en: "Layout reference", zh: "排版参考" },
      data_source: { en: "Data source", zh: "数据源" },
    },
    defaultRole: "content_source",
    accept: "image/*,.pdf,.doc,.docx,.xls,.xlsx,.csv,.txt,.md",
    megabytes: 20,
  },
} satisfies Record<string, AttachmentRules>;

/** A stored role that the task does not know is shown as its default. */
export const shownRole = ({ roles, defaultRole }: AttachmentRules, role: string) =>
  Object.hasOwn(roles, role) ? role : defaultRole;

export function attachmentKindIcon(kind: string) {
  if (kind === "image") return Image;
  if (kind === "spreadsheet") return FileSpreadsheet;
  return ["pdf", "doc", "text"].includes(kind) ? FileText : File;
}
