import { afterAll, expect, test } from "vitest";
import { asCaller } from "../../../local-backend/database/asCaller.ts";
import { startOwnHost } from "../../../local-backend/testing/ownHost.ts";
import { demoUsers } from "../../seed/core.ts";

const { sql, stop } = await startOwnHost();
afterAll(stop);

const PICTURE = "https://files.example/storage/v1/object/public/posts/shared.png";

/** The triggers and restrictive rules of a table. */
async function guardsOf(table: string) {
  const guards = await sql<{ guard: string }[]>`
    select replace(pg_get_triggerdef(oid), ${table}, '') as guard from pg_trigger
    where tgrelid = ${table}::regclass and not tgisinternal
    union all
    select concat_ws(' ', polname, polcmd, pg_get_expr(polqual, polrelid)) from pg_policy
    where polrelid = ${table}::regclass and not polpermissive
    order by guard`;
  return guards.map(({ guard }) => guard);
}

test("a migration of a running project guards its tables as the first ones did", async () => {
  await sql.begin((migration) =>
    migration`
      create table public.sample_notes (
        id uuid primary key default gen_random_uuid(),
        user_id uuid not null references public.users on delete cascade,
        picture_url text,
        created_at timestamptz not null default now()
      );
      alter table public.sample_notes enable row level security;
      grant select on public.sample_notes to authenticated;
      insert into public.sample_notes (user_id, picture_url)
      select user_id, ${sql.unsafe(`'${PICTURE}'`)} from public.users limit 3;
      call private.guard_table('public.sample_notes');

      -- It is published later.
      alter publication supabase_realtime add table public.sample_notes;
      call private.guard_table('public.sample_notes');

      alter table public.user_profiles add column motto text;
      grant update (motto) on public.user_profiles to authenticated`.simple(),
  );

  // A published table that no client writes has no other guards.
  expect(await guardsOf("public.sample_notes")).toEqual(await guardsOf("public.ai_execution_wallet_ledger"));

  await sql`delete from sample_notes where id = (select id from sample_notes limit 1)`;
  const uses = await sql`select uses from private.file_uses where name = 'shared.png'`;
  expect(uses).toEqual([{ uses: 2 }]);

  const { id } = demoUsers.alice;
  await sql`insert into private.recovery_holds (user_id, held_until) values (${id}, now() + interval '1 day')`;
  const write = (column: string) =>
    asCaller(sql, { role: "authenticated", sub: id }, (tx) =>
      tx`update user_profiles set ${tx({ [column]: "zh" })} where user_id = ${id}`.execute(),
    );
  await write("language");
  await expect(write("motto")).rejects.toThrow("account_on_hold");
});
