import { cue, named, wishFor } from "../cue.ts";
import type { Description } from "../description.ts";
import { choice } from "../slots.ts";
import { LOOK, WANT } from "../vocabulary.ts";

const FORMATS = { xlsx: "excel|xlsx?|spreadsheet|表格", docx: "word|docx?", pdf: "pdf" };
const FILE = `${Object.values(FORMATS).join("|")}|document|file|copy|文[档件]`;
const EXPORT =
  "generate|create|make|export|download|write( up)?|prepare|save|print|生成|导出来?|下载|制作|整理|打印|[做出写]";
const BESIDE =
  "as|in|into|of|from|with|about|explaining|format|send|get|give|(last|latest|recent)( meeting| call| month)?|for .+|一?[份张]|格式|上次|刚才|最近|[这上本]个?月|今年|[版成为到发]";

const STATEMENT =
  "(wallet|account|quon|my) statement|statement (of|for) (all )?my (wallet|account|payments|transactions|spending)|钱包对?账单|对账单";

const DOCUMENTS = [
  {
    doc_type: "wallet_ledger",
    en: "wallet statement",
    zh: "钱包账单",
    called: `${STATEMENT}|((wallet|account|quon) )?ledger|(wallet|transaction|payment) history|transactions|(钱包|账户|交易|收支)的?(账单|流水|明细|记录)|账单|流水`,
  },
  {
    doc_type: "meeting_notes",
    en: "meeting notes",
    zh: "会议纪要",
    called:
      "(meeting|call) (notes|minutes|summary)|(notes|minutes) (of|from) (my|the|our) (last )?(meeting|call)|会议的?(纪要|记录)",
  },
  {
    doc_type: "business_district_rules",
    en: "circle rules",
    zh: "商圈规则",
    called: "(b-|business )?(circles?|district) rules|商圈的?规则",
  },
  { doc_type: "vip_rules", en: "VIP rules", zh: "VIP 规则", called: "vip rules|(vip|会员)的?规则" },
  {
    doc_type: "ecosystem_intro",
    en: "Zumi introduction",
    zh: "Zumi 生态介绍",
    called:
      "(zumi( ecosystem)?|platform|ecosystem) (intro|introduction|overview)|introduction to zumi|(zumi(生态)?|平台|生态)的?(介绍|简介)",
  },
];

export const documents = DOCUMENTS.map(
  ({ doc_type, en, zh, called }): Description => ({
    name: `document.generate:${doc_type}`,
    about: `get the ${en} as a file`,
    examples: [`Export the ${en} as a PDF`, `生成${zh}`],
    slots: { format: choice(FORMATS) },
    cues: [
      cue([called, `${FILE}|${EXPORT}`], { may: [BESIDE], lenient: true }),
      wishFor([called, FILE], BESIDE, LOOK),
      // A statement is a document by its name alone.
      ...(doc_type === "wallet_ledger"
        ? [cue([STATEMENT, `${WANT}|${LOOK}`], { may: [BESIDE] }), named(STATEMENT)]
        : []),
    ],
    answer: ({ format = "pdf" }) => ({
      intent: "document.generate",
      result_type: "document_generate",
      result: { name_cn: `生成${zh}`, spec: { doc_type, format } },
    }),
  }),
);
