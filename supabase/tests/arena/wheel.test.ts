/*
 * Spins the wheel as real users and checks the daily cap, the limit on a network's new accounts,
 * the choice of a slice and the seasons in which it refuses. The first two tests rely on the
 * running season allowing two spins a day. Those that change the season do so through withSeason,
 * which rolls the change back.
 */
import { expect, test } from "vitest";
import { ownNetworkAddress, sql } from "../../../local-backend/testing/backend.ts";
import { clientIn, createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { become, withSeason } from "./season.ts";

test("parallel spins stop at the daily cap", async () => {
  const { client } = await createUser();
  const spins = await Promise.all(Array.from({ length: 4 }, () => client.rpc("spin_wheel")));

  // Successful spins add nothing to the list, so it holds just the two refusals out of four.
  expect(spins.flatMap(({ error }) => error?.message ?? [])).toEqual(["no_spins_left", "no_spins_left"]);
  expect((await client.from("spin_results").select()).data).toHaveLength(2);
});

test("a network's new accounts spin no more than a household, and older ones as ever", async () => {
  const network = ownNetworkAddress();
  const spin = async (user: TestUser) =>
    (await clientIn(network, user).rpc("spin_wheel")).error?.message ?? "spun";
  const users = await Promise.all(Array.from({ length: 6 }, () => createUser()));
  const spins = [];
  // One spin at a time, so that the sixth user surely comes last: five users spin twice, which
  // makes ten, and both tries of the sixth are refused.
  for (const user of users) spins.push(await spin(user), await spin(user));
  expect(spins).toEqual([...Array(10).fill("spun"), "too_many_newcomers", "too_many_newcomers"]);

  const [, , , , , last] = users;
  await sql`update auth.users set created_at = now() - interval '2 days' where id = ${last?.id ?? null}`;
  if (last) expect(await spin(last)).toBe("spun");
});

test("a prize wins by its weight, and one without a weight like one of 1", async () => {
  const prizes = sql.json([{ name: "a" }, { name: "b", weight: 0 }, { name: "c", weight: 2 }]);
  // A missing weight and a weight of 0 both count as 1, so the total is 1 + 1 + 2 = 4. Slice 0
  // ends at 0.25, slice 1 at 0.5, and a roll exactly on a border belongs to the next slice.
  const slices = await sql`
    select private.slice_at(${prizes}, roll) from unnest('{0,0.24,0.25,0.49,0.5,0.999}'::float[]) roll`.values();
  expect(slices.flat()).toEqual([0, 0, 1, 1, 2, 2]);
});

test.each([{ wheel_enabled: false }, { wheel_prizes: sql.json([]) }, { is_active: false }])(
  "the wheel does not turn when it is off, empty or out of season (%#)",
  async (changes) => {
    const user = await createUser();
    await withSeason(changes, async (tx) => {
      // Must follow the season's change, which would otherwise run under the user's row rules.
      await become(tx, user);
      await expect(tx`select spin_wheel()`).rejects.toThrow("wheel_off");
    });
  },
);

test.each([
  [{ name: "a" }],
  [[1]],
  [[{ weight: 1 }]],
  [[{ name: "a", weight: -1 }]],
  [[{ name: "a", weight: "2" }]],
])("%j is refused as the wheel's prizes", (prizes) =>
  expect(withSeason({ wheel_prizes: sql.json(prizes) }, async () => {})).rejects.toThrow(
    "wheel_prizes_are_prizes",
  ),
);
