/*
 * Checks that an administrator's request sent twice takes effect once. One test searches the
 * Postgres catalogs for tables that lack the guard; the other repeats three deeds with unchanged
 * keys and compares replies and rows.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { stockNumber } from "../../../local-backend/testing/features/numbers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("whatever administrators add to a table is there once, although a lost reply has it sent again", async () => {
  // Finds public tables with a uuid id where signed-in users may insert under a policy that
  // mentions administers_, but which lack the insert_once trigger. Policy commands "a" and "*"
  // stand for insert and all. An insert policy has no polqual, and concat skips that null, where
  // joining with || would lose the whole text.
  const unguarded = await sql`
    select distinct relname from pg_policy join pg_class on pg_class.oid = polrelid
    where relnamespace = 'public'::regnamespace and polcmd in ('a', '*') and has_any_column_privilege('authenticated', polrelid, 'insert')
      and concat(pg_get_expr(polqual, polrelid), pg_get_expr(polwithcheck, polrelid)) like '%administers_%'
      -- A repeat finds any other key taken.
      and exists (
        select from pg_attribute where attrelid = polrelid and attname = 'id' and atttypid = 'uuid'::regtype
      )
      and not exists (
        select from pg_trigger where tgrelid = polrelid and tgfoid = 'private.insert_once()'::regprocedure
      )`;
  expect(unguarded, "add the trigger insert_once, and define the deed in the feature's api.ts").toEqual([]);
});

test("a repeated freeze, auction and grant are answered with the first", async () => {
  const [{ client }, user, p_number] = await Promise.all([createOperator(), createUser(), stockNumber(null)]);
  // The keys are made once, outside the repeated calls, because a repeat is recognised by carrying
  // the same key.
  const [id, p_key, idempotency_key] = [randomUUID(), randomUUID(), randomUUID()];
  // The second call starts only after the first is answered, as when a reply was lost and the
  // request is sent again.
  const twice = async <Reply>(act: () => PromiseLike<Reply>) => [await act(), await act()] as const;

  // Without the trigger, the second insert of the same id would fail on the taken key instead of
  // giving no error.
  const freezes = await twice(() =>
    client.from("user_trade_freezes").insert({ id, user_id: user.id, reason: "test", is_permanent: true }),
  );
  expect(freezes.map(({ error }) => error)).toEqual([null, null]);
  expect(await sql`select id from user_trade_freezes where user_id = ${user.id}`).toEqual([{ id }]);

  const auctions = await twice(() =>
    client.rpc("start_number_auction", { p_number, p_price: 5, p_hours: 1, p_judicial: false, p_key }),
  );
  // Checks the shape first, since two missing replies would also equal each other.
  expect(auctions[0].data).toMatch(/^[\da-f-]{36}$/);
  expect(auctions[1].data).toBe(auctions[0].data);

  const grant = { zumi_number: user.zumiNumber, target_level: "v", idempotency_key };
  const grants = await twice(() => callFunction(client, "vip-manual-grant", grant));
  // A second grant carried out afresh would start from the level just given; "none" twice means
  // the first answer was returned again.
  expect(grants.map(({ body }) => body.from_level)).toEqual(["none", "none"]);
  expect(await sql`select from vip_promotion_log where user_id = ${user.id}`).toHaveLength(1);
});
