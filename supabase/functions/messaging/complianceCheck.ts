import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";
import { holdsKeyword } from "./holdsKeyword.ts";

/** By the time a red packet or a transfer is announced, its money has moved. */
const MONEY_MARKER = /^(?:🧧RP|💸XF)::[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}$/iu;

/** A refusal without a reply would not stop the message, so one stands ready for an empty pool. */
const FALLBACK_REPLY = {
  en: "This message can't be sent. Could you put it another way?",
  zh: "这条消息无法发送，换个说法好吗？",
};

type Keyword = Record<"keyword" | "category" | "action" | "region_scope", string> & { severity: number };

type Decision = { allow: boolean; category?: string; reply?: string };

const ALLOWED: { data: Decision } = { data: { allow: true } };

// Clients send a message whose check failed, so a limit on calls or length would be a way around it.
export const complianceCheck = userFunction({
  name: "compliance-check",
  input: z.object({
    text: z.string(),
    /** The log names no chat. */
    conversation_id: z.string().optional(),
    entry_point: z.enum(["direct_chat", "group_chat"]).default("direct_chat"),
    language: z.enum(["en", "zh"]).default("en"),
  }),
  async handle({ input: { text, entry_point, language }, sql }) {
    if (MONEY_MARKER.test(text)) return ALLOWED;

    const comparable = text.normalize("NFKC").toLowerCase().replace(/\s+/g, " ");
    const candidates = await sql<Keyword[]>`
      select * from (
        select category, severity, action, region_scope,
          regexp_replace(lower(normalize(keyword, nfkc)), '\\s+', ' ', 'g') as keyword
        from public.compliance_keywords where enabled
      ) as enabled_keywords
      where strpos(${comparable}, keyword) > 0 order by severity desc`;
    const hit = candidates.find(({ keyword }) => holdsKeyword(comparable, keyword));
    if (!hit) return ALLOWED;

    const { category, severity, action, region_scope } = hit;
    const [response] = await sql<{ response_text: string }[]>`
      with logged as (
        insert into public.compliance_log (category, severity, action_taken, entry_point, direction, region)
        values (${category}, ${severity}, ${action}, ${entry_point}, 'outbound', ${region_scope})
      )
      select response_text from public.compliance_responses
      where enabled and category = ${category} and language = ${language}
      order by random() limit 1`;
    return { data: { allow: false, category, reply: response?.response_text ?? FALLBACK_REPLY[language] } };
  },
});
