/*
 * Checks the threshold of a circle's level from both sides, 14 members and then 15, and who may
 * see the circle's data.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { addDirectMembers } from "../../../local-backend/testing/circles.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("a level is earned with the fifteenth member, and strangers learn nothing of a circle", async () => {
  const [owner, nominee, stranger] = await Promise.all([createUser(), createUser(), createUser()]);
  // The question is about the owner's level whoever asks, so only the caller's rights differ.
  const levelAskedBy = ({ client }: typeof owner) =>
    client.rpc("compute_natural_vip_level", { _user_id: owner.id });
  await addDirectMembers(owner, 14, "cv");
  expect((await levelAskedBy(owner)).data).toBe("none");
  await addDirectMembers(owner, 1, "cv");
  expect((await levelAskedBy(owner)).data).toBe("v");

  await sql`
    insert into vip_nominations (nominator_user_id, nominee_user_id, target_level)
    values (${owner.id}, ${nominee.id}, 'cv')`;
  // The nominee does see the row, which proves that the stranger's empty list below comes from
  // access rules and not from an empty table.
  expect((await nominee.client.from("vip_nominations").select()).data).toHaveLength(1);
  expect((await levelAskedBy(stranger)).error?.code).toBe("42501");
  expect((await stranger.client.from("vip_nominations").select()).data).toEqual([]);
  expect((await stranger.client.from("referral_relationships").select()).data).toEqual([]);
});
