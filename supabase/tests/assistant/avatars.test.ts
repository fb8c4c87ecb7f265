/*
 * Checks who may store, change and generate avatars: uploads to the storage bucket, rows of a
 * user's own avatars, and templates drawn by a function. Each test sets an ordinary user beside
 * another user or an operator, and compares what the same request gives them.
 */
import { expect, test } from "vitest";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("a user stores only images, and only in their own folders", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  // Path, type and whether it is accepted. A user's own folder is either their id or users/ and
  // their id. The page fails by its type alone, the last three by their folder.
  const cases = [
    [`${user.id}/avatar.png`, "image/png", true],
    [`users/${user.id}/head.png`, "image/png", true],
    [`${user.id}/page.html`, "text/html", false],
    [`${other.id}/avatar.png`, "image/png", false],
    [`users/${other.id}/head.png`, "image/png", false],
    ["templates/anime/head.png", "image/png", false],
  ] as const;
  for (const [path, type, accepted] of cases) {
    const { error } = await user.client.storage.from("avatars").upload(path, new Blob(["x"], { type }));
    expect(error === null, path).toBe(accepted);
  }
});

test("a user has one active avatar, which nobody else lists or changes", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const add = (is_active: boolean) =>
    user.client.from("my_ai_avatars").insert({ user_id: user.id, is_active });
  // The inserts run in order. 23505 is PostgreSQL's code for a broken unique rule: the inactive
  // row passes beside the active one, a second active row does not.
  expect([await add(true), await add(false), await add(true)].map(({ error }) => error?.code)).toEqual([
    undefined,
    undefined,
    "23505",
  ]);

  // The reply is not looked at: the proof is that the owner still reads a null head_url below.
  await other.client.from("my_ai_avatars").update({ head_url: "theirs" }).eq("user_id", user.id);
  // Filters by the owner's id whoever asks, so the other user's empty list comes from the row
  // rules and not from the filter.
  const seenBy = async ({ client }: typeof user) =>
    (await client.from("my_ai_avatars").select("head_url").match({ user_id: user.id, is_active: true })).data;
  expect(await seenBy(user)).toEqual([{ head_url: null }]);
  expect(await seenBy(other)).toEqual([]);
});

test("templates come from the catalogue, and only an operator redraws one", async () => {
  const [user, admin] = await Promise.all([createUser(), createUser()]);
  await makePlatformAdmin(admin);
  const request = { template_ids: ["abstract"], views: ["full"], force: true };
  // Sends a forced request unless the change says otherwise, so each call below differs from it in
  // one thing.
  const generate = (caller: typeof user, change = {}) =>
    callFunction(caller.client, "generate-avatar-templates", { ...request, ...change });

  expect((await generate(user, { template_ids: ["../x"] })).status).toBe(400);
  expect((await generate(user)).body.error.code).toBe("no_session");
  // Without force the ordinary user is let through, but the view is skipped and nothing is drawn.
  // With force, only the admin gets it generated.
  expect((await generate(user, { force: false })).body).toMatchObject({
    generated: [],
    skipped: [{ view: "full" }],
  });
  expect((await generate(admin)).body).toMatchObject({ generated: [{ ok: true }], skipped: [] });
});
