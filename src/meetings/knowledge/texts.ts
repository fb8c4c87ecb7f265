import type { RefusalWords } from "@/core/backend/explainFailure";

export const textRule = "zhAndTw";

export const texts = {
  addText: { en: "Add text", zh: "输入文本" },
  upload: { en: "Upload .txt/.md", zh: "上传 .txt/.md" },
  formats: {
    en: "MVP supports text + .txt/.md (PDF/DOCX coming)",
    zh: "MVP 仅支持文本与 .txt/.md(PDF/DOCX 即将支持)",
  },
  none: { en: "No knowledge items yet", zh: "还没有任何知识素材" },
  ungrouped: { en: "Ungrouped", zh: "未分组" },
  sheetTitle: { en: "Add knowledge text", zh: "添加知识文本" },
  label: { en: "Label (optional)", zh: "标签(可选,如:产品介绍)" },
  text: { en: "Paste or type text...", zh: "粘贴或输入文本..." },
  submit: { en: "Submit", zh: "提交" },
  tooShort: { en: "Too short", zh: "内容太短" },
  wrongFormat: { en: "Only .txt / .md", zh: "仅支持 .txt / .md" },
  tooLarge: { en: "File too large (max 200KB)", zh: "文件过大 (上限 200KB)" },
  imported: (chunks: number) => ({ en: `Imported ${chunks} chunks`, zh: `已导入 ${chunks} 个片段` }),
  importFailed: { en: "Import failed", zh: "导入失败" },
};

export const refusals: RefusalWords = {
  knowledge_base_full: { en: "This knowledge base is full.", zh: "知识库已满" },
};
