/*
 * Checks the life of an account from sign-up to daily use: the number it is issued, the names it
 * may carry, and who may read, change or find it. State is prepared and inspected over the direct
 * sql connection, while the attempts under test go through the clients of users and visitors,
 * where grants and row rules apply. The tests under "access" share two users and run in order. One
 * of them lets the second user look up the first by number, which changes what that user can do
 * from then on.
 */
import { randomInt, randomUUID } from "node:crypto";
import { beforeAll, describe, expect, test } from "vitest";
import { backend, newHome, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createOperator, grantAdminRole } from "../../../local-backend/testing/features/admins.ts";
import { fund } from "../../../local-backend/testing/features/money.ts";
import { createUser, newAddress, type TestUser } from "../../../local-backend/testing/users.ts";
import { createStatelessClient } from "../../functions/_shared/clients.ts";

/**
 * PostgreSQL's code for insufficient privilege. A row rule that merely hides rows gives an empty
 * result instead, so expecting this code tells a refusal from a silent miss.
 */
const DENIED = "42501";

/**
 * Gives undefined unless the account and the profile both exist, because the join needs a row on
 * each side.
 */
async function storedRows({ id }: { id: string }) {
  const [row] = await sql`
    select to_jsonb(users) as account, to_jsonb(user_profiles) as profile
    from users join user_profiles using (user_id) where user_id = ${id}`;
  return row;
}

describe("account creation", () => {
  test("sign-ups at the same moment each get a profile and a number of their own", async () => {
    // Started together, so that two sign-ups drawing the same number would leave the Set smaller
    // than the list.
    const users = await Promise.all(Array.from({ length: 12 }, () => createUser()));

    expect(new Set(users.map((user) => user.zumiNumber)).size).toBe(users.length);
    for (const user of users) {
      // Eleven digits: 21, then 15 to 99, then any seven, so from 21150000000 to 21999999999.
      expect(user.zumiNumber).toMatch(/^21(1[5-9]|[2-9]\d)\d{7}$/);
      expect(await storedRows(user)).toMatchObject({
        account: { account_status: "active" },
        profile: { display_name: user.displayName, zumi_number: user.zumiNumber, language: null },
      });
    }
  });

  test("numbers in use and the feedback centre's are skipped", async () => {
    const { id } = await createUser();
    // Occupies the two numbers right after the restart point, one in each column that can hold a
    // number, so both columns have to be consulted.
    await sql`update users set zumi_number = '21900000001', benefit_zumi_number = '21900000002' where user_id = ${id}`;

    const issued = await sql.begin(async (transaction) => {
      // Unlike setval, a restart keeps other tests' sign-ups waiting until the commit.
      await transaction`alter sequence private.zumi_numbers restart with 21900000000`;
      return transaction`select get_next_zumi_number() from generate_series(1, 2)`.values();
    });
    // The first call gets the restart value itself. The second passes over ...001 and ...002,
    // which are in use, and lands on ...003.
    expect(issued.flat()).toEqual(["21900000000", "21900000003"]);
    expect(await sql`select private.is_zumi_number_taken('21150002001') as taken`).toEqual([{ taken: true }]);
  });

  test("a guest gets an account on registering, and it is active only once confirmed", async () => {
    const guest = { id: randomUUID() };
    await sql`insert into auth.users (id, is_anonymous) values (${guest.id}, true)`;
    expect(await storedRows(guest)).toBeUndefined();

    // Turning the guest into a registered user creates the rows. Without a confirmed address the
    // account waits, and the next update activates it.
    await sql`update auth.users set is_anonymous = false where id = ${guest.id}`;
    expect((await storedRows(guest))?.account.account_status).toBe("pending_verification");

    await sql`update auth.users set email_confirmed_at = now() where id = ${guest.id}`;
    expect((await storedRows(guest))?.account.account_status).toBe("active");
  });

  test("metadata has a size, at the sign-up and after it", async () => {
    // The same oversized metadata is tried both ways, since a limit at sign-up alone could be
    // passed by updating afterwards.
    const [{ client }, data] = [await createUser(), { filler: "x".repeat(10_000) }];
    const signUp = { email: newAddress(), password: "secret-1", options: { data } };
    expect((await visitorClient().auth.signUp(signUp)).error?.status).toBe(500);
    expect((await client.auth.updateUser({ data })).error?.status).toBe(500);
  });
});

