import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { createPost } from "../../../local-backend/testing/features/posts.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { serverFunctions } from "../../functions/router.ts";

// Each was read with a thief in mind who has passed the recovery quiz. What is not on these lists is closed.

/** What a held account may write, by any road: whole tables, or single columns. */
const OPEN_TABLES = {
  // The app's own notes, of which nobody else sees more than that someone is watching a broadcast.
  "public.device_tokens": "everything",
  "public.live_room_viewers": "everything",
  "public.mobile_diagnostics": "everything",
  "public.user_announcement_states": "everything",
  "public.chat_members": ["last_read_at"],
  "public.user_profiles": ["language", "nav_always_visible"],
  // Only what the translator has said.
  "public.runtime_translations": "everything",
  // No client writes them. Limits hold for everyone, and a lost reply is asked after.
  "private.deeds": "everything",
  "private.rate_limits": "everything",
};

/** Procedures that write into closed tables all the same. */
const OPEN_PROCEDURES = ["public.send_feedback_message"];

const OPEN_FUNCTIONS = [
  "activity-session-resolve-by-number",
  // Lets it watch a broadcast, and speak in none.
  "agora-token",
  "ai-recover-quiz",
  "ai-recover-reset",
  "ai-recover-verify",
  "arena-contestant-by-host",
  "auction-list",
  "chat-member-profiles",
  "check-verification-status",
  "download-proxy",
  "exchange-sign-in-code",
  "find-person",
  "legal-agreement-fetch",
  "marketplace-quote",
  "number-valuation",
  "pageant-contestant-public",
  "resolve-login-identifier",
  "search-users",
  "send-reset-link",
  "translate",
];

test("a held account writes only into the reviewed tables and columns", async () => {
  const user = await createUser();
  await holdAccount(user);
  // As the database's owner, whom no grant and no row rule stops, as in a `security definer` procedure.
  const open = await sql.begin(async (tx) => {
    await tx`select set_config('request.jwt.claims', ${JSON.stringify({ sub: user.id })}, true)`;
    await tx`
      create function pg_temp.passes(p_statement text) returns boolean language plpgsql as $$
      begin
        execute p_statement;
        return true;
      exception when raise_exception or insufficient_privilege then
        return false;
      end $$`;
    return tx<{ name: string; opening: string | string[] }[]>`
      select name, coalesce(to_json(written_columns), '"everything"') as opening
      from (
        select pg_class.oid, relnamespace::regnamespace || '.' || relname as name,
          array_agg(attempt order by attempt) filter (where pg_temp.passes(format(statement, pg_class.oid::regclass)))
            as passed
        from pg_class
        join pg_attribute on attrelid = pg_class.oid and attnum = 1
        cross join lateral (values
          ('insert', 'insert into %s select where false'),
          ('delete', 'delete from %s where false'),
          ('update', format('update %%s set %I = default where false', attname))
        ) as attempts (attempt, statement)
        where relkind in ('r', 'p') and relname !~ '^test_'
          and (relnamespace::regnamespace::text in ('public', 'private') or pg_class.oid = 'storage.objects'::regclass)
        group by pg_class.oid
      ) as tried
      -- Which columns an update may change is ruled row by row.
      left join private.open_while_held on table_id = oid and passed = '{update}'
      where passed is not null`;
  });
  expect(
    Object.fromEntries(open.map(({ name, opening }) => [name, opening])),
    "add: call private.guard_table('public.<table>')",
  ).toEqual(OPEN_TABLES);
});

test("only the reviewed procedures and server functions work for a held account", async () => {
  const procedures = await sql<{ name: string }[]>`
    select pronamespace::regnamespace || '.' || proname as name from pg_proc
    where prosrc ~ 'set_config' and prosrc ~ 'open_while_held'`;
  expect(procedures.map(({ name }) => name)).toEqual(OPEN_PROCEDURES);

  const functions = serverFunctions.filter(({ whileHeld }) => whileHeld).map(({ name }) => name);
  expect(functions.sort()).toEqual(OPEN_FUNCTIONS);
});

test("whoever passed the quiz destroys and sends nothing by any road, and may still ask for help", async () => {
  const [seller, friend] = await Promise.all([createSeller(), createUser()]);
  const { client, id } = seller;
  const [post, chat] = await Promise.all([createPost(seller), createDirectChat(friend, seller)]);
  const files = client.storage.from("posts");
  const picture = new Blob(["picture"], { type: "image/png" });
  expect((await files.upload(`${id}/old.png`, picture)).error).toBeNull();
  await holdAccount(seller);

  const refusals = await Promise.all([
    client.from("posts").delete().eq("id", post),
    client.from("mall_products").update({ status: "inactive" }).eq("id", seller.productId),
    client.from("chat_messages").insert({ conversation_id: chat, sender_id: id, content: "Lend me 500" }),
    client.from("user_profiles").update({ display_name: "Thief" }).eq("user_id", id),
    client.rpc("save_edits", {
      p_table: "mall_merchants",
      p_key: { id: seller.shopId },
      p_edits: { shop_name: "Thief" },
      p_read: { shop_name: null },
    }),
    files.upload(`${id}/new.png`, picture),
    files.remove([`${id}/old.png`]),
    callFunction(client, "user-block-toggle", { target_user_id: friend.id, action: "block" }).then(
      ({ body }) => ({ error: { message: body.error.code } }),
    ),
  ]);
  expect(refusals.map(({ error }) => error?.message)).toEqual(refusals.map(() => "account_on_hold"));

  const [centre] = await sql<[{ user_id: string }]>`
    select user_id from users where zumi_number = '21150002001'`;
  await client
    .rpc("send_feedback_message", {
      p_sender_id: id,
      p_recipient_id: centre.user_id,
      p_ticket_id: "FB-1",
      p_content: "I cannot read my e-mail any more",
      p_metadata: { type: "other", severity: "P2" },
    })
    .throwOnError();
  await client.from("user_profiles").update({ language: "zh" }).eq("user_id", id).throwOnError();
});
