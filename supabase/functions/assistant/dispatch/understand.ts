import type { Sql } from "postgres";
import { z } from "zod";
import { parseJson } from "../../_shared/parseJson.ts";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { withinLimitAt } from "../../_shared/rateLimit.ts";
import { chosenNumber } from "./chosenNumber.ts";
import { classify } from "./classify.ts";
import { knowsAll } from "./cue.ts";
import { DESCRIPTIONS } from "./descriptions.ts";
import type { Intent } from "./intents.ts";
import { proposeNumber } from "./proposeNumber.ts";
import { read, recognise } from "./recognise.ts";
import { needsPlatformGrant, withoutPlatformGrant } from "./rules/admin.ts";
import { readUtterance, type Speaker, type Utterance } from "./utterance.ts";
import { changeOfMind } from "./wishes.ts";
import { numbersIn } from "./zumiNumbers.ts";

type Means = { sql: Sql; port(name: "languageModel"): LanguageModelPort };

/**
 * How often the model is asked about one user's texts. An opinion costs as much as several answers, for which whoever talks
 * all day in another language would have no budget left.
 */
const OPINIONS = { calls: 100, seconds: 24 * 3600 };

/** Numbers beyond these are known only when the text names them. */
const NUMBERS_READ = 100;

async function readSpeaker(sql: Sql, userId: string, message: string): Promise<Speaker> {
  const [speaker] = await sql<[Speaker]>`
    with held as (
      select zumi_number, status from number_marketplace
      where holder_user_id = ${userId} and status in ('OWNED', 'LISTED', 'active')
      order by zumi_number = any(${message.match(/\d{5,11}/g) ?? []}) desc, created_at limit ${NUMBERS_READ}
    )
    select private.quon_per_usd()::float as "quonPerUsd",
      (select language !~ '^(en|zh)' from user_profiles where user_id = ${userId}) as "isForeign",
      array(select zumi_number from held where status = 'OWNED') as owned,
      array(select zumi_number from held where status = 'OWNED' and not exists (
        select from users where user_id = ${userId} and held.zumi_number in (users.zumi_number, benefit_zumi_number)
      )) as spare,
      array(select zumi_number from held where status <> 'OWNED') as listed`;
  return speaker;
}

/** Whether the text would buy a number if one had been spoken of before: "Buy it". */
const buysWhatWasSpokenOf = (utterance: Utterance) =>
  numbersIn(utterance).length === 0 &&
  recognise({ ...utterance, speaker: { ...utterance.speaker, spokenOf: "it" } })?.intent ===
    "assets.number.buy";

/** Where a text was said. What was written after its own row, if that is known, cannot be what it means. */
type Place = { chatId: string; messageId: string | null };

/**
 * What the user and My AI have said there before, the latest first. A mail or a notice is none of it. Another's chat, or
 * an AI thread's id, gives nothing.
 */
const saidBefore = (sql: Sql, userId: string, { chatId, messageId }: Place) => sql`
  select message.id, content, content_type, metadata, message.created_at
  from chat_messages as message join chat_members as member using (conversation_id)
    join chat_conversations as chat on chat.id = conversation_id
  where conversation_id = ${chatId} and member.user_id = ${userId} and message.deleted_at is null
    and sender_id = ${userId} and content_type in ('text', 'ai', 'ai_text', 'intent')
    and metadata -> 'is_notice' is null
    and message.created_at > coalesce(greatest(
      member.last_clear_at, private.held_since(member.user_id), case when chat.type = 'group' then member.joined_at end
    ), '-infinity')
    and (content_type <> 'text' or message.created_at <= coalesce(
      (select created_at from chat_messages where id = ${messageId} and conversation_id = ${chatId}), 'infinity'))
  order by message.created_at desc limit 30`;

/** The number that the chat had spoken of last. The example in My AI's own question is not for sale. */
async function numberSpokenOf(sql: Sql, userId: string, place: Place) {
  const [latest] = await sql<{ zumi_number: string }[]>`
    select substring(content from '\\m\\d{11}\\M') as zumi_number from (${saidBefore(sql, userId, place)}) as said
    where content ~ '\\m\\d{11}\\M' and not (content_type = 'intent' and content like '%"inline_error"%')
    order by created_at desc limit 1`;
  return latest?.zumi_number;
}

/** What My AI has answered last. */
export const lastSchema = z.object({
  intent: z.string(),
  result_type: z.string(),
  user_text: z.string().max(10_000),
  result: z.looseObject({ awaits_answer: z.boolean().optional(), message: z.string().optional() }),
});
type LastRequest = z.infer<typeof lastSchema>;

/** An answer and a correction are short, as "the second one, 21150001234". */
const LONGEST_ADDITION = 60;
/** What is made goes on in a task of its own, and may have been paid for. */
const CORRECTED_HERE = ["inline_complete", "number_market_action", "asset_action"];