test("a name is one line that shows something, and nobody goes by one of the platform's own", async () => {
  // A reserved name does not stop the sign-up: the account is created and its name is left null. A
  // later update to such a name is refused instead.
  const { client, id } = await createUser({ displayName: "My AI" });
  const stored = async () =>
    (await client.from("user_profiles").select("display_name").single()).data?.display_name;
  expect(await stored()).toBeNull();

  // Each key is what the user enters and each value what is stored. Edges are trimmed and a line
  // break becomes a space, a direction override is removed, and a name made of invisible
  // characters becomes null. The zero-width non-joiner stays, as Persian spelling needs it. "My
  // Aide", "Mya L." and "Izumi Chat" come close to reserved names and must still pass.
  const names = {
    " Ann\n Lee ": "Ann Lee",
    "\u202eeeL nnA": "eeL nnA",
    "\u3164\u200b": null,
    "علی\u200cرضا": "علی\u200cرضا",
    "❤️": "❤️",
    "My Aide": "My Aide",
    "Mya L.": "Mya L.",
    "Izumi Chat": "Izumi Chat",
    小王客服: "小王客服",
    "Unofficial Zumi fan": "Unofficial Zumi fan",
  };
  for (const [display_name, shown] of Object.entries(names)) {
    // A refused update throws here. Otherwise the check below would compare against the name left
    // by the previous round.
    await client.from("user_profiles").update({ display_name }).eq("user_id", id).throwOnError();
    expect.soft(await stored()).toBe(shown);
  }
  // Variants that must count as the same reserved names: other case, punctuation, full-width or
  // look-alike letters, an l for an I, hidden characters, other languages and word orders.
  const taken = [
    "my a.i.",
    "Ｍｙ AI ✨",
    "My Al",
    "Му АІ",
    "Zumi Suррort",
    "我的AI",
    "Zumi\u200b Support",
    "Zumi官方客服",
    "Zumi團隊",
    "Zumi Customer Care",
    "Official Zumi",
    "Zumi",
    "Zumi Account Security",
    "客服 Zumi",
  ];
  for (const display_name of taken) {
    const { error } = await client.from("user_profiles").update({ display_name }).eq("user_id", id);
    // Soft, so one failing name does not hide the others. The second argument names it in the
    // report.
    expect.soft(error?.message, display_name).toBe("reserved_name");
  }
});

