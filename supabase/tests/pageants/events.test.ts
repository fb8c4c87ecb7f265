/*
 * Checks who may write pageant events and which account an event's organizer is. Writes go through
 * a user's own client, so the database's privileges and constraints answer them, and the tests
 * compare the resulting codes. The second test swaps numbers between accounts inside a transaction
 * that is rolled back.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction } from "../../../local-backend/testing/backend.ts";
import { grantAdminRole, openAdminSession } from "../../../local-backend/testing/features/admins.ts";
import { createEvent } from "../../../local-backend/testing/features/pageants.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

async function create({ client }: TestUser, columns: object = {}) {
  const event = { name: "Gala", slug: randomUUID(), finals_at: new Date().toISOString(), ...columns };
  const { error } = await client.from("pageant_events").insert(event);
  // P0001 is what a raised exception carries by default, so there the message names the rule.
  // Otherwise the code tells enough: 42501 is a missing privilege, 23505 a duplicate, 23514 a
  // failed check.
  return error?.code === "P0001" ? error.message : (error?.code ?? "stored");
}

test("a platform administrator in session writes events, and a slug is one fixed segment", async () => {
  const [admin, stranger, event] = await Promise.all([createUser(), createUser(), createEvent()]);
  await grantAdminRole(admin);

  expect(await create(stranger)).toBe("42501");
  // The role alone is not enough: the same administrator succeeds only after the session is
  // opened.
  expect(await create(admin, { organizer_zumi_number: admin.zumiNumber })).toBe("42501");
  await openAdminSession(admin);
  expect(await create(admin)).toBe("stored");
  expect(await create(admin, { slug: event.slug })).toBe("23505");
  for (const slug of ["a/b", "a b", "a?b", "..", ""])
    expect(await create(admin, { slug }), slug).toBe("23514");
  expect(await create(admin, { organizer_zumi_number: "12345" })).toBe("organizer_not_found");

  // The slug is fixed once stored, even for an administrator in session.
  const renamed = await admin.client.from("pageant_events").update({ slug: "other" }).eq("id", event.id);
  expect(renamed.error?.code).toBe("42501");
});

test("the organizer stays the account that had the number when it was saved", async () => {
  const [organizer, buyer] = await Promise.all([createUser(), createUser()]);
  const event = await createEvent({ organizer_zumi_number: organizer.zumiNumber });

  await inRolledBackTransaction(async (tx) => {
    // The organizer gives up the number before the buyer takes it, so no two accounts hold it at
    // once.
    await tx`update users set zumi_number = '00000000001' where user_id = ${organizer.id}`;
    await tx`update users set zumi_number = ${organizer.zumiNumber} where user_id = ${buyer.id}`;
    const save = async (number: string | null) => {
      const [saved] = await tx`
        update pageant_events set organizer_zumi_number = ${number} where id = ${event.id} returning organizer_user_id`;
      return saved?.organizer_user_id;
    };

    const [kept] = await tx`select * from pageant_events where id = ${event.id}`;
    // The event was not saved in between, yet it shows the organizer's new number: it follows the
    // account.
    expect(kept).toMatchObject({ organizer_user_id: organizer.id, organizer_zumi_number: "00000000001" });
    expect(await save(null)).toBeNull();
    // Saving looks the number up afresh, and by now it leads to the buyer.
    expect(await save(organizer.zumiNumber)).toBe(buyer.id);
  });
});
