import { studioRefusals } from "../../_shared/catalogues/studioRefusals.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import type { StudioTask } from "./studioTask.ts";

type Sql = Pick<Context, "sql">;
export type Text = { en: string; zh: string };
type Message = { id: string; content_type: string; content: string; media_url?: string; metadata?: object };

type Ending = {
  /** Where the task goes from "generating". */
  phase: string;
  columns?: { status?: string; current_step?: number; result_url?: string | null };
  fields?: Record<string, string | null>;
  /** What the chat hears of it: a line of the assistant's, or a message. */
  tells: Text | Message;
};

async function messageOf({ sql }: Sql, { user_id }: StudioTask, tells: Ending["tells"]): Promise<Message> {
  if ("content" in tells) return tells;
  const [profile] = await sql`select language from user_profiles where user_id = ${user_id}`;
  const content = profile?.language === "zh" ? tells.zh : tells.en;
  return { id: crypto.randomUUID(), content_type: "ai", content };
}

/**
 * Moves a task on and tells its My AI chat, in one step and only once. Does nothing if its owner has stopped the
 * work. The next generation starts a clip of its own.
 */
export async function endGeneration(context: Sql, task: StudioTask, ending: Ending): Promise<void> {
  const { sql } = context;
  const {
    id,
    content_type,
    content,
    media_url = null,
    metadata,
  } = await messageOf(context, task, ending.tells);
  const { phase, fields, columns } = ending;
  await sql`
    with ended as (
      update chat_tasks
      set draft_data = draft_data || ${sql.json({ ...fields, status_phase: phase, generating_since: null, gen_progress_at: 0 })},
        expires_at = now() + interval '7 days', ${sql({ result_url: null, ...columns })}
      where id = ${task.id} and status not in ('completed', 'cancelled') and draft_data ->> 'status_phase' = 'generating'
      returning id, user_id, chat_id
    ), released as (
      update private.video_predictions as prediction set start_key = null from ended
      where prediction.user_id = ended.user_id and prediction.start_key = 'task:' || ended.id
    )
    insert into chat_messages (id, conversation_id, sender_id, content_type, content, media_url, metadata)
    select ${id}::uuid, chat_id, user_id, ${content_type}, ${content}, ${media_url}, ${sql.json(metadata ?? null)}::jsonb
    from ended join chat_conversations as chat on chat.id = chat_id
    where chat.kind = 'my_ai' and chat.created_by = user_id`;
}

const REASONS = new Map<string, Text>(Object.entries(studioRefusals));

/** Why a generation failed, for a line of the chat. */
export const reasonOf = (code: string) => REASONS.get(code) ?? studioRefusals.abandoned;
