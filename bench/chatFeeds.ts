import assert from "node:assert/strict";
import { setTimeout as sleep } from "node:timers/promises";
import { z } from "zod";
import { history } from "../e2e/fixtures/chat.ts";
import { sql } from "../local-backend/testing/backend.ts";
import { createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";

const JOINING_MS = 5000;

const joinFrame = z.tuple([
  z.unknown(),
  z.unknown(),
  z.string(),
  z.literal("phx_join"),
  z.object({ config: z.object({ postgres_changes: z.array(z.object({ table: z.string() })) }) }),
]);

/** The service checks a table's change against everybody's subscriptions to that table. */
export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(user, friend);
  const page = await browser.newPage({ user });
  const followed: string[] = [];
  page.on("websocket", (socket) =>
    socket.on("framesent", ({ payload }) => {
      const join = joinFrame.safeParse(JSON.parse(payload.toString())).data;
      for (const { table } of join?.[4].config.postgres_changes ?? []) followed.push(table);
    }),
  );
  await page.goto(`/chat/${chatId}`);
  await history(page).waitFor();
  await sleep(JOINING_MS);

  assert(followed.length > 0, "The page's subscriptions must be seen");

  const changed = await sql.begin(async (tx) => {
    await tx`insert into chat_messages (conversation_id, sender_id, content) values (${chatId}, ${friend.id}, 'Hi')`;
    await tx`update chat_members set last_read_at = now() where user_id = ${user.id}`;
    return tx<{ table: string }[]>`
      select relname as table from pg_stat_xact_user_tables
      join pg_publication_tables on pubname = 'supabase_realtime' and tablename = relname
      where n_tup_ins + n_tup_upd + n_tup_del > 0`;
  });
  return [
    {
      name: "Subscriptions of each open chat that any chat's message is checked against",
      value: followed.filter((table) => changed.some((change) => change.table === table)).length,
      atMost: 0,
      note: `an open chat follows ${followed.join(", ")}`,
    },
  ];
}
