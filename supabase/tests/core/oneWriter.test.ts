/*
 * Checks that an edit based on an outdated reading does not overwrite what somebody else saved. A
 * test reads a row, hands that reading back to save_edits together with the new values, and
 * expects "changed_meanwhile" if an edited field has since got another value. Two operators,
 * created once before the tests, play the competing writers. Deleting through delete_row and
 * saving the profit ratios are checked for similar answers.
 */
import { randomUUID } from "node:crypto";
import { beforeAll, expect, test } from "vitest";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { createEvent } from "../../../local-backend/testing/features/pageants.ts";
import { createPost } from "../../../local-backend/testing/features/posts.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import type { Json } from "../../database.types.ts";

/**
 * Both are set in beforeAll, so only code that runs inside a test may use them. The table of
 * test.each is built earlier, while the module loads.
 */
let ada: TestUser;
let ben: TestUser;

beforeAll(async () => {
  [ada, ben] = await Promise.all([createOperator(), createOperator()]);
});

type Table = "pageant_events" | "ai_vendors";
type Columns = Record<string, Json>;

async function createRow(table: Table) {
  if (table === "pageant_events") return (await createEvent()).id;
  const vendor = { vendor_key: randomUUID(), vendor_name: "Vendor", cost_amount_usd: 0.1 };
  return (await ada.client.from(table).insert(vendor).select("id").single().throwOnError()).data.id;
}

/**
 * Reads as ben, so an edit by ada shows only if it was really stored. A missing row throws,
 * because single() demands exactly one.
 */
const read = async (table: Table, id: string): Promise<Columns> =>
  (await ben.client.from(table).select().eq("id", id).single().throwOnError()).data;

/** The refusal, if there is one. */
async function save(writer: TestUser, table: Table, id: string, edits: Columns, seen: Columns) {
  // The edits name only the fields to change, while the reading may be the whole row. An error
  // comes back as a value, so a refusal doesn't end the test.
  const { error } = await writer.client.rpc("save_edits", {
    p_table: table,
    p_key: { id },
    p_edits: edits,
    p_read: seen,
  });
  return error?.message;
}

// The values are picked to be awkward to compare. The two dates show the same clock time, but
// 10:00+08:00 is 02:00Z, eight hours before 10:00Z. The last price is 0, which must count as a
// value and not as a missing one.
test.each<[Table, string, Json, Json]>([
  ["pageant_events", "description", "Theirs", "我的".repeat(2000)],
  ["pageant_events", "finals_at", "2031-01-01T10:00Z", "2031-01-01T10:00+08:00"],
  ["pageant_events", "voting_modes", { paid: false }, { paid: true, free: false }],
  ["ai_vendors", "cost_amount_usd", 0.3, 0.70000001],
  ["ai_vendors", "retail_price_self_usd", 5, 0],
])(
  "%s.%s keeps the first of two edits until the second writer has seen it",
  async (table, column, theirs, mine) => {
    const id = await createRow(table);
    // This reading is kept on purpose while the row moves on. The repeated save below passes with
    // it all the same, since the field already holds the value being saved.
    const seen = await read(table, id);
    // The second time stands for a lost reply.
    for (const _ of [1, 2]) expect(await save(ada, table, id, { [column]: theirs }, seen)).toBeUndefined();

    const present = await read(table, id);
    expect(await save(ben, table, id, { [column]: mine }, seen)).toBe("changed_meanwhile");
    // Comparing the whole row shows that the refused save left no trace in other columns either.
    expect(await read(table, id)).toEqual(present);
    expect(await save(ben, table, id, { [column]: mine }, present)).toBeUndefined();
    expect(await read(table, id)).not.toEqual(present);
  },
);

test("of many saves at once one wins, and those of other fields all stay", async () => {
  const id = await createRow("ai_vendors");
  const seen = await read("ai_vendors", id);
  // All seven saves carry the same reading. The five prices differ from each other and from the
  // initial 0.1, so one is stored and 5 - 1 = 4 are refused. Which one wins is open, so the price
  // itself is not checked.
  const outcomes = await Promise.all([
    save(ada, "ai_vendors", id, { active: true }, seen),
    save(ben, "ai_vendors", id, { notes: "Cheap" }, seen),
    ...[1, 2, 3, 4, 5].map((cost_amount_usd) => save(ada, "ai_vendors", id, { cost_amount_usd }, seen)),
  ]);
  expect(outcomes.filter((refusal) => refusal === "changed_meanwhile")).toHaveLength(4);
  expect(await read("ai_vendors", id)).toMatchObject({ active: true, notes: "Cheap" });
});

test("a save does no more than the writer may", async () => {
  const [stranger, id] = await Promise.all([createUser(), createRow("pageant_events")]);
  const seen = await read("pageant_events", id);
  // The saves run one after another, in the order of the expected answers. A stranger hears
  // NO_ROWS for an event that exists, just as for a vendor id that doesn't. An operator may edit
  // the description, but not the slug.
  expect([
    await save(stranger, "pageant_events", id, { description: "Mine" }, seen),
    await save(ada, "pageant_events", id, { slug: "taken-over" }, seen),
    await save(stranger, "ai_vendors", randomUUID(), { active: true }, {}),
  ]).toEqual(["NO_ROWS", "permission denied for table pageant_events", "NO_ROWS"]);
});

test("a row that is gone already counts as deleted, and one that stays does not", async () => {
  const [author, stranger] = await Promise.all([createUser(), createUser()]);
  const id = await createPost(author);
  const remove = async ({ client }: TestUser) => {
    const { data, error } = await client.rpc("delete_row", { p_table: "posts", p_key: { id } });
    // The ?? operator passes over null and undefined only, so a false from delete_row is kept and
    // not replaced by an error message.
    return data ?? error?.message;
  };
  // The order matters: the stranger's attempt must leave the post in place for its author to
  // delete, and only then can the author's second attempt find it gone.
  expect([await remove(stranger), await remove(author), await remove(author)]).toEqual([
    "NO_ROWS",
    true,
    false,
  ]);
});

test("the profit's shares are refused as a whole when one has changed", async () => {
  // Both shares go in a single call with the values read for them, so one outdated reading refuses
  // the other share too.
  const { error } = await ada.client.rpc("save_profit_ratios", {
    p_ratios: { "profit.charity": 0.03, "profit.asset_pool": 0.33 },
    p_read: { "profit.charity": 0.9, "profit.asset_pool": 0.34 },
  });
  expect(error?.message).toBe("changed_meanwhile");
});
