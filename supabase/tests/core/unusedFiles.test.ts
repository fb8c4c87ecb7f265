import { expect, test } from "vitest";
import { runJob, serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

async function store({ id, client }: TestUser, bucketName: string) {
  const bucket = client.storage.from(bucketName);
  const path = `${id}/${crypto.randomUUID()}.png`;
  const { error } = await bucket.upload(path, new Blob(["picture"], { type: "image/png" }));
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}

const isPublic = async (address: string) => (await fetch(address)).ok;

async function isKept(address: string) {
  await runJob("remove-unused-files");
  return isPublic(address);
}

test("a deleted post's file is gone, unless another row still shows it", async () => {
  const author = await createUser();
  const media_url = await store(author, "published-media");
  const moment = { user_id: author.id, type: "moment", media_url };
  const posts = author.client.from("posts");
  await posts.insert([moment, { ...moment, type: "news" }]).throwOnError();

  await posts.delete().match(moment).throwOnError();
  expect(await isKept(media_url)).toBe(true);
  await posts.delete().match({ media_url }).throwOnError();
  expect(await isKept(media_url)).toBe(false);
});

test("files also go with what was replaced, burned or deleted by others", async () => {
  const [user, peer] = await Promise.all([createUser(), createUser()]);
  const [avatar_url, burned, written] = await Promise.all([
    store(user, "avatars"),
    store(user, "task-materials"),
    store(user, "task-materials"),
  ]);
  const [chat] = await sql<[{ id: string }]>`
    select private.find_or_create_direct_chat(${user.id}, ${peer.id}) as id`;
  await user.client.from("user_profiles").update({ avatar_url }).eq("user_id", user.id).throwOnError();
  const message = { conversation_id: chat.id, sender_id: user.id };
  const secret = { ...message, content_type: "image", media_url: burned, burn: true };
  const { data: sent } = await user.client
    .from("chat_messages")
    .insert(secret)
    .select("id")
    .single()
    .throwOnError();
  await user.client
    .from("chat_messages")
    .insert({ ...message, content: `📎 notes.png\n${written}` })
    .throwOnError();
  expect(await Promise.all([avatar_url, burned, written].map(isKept))).toEqual([true, true, true]);

  await user.client.from("user_profiles").update({ avatar_url: null }).eq("user_id", user.id).throwOnError();
  await peer.client
    .rpc("open_burn_message", { p_id: sent.id, p_opening: crypto.randomUUID() })
    .throwOnError();
  await sql`delete from chat_conversations where id = ${chat.id}`;
  expect(await Promise.all([avatar_url, burned, written].map(isKept))).toEqual([false, false, false]);
});

test("nobody removes a file by writing its address down and taking that back", async () => {
  const [user, stranger] = await Promise.all([createUser(), createUser()]);
  const media_url = await store(user, "published-media");
  await user.client.from("posts").insert({ user_id: user.id, type: "moment", media_url }).throwOnError();
  const template = `templates/${crypto.randomUUID()}.png`;
  const templates = serviceClient.storage.from("avatars");
  await templates.upload(template, new Blob(["picture"], { type: "image/png" }));
  const addresses = [media_url, templates.getPublicUrl(template).data.publicUrl];

  const posts = stranger.client.from("posts");
  const copies = addresses.map((address) => ({ user_id: stranger.id, type: "moment", media_url: address }));
  await posts.insert(copies).throwOnError();
  await posts.delete().eq("user_id", stranger.id).throwOnError();
  expect(await Promise.all(addresses.map(isKept))).toEqual([true, true]);
});

test("an upload that was never used goes after a week", async () => {
  const user = await createUser();
  const [old, fresh] = await Promise.all([store(user, "published-media"), store(user, "published-media")]);
  await sql`
    update storage.objects set created_at = now() - interval '8 days' where name = ${old.slice(old.indexOf(user.id))}`;
  await runJob("find-stray-files");
  expect(await Promise.all([old, fresh].map(isKept))).toEqual([false, true]);
});

test("every table is watched", async () => {
  const unwatched = await sql<{ name: string }[]>`
    select oid::regclass::text as name from pg_class
    where relkind in ('r', 'p') and relnamespace::regnamespace::text in ('public', 'private') and relname !~ '^test_'
      and not exists (select from pg_trigger where tgrelid = pg_class.oid and tgname = 'count_deleted_files')`;
  expect(
    unwatched.map(({ name }) => name),
    "add: call private.guard_table('public.<table>')",
  ).toEqual([]);
});
