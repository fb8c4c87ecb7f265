import { LONGEST_ANSWER } from "../_shared/catalogues/textLimits.ts";
import { clipText } from "../_shared/clipText.ts";
import { digest } from "../_shared/digest.ts";
import { eventStream } from "../_shared/eventStream.ts";
import type { Turn } from "../_shared/ports/languageModel.ts";
import type { Context } from "../_shared/serverFunction.ts";

/** Each change of the row is told to every screen that shows the chat, and only the asker's is sent all pieces. */
const STORE_INTERVAL_MS = 5000;

interface Question {
  conversation_id: string;
  sender_id: string;
  /** The question's own row, when it is stored. */
  message_id: string | undefined;
}

/** The same whenever a question is asked again, such as after a reload, so that it gets no second answer. */
async function answerId({ sender_id, message_id = crypto.randomUUID() }: Question) {
  return (await digest(`answer:${sender_id}:${message_id}`)).slice(0, 32);
}

/** An answer that is written at once: its row, unless there is one already, told as a stream tells it. */
export async function answerAtOnce(
  content: string,
  metadata: { crisis_triggered: true },
  question: Question,
  asCaller: Context["asCaller"],
): Promise<Response> {
  const id = await answerId(question);
  const { conversation_id, sender_id } = question;
  await asCaller()
    .from("chat_messages")
    .upsert(
      { id, conversation_id, sender_id, content_type: "ai", content, metadata },
      { ignoreDuplicates: true },
    )
    .throwOnError();
  return tellRow(id, asCaller);
}

async function tellRow(id: string, asCaller: Context["asCaller"]): Promise<Response> {
  const { data: row } = await asCaller().from("chat_messages").select().eq("id", id).single().throwOnError();
  return eventStream(async (send) => {
    send(JSON.stringify({ row }));
    send("[DONE]");
  }).response;
}

/**
 * Streams My AI's answer: first its row with the beginning, then each further piece. It is completed and
 * stored even when the asker has left, and by "finish-answers" when it breaks off here. A model that says
 * nothing leaves no row.
 */
export async function streamAnswer(
  pieces: AsyncIterable<string>,
  /** With what the model is asked. */
  question: Question & { turns: Turn[] },
  { sql, asCaller, afterReply }: Pick<Context, "sql" | "asCaller" | "afterReply">,
): Promise<Response> {
  const source = pieces[Symbol.asyncIterator]();
  // Awaited before the reply, so that a model's refusal still becomes an error status.
  const first = await source.next();
  if (first.done) return eventStream(async (send) => send("[DONE]")).response;

  const { conversation_id, sender_id } = question;
  const id = await answerId(question);
  const client = asCaller();
  const messages = () => client.from("chat_messages");
  const begun = await messages()
    .upsert(
      { id, conversation_id, sender_id, content_type: "ai", content: clipText(first.value, LONGEST_ANSWER) },
      { ignoreDuplicates: true },
    )
    .select()
    .maybeSingle()
    .throwOnError();
  if (!begun.data) {
    await source.return?.();
    return tellRow(id, asCaller);
  }

  const { response, written } = eventStream(async (send) => {
    let content = first.value;
    let storedAt = Date.now();
    const store = () =>
      messages()
        .update({ content: clipText(content, LONGEST_ANSWER) })
        .eq("id", id);

    send(JSON.stringify({ row: begun.data }));
    await sql`insert into private.growing_answers ${sql({ message_id: id, turns: sql.json(question.turns) })}`;
    try {
      for (let next = await source.next(); !next.done; next = await source.next()) {
        content += next.value;
        send(JSON.stringify({ choices: [{ delta: { content: next.value } }] }));
        if (Date.now() - storedAt < STORE_INTERVAL_MS) continue;
        await store();
        storedAt = Date.now();
      }
    } finally {
      await store().throwOnError();
    }
    await sql`delete from private.growing_answers where message_id = ${id}`;
    send("[DONE]");
  });
  afterReply(written);
  return response;
}
