import assert from "node:assert/strict";
import { startOwnHost } from "../local-backend/testing/ownHost.ts";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import type { Figure } from "./tools/figure.ts";
import { startTalkativeModel } from "./tools/talkativeModel.ts";

const PIECES = 200;

export async function measure(): Promise<Figure[]> {
  await using model = await startTalkativeModel(PIECES);
  const { sql, url, anonKey, settings, stop } = await startOwnHost(model.settings);
  await using _ = { [Symbol.asyncDispose]: stop };

  await sql`create table private.answer_writes (content text)`;
  await sql.unsafe(`
    create function private.note_answer() returns trigger language plpgsql security definer as $$
    begin insert into private.answer_writes values (new.content); return null; end $$;
    create trigger note_answer after insert or update on public.chat_messages
      for each row when (new.content_type = 'ai') execute function private.note_answer()`);

  const { id, email } = demoUsers.alice;
  const client = createStatelessClient(url, anonKey);
  await client.auth.signInWithPassword({ email, password: settings.DEMO_PASSWORD ?? "" });
  const [chat] = await sql`select private.find_or_create_personal_chat(${id}, 'my_ai') as id`;
  const body = { conversation_id: chat?.id, message: "Count to 200", stream: true };
  const { data } = await client.functions.invoke<Response>("ai-chat", { body });
  await data?.text();

  const writes = await sql<{ content: string }[]>`select content from private.answer_writes`;
  assert.match(writes.at(-1)?.content ?? "", new RegExp(` ${PIECES - 1} $`));
  return [{ name: "Writes of one ten-second answer of My AI's", value: writes.length, atMost: 4 }];
}