/** Stands around the right detail: "it should be French", "how about French?" */
const INSISTING =
  /^(?:i (?:said|mean)|it(?:'s| is| should be)|(?:how|what) about|我是[说指]|(?:我[说指]的)?(?:应该)?是) ?|\?$/gi;

/**
 * Whether a text takes back a detail of the request and says no more than the right one: "No, I meant French", but not
 * "Sorry, how do you say that in French?"
 */
function corrects(said: string, intent: string): boolean {
  const change = changeOfMind(`…, ${said}`);
  const cues = DESCRIPTIONS.find(({ name }) => name === intent)?.cues;
  if (change?.before !== "…" || !cues) return false;
  const { clauses } = readUtterance(change.after.replace(INSISTING, ""));
  return clauses.every(
    ({ words, manner }) => (manner === "bare" || manner === "wish") && knowsAll(cues, words),
  );
}

/**
 * The request that waits for an answer or a correction until its user says something else, whatever comes into the chat,
 * such as the card of a task, which names no intent.
 */
async function lastRequest(sql: Sql, userId: string, { typed }: Utterance, place: Place) {
  const [latest] = await sql<{ content: string }[]>`
    with said as (${saidBefore(sql, userId, place)})
    select content from said as request
    where content_type = 'intent' and content like '%"intent":%' and metadata ->> 'offer' is null and not exists (
      select from said as other
      where other.content_type = 'text' and other.created_at > request.created_at
        and other.id is distinct from ${place.messageId} and btrim(other.content) <> ${typed})
    order by created_at desc limit 1`;
  return parseJson(latest?.content ?? "", lastSchema);
}

/** Is as good as pressing "Yes" where My AI has asked whether to start a task. */
const AGREES =
  /^((yes+|yeah|yep|yup|sure|ok(ay)?|please( do)?|do it|go ahead|start|好[的啊呀吧]?|要的?|是的?|对|嗯|行|可以|开始吧?)[ ,!.~。]*)+$/i;

/**
 * The text as an addition to the last request. It answers what My AI has asked back: "Sell my number." "Which number: A
 * or B?" "The second one". Or it corrects a detail: "Switch to Spanish." "No, I meant French".
 */
function understandAddition(last: LastRequest, { typed, said, speaker }: Utterance): Intent | null {
  if (last.result_type === "task_confirmation" && AGREES.test(said))
    return { ...last, result_type: "task_card" };
  const { awaits_answer, message = "" } = last.result;
  if (!awaits_answer && !(CORRECTED_HERE.includes(last.result_type) && corrects(said, last.intent)))
    return null;

  const number = awaits_answer && chosenNumber(said, message.match(/\b\d{11}\b/g) ?? []);
  const understood = (text: string) => recognise(readUtterance(text, speaker));
  const user_text = `${last.user_text}, ${number || typed}`;
  const whole = understood(user_text);
  if (whole?.intent !== last.intent || whole.result_type === "inline_error") return null;
  if (awaits_answer) return { ...whole, user_text };
  // "No, thanks" corrects nothing.
  const isSame = JSON.stringify(whole.result) === JSON.stringify(understood(last.user_text)?.result);
  return isSame ? null : { ...whole, user_text };
}

type Context = {
  chatId?: string | null;
  messageId?: string | null;
  /** For a place that is no chat: what My AI has answered there last. */
  last?: LastRequest;
};

/** What this user's text asks for; null for ordinary talk. What it leaves out is looked for in the chat, if one is given. */
export async function understand(
  { sql, port }: Means,
  userId: string,
  message: string,
  { chatId, messageId = null, last }: Context = {},
): Promise<Intent | null> {
  const speaker = await readSpeaker(sql, userId, message);
  const utterance = readUtterance(message, speaker);
  const place = chatId ? { chatId, messageId } : undefined;
  if (place && buysWhatWasSpokenOf(utterance)) speaker.spokenOf = await numberSpokenOf(sql, userId, place);

  const reading = read(utterance);
  // "The one ending in 88" alone would search the market.
  const mayAnswer =
    utterance.said.length <= LONGEST_ADDITION &&
    (!reading.isKnown || reading.intent?.intent === "assets.number.search_market");
  const request = mayAnswer && (last ?? (place && (await lastRequest(sql, userId, utterance, place))));
  const answered = request ? understandAddition(request, utterance) : null;
  const isAsked = reading.isOpen && !answered && (await withinLimitAt(sql, "opinions", userId, OPINIONS));
  const opinion = isAsked ? await classify(() => port("languageModel"), utterance) : undefined;
  const intent = answered ?? (opinion === undefined ? reading.intent : opinion);
  if (!intent) return null;
  if (!needsPlatformGrant(intent)) return proposeNumber(sql, intent);
  const [{ granted }] = await sql<
    [{ granted: boolean }]
  >`select public.is_platform_admin(${userId}) as granted`;
  return granted ? intent : withoutPlatformGrant(intent, utterance);
}
