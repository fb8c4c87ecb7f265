import type { Sql } from "postgres";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { classify } from "./classify.ts";
import type { Intent } from "./intents.ts";
import { recognise } from "./recognise.ts";
import { needsPlatformGrant, withoutPlatformGrant } from "./rules/admin.ts";
import { readUtterance, type Utterance } from "./utterance.ts";

type Means = { sql: Sql; port(name: "languageModel"): LanguageModelPort };

/** The states in which a number of the user's own can be what these requests mean. */
const STATES_FOR: Partial<Record<string, string[]>> = {
  "assets.inheritance.setup": ["OWNED"],
  "assets.loan.apply": ["OWNED"],
  "assets.subgrant.create": ["OWNED"],
  "assets.number.list_for_sale": ["OWNED"],
  "assets.number.unlist": ["LISTED", "active"],
};

/** "Sell my number" needs no digits from someone who has only one. */
async function onlyNumberFor(sql: Sql, userId: string, { intent }: Intent) {
  const states = STATES_FOR[intent];
  if (!states) return undefined;
  const [first, second] = await sql<{ zumi_number: string }[]>`
    select zumi_number from number_marketplace
    where holder_user_id = ${userId} and status in ${sql(states)} limit 2`;
  return second ? undefined : first?.zumi_number;
}

/** Whether the text would buy a number if one had been spoken of before: "Buy it". */
const buysWhatWasSpokenOf = (utterance: Utterance) =>
  !/\d{5}/.test(utterance.said) &&
  recognise({ ...utterance, numberInContext: "it" })?.intent === "assets.number.buy";

/** The number that the chat spoke of last. Another's chat, or an AI thread's id, gives none. */
async function numberSpokenOf(sql: Sql, userId: string, chatId: string) {
  const [latest] = await sql<{ zumi_number: string }[]>`
    select substring(content from '\\m\\d{11}\\M') as zumi_number from (
      select message.content, message.created_at
      from chat_messages as message join chat_members as member using (conversation_id)
      where conversation_id = ${chatId} and member.user_id = ${userId} and message.deleted_at is null
        and message.created_at > coalesce(member.last_clear_at, '-infinity')
      order by message.created_at desc limit 30) as recent
    where content ~ '\\m\\d{11}\\M' order by created_at desc limit 1`;
  return latest?.zumi_number;
}

/** What this user's text asks for; null for ordinary talk. "It" is looked for in the chat, if one is given. */
export async function understand(
  { sql, port }: Means,
  userId: string,
  message: string,
  chatId?: string | null,
): Promise<Intent | null> {
  const utterance = readUtterance(message);
  const recognised = recognise(utterance);
  const numberInContext =
    chatId && buysWhatWasSpokenOf(utterance)
      ? await numberSpokenOf(sql, userId, chatId)
      : recognised && (await onlyNumberFor(sql, userId, recognised));
  if (numberInContext) return recognise({ ...utterance, numberInContext });

  const intent = recognised ?? (await classify(() => port("languageModel"), utterance));
  if (!intent || !needsPlatformGrant(intent)) return intent;
  const [{ granted }] = await sql<
    [{ granted: boolean }]
  >`select public.is_platform_admin(${userId}) as granted`;
  return granted ? intent : withoutPlatformGrant(intent, utterance);
}
