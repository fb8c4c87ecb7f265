/*
 * Tests what the database and the file storage let clients do with posts. Authors and strangers
 * act through their own signed-in clients, and a visitor client or a plain fetch shows what the
 * public sees. Direct SQL is used just to move one test's history out of the way.
 */
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

test("everyone reads a post, only its author writes it, and nobody its counters", async () => {
  const [author, stranger] = await Promise.all([createUser(), createUser()]);
  const post = { user_id: author.id, type: "moment", title: "Sunrise" };
  const published = async () =>
    (await visitorClient().from("posts").select("title").eq("user_id", author.id)).data;
  await author.client.from("posts").insert(post).throwOnError();

  // A post in another's name, two inserts that set columns the server owns, and a counter update.
  // 42501 is Postgres's code for insufficient privilege.
  const refused = await Promise.all([
    stranger.client.from("posts").insert(post),
    author.client.from("posts").insert({ ...post, like_count: 1000 }),
    author.client.from("posts").insert({ ...post, created_at: "2099-01-01" }),
    author.client.from("posts").update({ view_count: 1000 }).eq("user_id", author.id),
  ]);
  expect(refused.map(({ error }) => error?.code)).toEqual(Array(4).fill("42501"));

  // Row rules make a stranger's delete match no rows instead of failing, so only reading the post
  // again shows that it was refused.
  await stranger.client.from("posts").delete().eq("user_id", author.id);
  expect(await published()).toEqual([{ title: "Sunrise" }]);
  await author.client.from("posts").delete().eq("user_id", author.id);
  expect(await published()).toEqual([]);
});

test.each(["published-media", "posts"])(
  "files in %s are public, and go only under one's own id",
  async (name) => {
    const [author, stranger] = await Promise.all([createUser(), createUser()]);
    const path = `${author.id}/note.txt`;
    const text = (content: string) => new Blob([content], { type: "text/plain" });

    // The stranger goes first, while the path is still free, so the refusal comes from the
    // folder's id and not from an existing file.
    expect((await stranger.client.storage.from(name).upload(path, text("forged"))).error).not.toBeNull();
    const bucket = author.client.storage.from(name);
    expect((await bucket.upload(path, text("hello"))).error).toBeNull();
    // A plain fetch sends no credentials, which shows that the file is public.
    expect(await (await fetch(bucket.getPublicUrl(path).data.publicUrl)).text()).toBe("hello");
  },
);

test("a deleted post's address never shows another post, not even its author's much later", async () => {
  const [author, stranger] = await Promise.all([createUser(), createUser()]);
  const id = crypto.randomUUID();
  const post = ({ client, id: user_id }: TestUser) =>
    client.from("posts").insert({ id, user_id, type: "moment", title: "Send your donation to" });
  await post(author).throwOnError();
  await author.client.from("posts").delete().eq("id", id).throwOnError();
  // Clearing the author's recorded deeds stands in for the passing of time, so the refusal below
  // cannot depend on those records.
  await sql`delete from private.deeds where user_id = ${author.id}`;
  // 23505 is a unique violation: the id stays taken although its row is gone, for the stranger and
  // the author alike.
  expect([(await post(stranger)).error?.code, (await post(author)).error?.code]).toEqual(["23505", "23505"]);
});

test("a user cannot bury the feeds under posts", async () => {
  const user = await createUser();
  // All 11 rows go in one statement, so the limit has to count rows and not requests. The error's
  // details hold a time that is still to come.
  const flood = Array.from({ length: 11 }, () => ({ user_id: user.id, type: "moment", title: "Me again" }));
  const { error } = await user.client.from("posts").insert(flood);
  expect(error?.message).toBe("RATE_LIMITED");
  expect(Date.parse(error?.details ?? "")).toBeGreaterThan(Date.now());
});

test("a post that names no language is in its author's", async () => {
  const author = await createUser({ language: "es" });
  // Only the null is filled in from the author's language; "auto" is a value of its own and stays.
  const posts = [null, "auto"].map((original_language) => ({
    user_id: author.id,
    type: "moment",
    original_language,
  }));

  const { data } = await author.client.from("posts").insert(posts).select("original_language");
  expect(data).toEqual([{ original_language: "es" }, { original_language: "auto" }]);
});