describe("access", () => {
  let user: TestUser;
  let other: TestUser;
  beforeAll(async () => {
    [user, other] = await Promise.all([createUser(), createUser()]);
  });

  // Aimed at the user's own row, so a refusal comes from the column and not from whose row it is.
  const ownAccount = (change: object) => user.client.from("users").update(change).eq("user_id", user.id);
  const ownProfile = (change: object) =>
    user.client.from("user_profiles").update(change).eq("user_id", user.id);

  test.each([
    ["set their KYC status", () => ownAccount({ kyc_status: "verified" })],
    ["choose their number", () => ownAccount({ zumi_number: "88888888888" })],
    ["call their phone verified", () => ownAccount({ phone_verified: true })],
    ["delete their account row", () => user.client.from("users").delete().eq("user_id", user.id)],
    ["set their VIP level", () => ownProfile({ vip_level: "v3" })],
    ["set the mirrored KYC status", () => ownProfile({ kyc_status: "verified" })],
    ["take a voice", () => ownProfile({ voice_id: "stolen" })],
    ["hand their profile over", () => ownProfile({ user_id: other.id })],
    [
      "upsert a VIP level",
      () => user.client.from("user_profiles").upsert({ user_id: user.id, vip_level: "v3" }),
    ],
    [
      "upsert another's profile",
      () => user.client.from("user_profiles").upsert({ user_id: other.id, display_name: "x" }),
    ],
    ["use numbers up", () => user.client.rpc("get_next_zumi_number")],
  ])("a user cannot %s", async (_, attempt) => {
    // Both users are compared before and after, because some attempts aim at the other one's row.
    const before = await Promise.all([user, other].map(storedRows));
    expect((await attempt()).error?.code).toBe(DENIED);
    expect(await Promise.all([user, other].map(storedRows))).toEqual(before);
  });

  test("a user edits their own rows only, and their credential loses its e-mail address", async () => {
    const untouched = await storedRows(other);
    // The updates name both ids. The other's row is filtered out without an error, so only
    // comparing it with its earlier state shows that it was spared.
    const both = [user.id, other.id];
    await user.client.from("users").update({ country_code: "FR" }).in("user_id", both).throwOnError();
    await user.client.from("user_profiles").update({ language: "fr" }).in("user_id", both).throwOnError();
    await user.client
      .from("user_profiles")
      .upsert({ user_id: user.id, webauthn_credential: { credentialId: "key", userEmail: user.email } })
      .throwOnError();

    const own = await storedRows(user);
    expect(own).toMatchObject({ account: { country_code: "FR" }, profile: { language: "fr" } });
    expect(own?.profile.webauthn_credential).toEqual({ credentialId: "key" });
    expect(await storedRows(other)).toEqual(untouched);
  });

  test("nobody lists the members, an id alone names nobody, and a number only tells how the person appears", async () => {
    const visitor = visitorClient();
    for (const table of ["users", "user_profiles"] as const) {
      expect((await visitor.from(table).select("user_id")).error?.code).toBe(DENIED);
      // A visitor is refused the table outright, whereas a signed-in user may query it and gets
      // just their own row.
      expect((await other.client.from(table).select("user_id")).data).toEqual([{ user_id: other.id }]);
    }
    for (const client of [visitor, other.client]) {
      const numbers = client.from("number_marketplace").select("id").eq("holder_user_id", user.id);
      expect((await numbers).data).toEqual([]);
      expect((await client.from("my_ai_avatars").select("id").eq("id", user.id)).data).toEqual([]);
    }

    const seen = { user_id: user.id, display_name: user.displayName, avatar_url: null };
    const byId = (client: typeof visitor) => client.rpc("people_by_id", { p_user_ids: [user.id] });
    expect([(await byId(visitor)).data, (await byId(other.client)).data]).toEqual([[], []]);

    // Nor does it reach anybody, be it with a cent or a request.
    await fund(other, 1);
    // A new key for each call, so the second payment is not taken for a repeat of the first.
    const pay = () =>
      other.client.rpc("transfer_quon_atomic", {
        p_from_user_id: other.id,
        p_to_user_id: user.id,
        p_amount: 0.01,
        p_idempotency_key: randomUUID(),
      });
    // The pair is stored in sorted order, so the smaller id has to be user_a_id whoever asks.
    const [user_a_id = "", user_b_id = ""] = [user.id, other.id].sort();
    const ask = () =>
      other.client.from("friendships").upsert({ user_a_id, user_b_id, a_confirmed: true, b_confirmed: true });
    // Payment and request are both refused while the other user knows nothing but the id. The same
    // two calls succeed at the end, after the look-up by number.
    expect((await pay()).error?.message).toBe("recipient_not_found");
    expect((await ask()).error?.message).toBe("user_not_found");

    const body = { zumi_number: user.zumiNumber };
    for (const client of [visitor, other.client]) {
      expect((await client.functions.invoke("find-person", { body })).data).toEqual({
        person: { ...seen, ...body },
      });
    }
    // Having found the number, the signed-in user can resolve the id as well. The visitor made the
    // same look-up and still gets nothing by id.
    expect([(await byId(visitor)).data, (await byId(other.client)).data]).toEqual([
      [],
      [{ ...seen, zumi_number: user.zumiNumber }],
    ]);
    expect([(await pay()).error, (await ask()).error]).toEqual([null, null]);
  });

  test("a number is found without reading every profile", async () => {
    // On a small table the planner prefers to read everything, which would hide a usable index.
    // The setting is local and ends with the transaction.
    const plan = await sql.begin(async (tx) => {
      // There are few profiles here.
      await tx`set local enable_seqscan = off`;
      return tx`explain (costs off) select from private.people where zumi_number = '21150000000'`.values();
    });
    expect(plan.join("\n")).toContain("Index Cond: (zumi_number =");
  });

  test("numbers are tried only so often", async () => {
    const { id, client } = await createUser();
    const home = newHome();
    // Fills the user's counter directly instead of making hundreds of calls.
    await sql`select private.count_call(${`find-person:${id}`}, '1 day', 300)`;
    // A visitor who has many networks.
    await sql`
      select private.count_call(key, '1 day', 3000)
      from jsonb_object_keys(private.caller_limits('find-person', null, ${home(1)["x-forwarded-for"]}, 300)) as key`;
    // The count was filled under home(1) and the call comes from home(2), so a refusal shows that
    // the two are counted together.
    const visitor = createStatelessClient(backend.url, backend.anonKey, home(2));
    for (const who of [client, visitor]) {
      const tried = await who.functions.invoke("find-person", { body: { zumi_number: user.zumiNumber } });
      // For a reply outside the 2xx range, the error's context is the response itself.
      expect(tried.error?.context.status).toBe(429);
    }
  });

  test("only its owner and administrators in session can read a phone number or search by it", async () => {
    const [admin, absentAdmin] = await Promise.all([createOperator(), createUser()]);
    // Holds a grant but opens no session, so is expected to see as little as a stranger.
    await grantAdminRole(absentAdmin);
    // The upper bound is exclusive, which gives exactly ten digits after +1.
    const phone = `+1${randomInt(1e9, 1e10)}`;
    await sql`select private.record_verified_phone(${user.id}, ${phone})`;

    for (const [reader, visible] of [
      [user, true],
      [admin, true],
      [absentAdmin, false],
      [other, false],
    ] as const) {
      const read = await reader.client.from("users").select("zumi_number, phone").eq("user_id", user.id);
      expect(read.data).toEqual(visible ? [{ zumi_number: user.zumiNumber, phone }] : []);
      // Filtering by phone is tested apart from reading it, because a match alone would reveal
      // whose number it is.
      const search = await reader.client.from("users").select("user_id").eq("phone", phone);
      expect(search.data).toHaveLength(visible ? 1 : 0);
    }
  });
});
