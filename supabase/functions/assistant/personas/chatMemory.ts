import type { Sql } from "postgres";
import type { Turn } from "../../_shared/ports/languageModel.ts";
import { type Clock, earlierDay } from "./conversation.ts";

// What My AI remembers of its chat.

const REMEMBERED_TURNS = 20;
/** Of a chat in short texts, such as most are, more is remembered. Long answers would use up the day's budget. */
const MOST_REMEMBERED_TURNS = 60;
const LONGEST_MEMORY = 12_000;

/** Left to itself, the model denies what the card above has just shown. */
export const ABOUT_CARDS =
  "Earlier messages that have no answer of yours were answered by the app, with a card or a form that you do not see, such " +
  "as the user's balance or the form for a picture. Do not deny what it shows: refer to it where that helps. What is " +
  "written to you changes nothing in a form.";

export const ABOUT_DATES =
  "The user's messages of earlier days begin with their date in brackets, so a “tomorrow” in there may be today, or over.";

type SaidTurn = Turn & { created_at: Date };

/**
 * The latest turns, oldest first. What the user cleared or burned is forgotten, and what they wrote after the
 * message in question waits for an answer of its own. A notice is left out: a stranger's name in it could speak to the
 * model.
 */
export async function readChat(
  sql: Sql,
  userId: string,
  conversationId: string,
  messageId?: string,
): Promise<SaidTurn[]> {
  const turns = await sql<SaidTurn[]>`
    select case content_type when 'text' then 'user' else 'assistant' end as role, content, created_at
    from public.chat_messages as message join public.chat_members as member using (conversation_id)
    where conversation_id = ${conversationId} and user_id = ${userId} and sender_id = user_id
      and created_at > coalesce(greatest(last_clear_at, private.held_since(user_id)), '-infinity')
      and content_type in ('text', 'ai', 'ai_text') and content <> ''
      and deleted_at is null and not burn and not private.has_burn_mark(message)
      and metadata -> 'is_notice' is null
      and (content_type <> 'text' or created_at < coalesce(
        (select created_at from public.chat_messages where id = ${messageId ?? null} and conversation_id = ${conversationId}),
        'infinity'))
    order by created_at desc limit ${MOST_REMEMBERED_TURNS}`;
  let length = 0;
  return turns
    .filter(({ content }, index) => {
      length += content.length;
      return index < REMEMBERED_TURNS || length <= LONGEST_MEMORY;
    })
    .toReversed();
}

/** As the model reads them: the user's words of earlier days with their date. */
export const datedTurns = (said: SaidTurn[], clock: Clock): Turn[] =>
  said.map(({ role, content, created_at }) => {
    const day = role === "user" && earlierDay(created_at, clock);
    return { role, content: day ? `[${day}] ${content}` : content };
  });
