/*
 * Checks which writes to creator_novels the database lets a signed-in user make. One draft is
 * inserted first and every later attempt runs against it or copies it. The direct sql connection
 * sets the statuses that the creator's own client is refused.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("a work is its creator's alone, who can neither sell, delete nor revive it", async () => {
  const [creator, other] = await Promise.all([createUser(), createUser()]);
  const works = ({ client } = creator) => client.from("creator_novels");
  const draft = { creator_id: creator.id, title: "Tides" };
  const { data } = await works().insert(draft).select("id").single().throwOnError();
  const setStatus = async (status: string, user = creator) =>
    (await works(user).update({ status }).eq("id", data.id).select("status")).data;

  // A row that the rules hide gives an empty list and no error, so these two cases compare rows.
  expect((await works(other).select()).data).toEqual([]);
  expect(await setStatus("listed", other)).toEqual([]);
  const refused = await Promise.all([
    works(other).insert(draft),
    works().insert({ ...draft, status: "sold" }),
    works().insert({ ...draft, buyer_id: other.id }),
    works().insert({ ...draft, price_quon: -1 }),
    works().update({ status: "sold" }).eq("id", data.id),
    works().update({ sold_at: new Date().toISOString() }).eq("id", data.id),
    works().delete().eq("id", data.id),
  ]);
  expect(refused.filter(({ error }) => !error)).toEqual([]);

  expect(await setStatus("listed")).toEqual([{ status: "listed" }]);
  // From either status the creator's update matches nothing, so neither can be turned back into a
  // draft.
  for (const status of ["sold", "removed"]) {
    await sql`update creator_novels set status = ${status} where id = ${data.id}`;
    expect(await setStatus("draft")).toEqual([]);
  }
});
