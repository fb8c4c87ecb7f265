import type { Intent } from "../intents.ts";
import { ASK, type Rule, rule } from "../rule.ts";

const FORMAT = "(pdf|word|docx?|excel|xlsx?|spreadsheet|表格)";

const DOCUMENTS = [
  {
    doc_type: "wallet_ledger",
    name: "钱包账单",
    en: "(wallet|account|quon) (statement|ledger)|my statement|(wallet|transaction) history|transactions",
    zh: "(钱包|账户)的?(账单|流水|明细|对账单)|账单|交易记录",
  },
  { doc_type: "meeting_notes", name: "会议纪要", en: "meeting (notes|minutes)", zh: "会议(纪要|记录)" },
  {
    doc_type: "business_district_rules",
    name: "商圈规则",
    en: "(b-|business )?circle rules",
    zh: "商圈的?规则",
  },
  { doc_type: "vip_rules", name: "VIP 规则", en: "vip rules", zh: "(vip|会员)的?规则" },
  {
    doc_type: "ecosystem_intro",
    name: "Zumi 生态介绍",
    en: "(zumi( ecosystem)?|platform|ecosystem) (intro|introduction|overview)|introduction to zumi",
    zh: "(zumi(生态)?|平台|生态)的?(介绍|简介)",
  },
];

function formatOf(words: string): string {
  if (/excel|xls|spreadsheet|表格/i.test(words)) return "xlsx";
  return /\b(word|docx?)\b/i.test(words) ? "docx" : "pdf";
}

function documentRule({ doc_type, name, en, zh }: (typeof DOCUMENTS)[number]): Rule {
  const make = "(generate|create|make|export|download|write|prepare|get|send|give)( me)?";
  const titled = `((an?|the|my) )?(${FORMAT} (of (the|my) )?)?(${en})`;
  const inFormat = ` ((as|in|to) (an? )?)?${FORMAT}( file| document| format)?`;
  const makeZh = "(生成|导出|下载|制作|整理|做|出|写)";
  const titledZh = `(一?[份个张])?(我的)?(${FORMAT}(格式|版)?的?)?(${zh})`;
  const inFormatZh = `,?(的|为|成|到)?${FORMAT}(格式|文件|文档|表格|版)?`;
  return rule(
    [
      `${make} ${titled}(${inFormat}| document| file)?`,
      `${titled}${inFormat}`,
      `${makeZh}${titledZh}(${inFormatZh}|文档)?`,
      `[把将]?${titledZh}${makeZh}?${inFormatZh}`,
      // A statement is a document by its name alone.
      ...(doc_type === "wallet_ledger"
        ? [`${ASK.en}((an? |my )?(wallet|account)|my) statement|(一份)?(我的)?钱包对?账单`]
        : []),
    ],
    (_, { words }): Intent => ({
      intent: "document.generate",
      result_type: "document_generate",
      result: { name_cn: `生成${name}`, spec: { doc_type, format: formatOf(words) } },
    }),
  );
}

export const documentRules = DOCUMENTS.map(documentRule);
