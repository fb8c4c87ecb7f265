import { studioRefusals } from "../../_shared/catalogues/studioRefusals.ts";
import { clipText } from "../../_shared/clipText.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { inLanguageOf, type Text } from "../inLanguageOf.ts";
import type { StudioTask } from "./studioTask.ts";

type Sql = Pick<Context, "sql">;

/** What was made, as a message of the chat, where it stays whatever becomes of its task. */
export type Made = {
  /** That of its making, so that it stands there once. */
  id: string;
  content_type: "image" | "video";
  content: string;
  media_url: string;
  metadata: { source: string } & Record<string, string | null>;
};

const LONGEST_CAPTION = 200;

/** A clip or a film, with its title below. The mark keeps one that begins with 🔥 from burning. */
export const videoMessage = (title: string, video: Omit<Made, "content_type" | "content">): Made => ({
  ...video,
  content_type: "video",
  content: title && `🎬 ${clipText(title, LONGEST_CAPTION)}`,
});

type Ending = {
  /** Where the task goes. */
  phase: string;
  columns?: { status?: string; current_step?: number; result_url?: string | null };
  fields?: Record<string, string | null>;
  made?: Made;
  /** What My AI says of it. */
  tells?: Text;
};

async function lineOf(context: Sql, { user_id }: StudioTask, tells: Text) {
  const content = await inLanguageOf(context, user_id, tells);
  return { id: crypto.randomUUID(), content_type: "ai", content };
}

/** Posts to the chat of each task, if that is its owner's My AI chat. What stands there already is not posted again. */
const postTo = (sql: Context["sql"], tasks: ReturnType<Context["sql"]>, messages: object[]) => sql`
  insert into chat_messages (id, conversation_id, sender_id, content_type, content, media_url, metadata)
  select (message ->> 'id')::uuid, chat.id, task.user_id, message ->> 'content_type', message ->> 'content',
    message ->> 'media_url', message -> 'metadata'
  from ${tasks} as task
    join chat_conversations as chat on chat.id = chat_id and chat.kind = 'my_ai' and chat.created_by = task.user_id,
    jsonb_array_elements(${sql.json(messages)}) with ordinality as posted (message, place)
  order by place
  on conflict (id) do nothing`;

/** For what was finished although its task had been left. */
export const postMade = async ({ sql }: Sql, task: StudioTask, made: Made) =>
  void (await postTo(sql, sql`(select * from chat_tasks where id = ${task.id})`, [made]));

/**
 * Moves a task on and tells its My AI chat, in one step and only once. Does nothing if its owner has stopped the
 * work. The next generation starts a clip of its own.
 */
export async function endGeneration(
  context: Sql,
  task: StudioTask,
  ending: Ending,
  from: "generating" | "paused" = "generating",
): Promise<void> {
  const { sql } = context;
  const { phase, fields, columns, made, tells } = ending;
  const line = tells && (await lineOf(context, task, tells));
  await sql`
    with ended as (
      update chat_tasks
      set draft_data = draft_data || ${sql.json({ ...fields, status_phase: phase, generating_since: null, gen_progress_at: 0 })},
        ${sql({ result_url: null, ...columns })}
      where id = ${task.id} and status not in ('completed', 'cancelled') and draft_data ->> 'status_phase' = ${from}
      returning id, user_id, chat_id
    ), released as (
      update private.video_predictions as prediction set start_key = null from ended
      where prediction.user_id = ended.user_id and prediction.start_key = 'task:' || ended.id
    )
    ${postTo(
      sql,
      sql`ended`,
      [made, line].flatMap((message) => message ?? []),
    )}`;
}

const REASONS = new Map<string, Text>(Object.entries(studioRefusals));

/** Why a generation failed, for a line of the chat. */
export const reasonOf = (code: string) => REASONS.get(code) ?? studioRefusals.abandoned;
