/*
 * Offers five kinds of document as files, each recognised by its own names together with a word
 * for a file or for making one. One table drives everything: every row becomes a description whose
 * answer carries the row's doc_type and the chosen format. The wallet statement is the exception,
 * with extra cues that need no file word and a check in its answer that turns down requests for
 * things that cannot be had as a file.
 */
import { likely, named, surely } from "../cue.ts";
import type { Description } from "../description.ts";
import { choice } from "../slots.ts";
import { IMAGE, MICROFILM, SLIDE_DECK, VIDEO } from "../taskKinds.ts";
import { LOOK, WANT } from "../vocabulary.ts";
import { anyOf, mentions } from "../words.ts";

/**
 * The keys are the format values that are sent, the patterns are how people say them. FILE is
 * built from the same patterns, so a format added here also becomes a word for a file.
 */
const FORMATS = { xlsx: "excel|xlsx?|spreadsheet|表格", docx: "word|docx?", pdf: "pdf" };
const FILE = `${Object.values(FORMATS).join("|")}|doc(ument)?|file|csv|copy|download(able)?|print(able|out)?|文[档件]|电子版`;
const EXPORT = anyOf(
  "generate|create|make|produce|export|download|write up|prepare|save|print",
  "[发给]我|生成|导[出成个一]来?|下载|制作|整理|打印|打一?份|[做出]一?[个份]",
);
const BESIDE = anyOf(
  "as|in|into|of|from|with|about|explaining|format|send|get|give",
  "(last|latest|recent)( meeting| call| month)?|for .+",
  "一?[份张]|昨天|格式|上次|刚才|最近|[这上本]个?月|今年|[版成为到发]",
);

/**
 * Appears in the names of the ledger and in both of its extra cues, so one change reaches all
 * three.
 */
const STATEMENT = anyOf(
  "(wallet|account|quon|my|monthly) statements?",
  "statement (of|for) (all )?(my|the) (wallet|account|payments|transactions|spending)",
  "钱包对?账单|对账单",
);

/** Nothing makes a file of these, and whoever asks for one wants no wallet statement. */
const NO_DOCUMENT = mentions(
  anyOf(
    "contacts?|friends?|friend list|chats?|conversation|messages|cv|resume|好友|通讯录|聊天|对话|简历",
    // Not products and livestreams, whose income the statement lists.
    ...[IMAGE, MICROFILM, SLIDE_DECK, VIDEO].flatMap(({ thing }) => [thing.en, thing.zh]),
  ),
);

/**
 * The called patterns may be loose because the cue also wants a file or export word. Any word
 * before "meeting" will do for the notes, as in "export yesterday's meeting".
 */
const DOCUMENTS = [
  {
    doc_type: "wallet_ledger",
    en: "wallet statement",
    zh: "钱包账单",
    called: anyOf(
      `${STATEMENT}|((wallet|account|quon) )?ledger`,
      "(wallet|transaction|payment|spending|quon) (history|records?|activity)|transactions|my payments|ins and outs|in and out of my wallet",
      "(钱包|账户|交易|收支|消费|quon)的?(账单|账目|台账|流水|明细|记录|收支)|账单|流水",
    ),
  },
  {
    doc_type: "meeting_notes",
    en: "meeting notes",
    zh: "会议纪要",
    called: anyOf(
      "(meeting|call) (notes|minutes|summary)|\\S+ meeting|(notes|minutes) (of|from|for) (\\S+ ){1,3}(meeting|call)",
      "会议的?(纪要|记录)|纪要",
    ),
  },
  {
    doc_type: "business_district_rules",
    en: "circle rules",
    zh: "商圈规则",
    called: anyOf(
      "business districts?|(b-|business )?(circles?|district) rules",
      "rules (of|for) (the )?(business |referral )?(circle|district)s?",
      "商圈.{0,3}规[则定]",
    ),
  },
  {
    doc_type: "vip_rules",
    en: "VIP rules",
    zh: "VIP 规则",
    called: "vip (level )?rules|rules (of|for) (the )?vip|(vip|会员)(等级)?的?(规[则定]|制度)",
  },
  {
    doc_type: "ecosystem_intro",
    en: "Zumi introduction",
    zh: "Zumi 生态介绍",
    called: anyOf(
      "(zumi( ecosystem)?|platform|ecosystem) (intro|introduction|overview)",
      "(intro(duction)?|overview) (to|of) zumi|introduc(es|ing) zumi",
      "(zumi( ?chat|生态)?|平台|生态)的?(介绍|简介)|介绍zumi",
    ),
  },
];

/**
 * The doc_type goes into the description's name as well, which keeps the five names distinct. A
 * new row needs no further code unless it should be recognised without a file word.
 */
export const documents = DOCUMENTS.map(
  ({ doc_type, en, zh, called }): Description => ({
    name: `document.generate:${doc_type}`,
    about: `get the ${en} as a file`,
    examples: [`Export the ${en} as a PDF`, `生成${zh}`],
    slots: { format: choice(FORMATS) },
    cues: [
      surely([called, `${FILE}|${EXPORT}`]),
      // A statement is a document by its name alone.
      ...(doc_type === "wallet_ledger"
        ? [likely([STATEMENT, `${WANT}|${LOOK}`], { may: [BESIDE] }), named(`${STATEMENT}|statement`)]
        : []),
    ],
    // Without a format the file is a PDF. Null comes back only for the ledger, when something like
    // chats or friends is mentioned and no word of payments is. "Export my transactions with
    // friends" mentions friends, but "transactions" is among the ledger's names, so the statement
    // is still made.
    answer: ({ format = "pdf" }, { words }) =>
      doc_type === "wallet_ledger" &&
      NO_DOCUMENT(words.toLowerCase()) &&
      !mentions(`${called}|statement|payments?|转[给账]`)(words.toLowerCase())
        ? null
        : {
            intent: "document.generate",
            result_type: "document_generate",
            result: { name_cn: `生成${zh}`, spec: { doc_type, format } },
          },
  }),
);
