import { expect, test } from "vitest";
import { runJob, serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  createMyAIChat,
} from "../../../local-backend/testing/features/chats.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

async function store({ id, client }: TestUser, bucketName: string, type = "image/png") {
  const bucket = client.storage.from(bucketName);
  const path = `${id}/${crypto.randomUUID()}.${type.split("/")[1]}`;
  const { error } = await bucket.upload(path, new Blob(["content"], { type }));
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}

async function createTask({ id }: TestUser) {
  const [task] = await sql<[{ id: string }]>`
    insert into chat_tasks (user_id, chat_id, task_type)
    values (${id}, private.find_or_create_personal_chat(${id}, 'my_ai'), 'image') returning id`;
  return task.id;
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

test("of every kind of file, what was published or sent is gone once it is deleted, and what was sold stays", async () => {
  const [user, buyer] = await Promise.all([createSeller(), createUser()]);
  const [ownChat, chat_id] = await Promise.all([createMyAIChat(user), createDirectChat(user, buyer)]);
  const copy = async (url: string, more = {}): Promise<string> =>
    (await callFunction(user.client, "copy-media", { url, ...more })).body.url;

  for (const type of ["image/png", "video/mp4", "audio/mpeg", "application/pdf"]) {
    const [made, sold] = await Promise.all([
      store(user, "published-media", type),
      store(user, "creator-assets", type),
    ]);
    await addMessage(ownChat, user, `📎 My AI's\n${made}`);
    const [published, sent] = [await copy(made), await copy(made, { chat_id })];
    const post = { user_id: user.id, type: "video", media_url: published };
    await user.client.from("posts").insert(post).throwOnError();
    const letter = await addMessage(chat_id, user, "", { media_url: sent, burn: true });
    const work = {
      merchant_id: user.shopId,
      title: type,
      price_quon: 1,
      product_type: "digital",
      cover_url: sold,
    };
    const [product] = await sql<[{ id: string }]>`insert into mall_products ${sql(work)} returning id`;
    await sql`
      with sale as (
        insert into mall_orders (buyer_user_id, merchant_id, total_quon, payment_status)
        values (${buyer.id}, ${user.shopId}, 1, 'paid') returning id
      )
      insert into mall_order_items (order_id, product_id, unit_price_quon, subtotal_quon)
      select id, ${product.id}, 1, 1 from sale`;

    const areKept = () => Promise.all([made, published, sent, sold].map(isKept));
    expect(await areKept(), type).toEqual([true, true, true, true]);
    await user.client.from("posts").delete().eq("media_url", published).throwOnError();
    await user.client.from("mall_products").update({ status: "deleted" }).eq("id", product.id).throwOnError();
    expect(await areKept(), type).toEqual([true, false, true, true]);
    await buyer.client
      .rpc("open_burn_message", { p_id: letter, p_opening: crypto.randomUUID() })
      .throwOnError();
    await sql`delete from chat_messages where conversation_id = ${ownChat}`;
    expect(await areKept(), type).toEqual([false, false, false, true]);
    const { data } = await buyer.client
      .from("mall_product_files")
      .select("file_url")
      .eq("product_id", product.id);
    expect(data).toEqual([{ file_url: sold }]);
  }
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

test("a group's pictures go with its last member, and files stay for whoever was given their link", async () => {
  const [user, peer] = await Promise.all([createUser(), createUser()]);
  const [chat, media_url] = [await createGroupChat(user, [peer]), await store(user, "task-materials")];
  const file = await store(user, "task-materials");
  await addMessage(chat, user, "", { content_type: "image", media_url });
  await addMessage(chat, user, `📎 notes.png\n${file}`);
  await sql`
    insert into chat_messages (conversation_id, sender_id, content_type, media_url)
    select ${chat}, ${user.id}, 'image', 'https://example.com/' || n from generate_series(1, 300) as n`;
  const leave = ({ id, client }: TestUser) =>
    client.from("chat_members").delete().match({ conversation_id: chat, user_id: id }).throwOnError();

  await leave(user);
  expect(await isKept(media_url)).toBe(true);
  await leave(peer);
  expect(await Promise.all([media_url, file].map(isKept))).toEqual([false, true]);
});

test("a file that has just burned is there until its reader has followed the link and seen it", async () => {
  const [user, peer] = await Promise.all([createUser(), createUser()]);
  const [chat, address] = [await createDirectChat(user, peer), await store(user, "task-materials")];
  const p_id = await addMessage(chat, user, `📎 notes.png\n${address}`, { burn: true });
  await peer.client.rpc("open_burn_message", { p_id, p_opening: crypto.randomUUID() }).throwOnError();
  expect(await isKept(address)).toBe(true);
  await sql`update chat_messages set deleted_at = deleted_at - interval '5 minutes' where id = ${p_id}`;
  expect(await isKept(address)).toBe(true);
  await sql`update chat_messages set deleted_at = deleted_at - interval '10 minutes' where id = ${p_id}`;
  expect(await isKept(address)).toBe(false);
});

test("a stranger who notes an address keeps nothing that its owner has deleted", async () => {
  const [user, stranger] = await Promise.all([createUser(), createSeller()]);
  const address = await store(user, "avatars");
  const { id: user_id, client } = stranger;
  const own = { user_id };
  const chat = await createDirectChat(stranger, user);
  await user.client
    .from("user_profiles")
    .update({ avatar_url: address })
    .eq("user_id", user.id)
    .throwOnError();
  await client
    .from("posts")
    .insert({ ...own, type: "moment", media_url: address })
    .throwOnError();
  await client.from("mall_merchants").update({ shop_avatar_url: address }).match(own).throwOnError();
  await client
    .from("chat_messages")
    .insert({ conversation_id: chat, sender_id: user_id, content: address })
    .throwOnError();
  const work = { ...own, asset_type: "image", cover_url: address };
  const { data } = await client
    .from("my_ai_generated_assets")
    .insert(work)
    .select("id")
    .single()
    .throwOnError();
  const product = { merchant_id: stranger.shopId, my_ai_source_id: data.id, title: "Yours", price_quon: 1 };
  const listed = client
    .from("mall_products")
    .insert({ ...product, product_type: "digital", cover_url: address });
  expect((await listed).error?.code).toBe("42501");
  const task_id = await createTask(stranger);
  const attachment = { task_id, file_url: address, file_type: "image", role: "reference" };
  await client.from("task_attachments").insert(attachment).throwOnError();
  // What reaches the owner from outside stands in rows of the owner's.
  await addMessage(await createMyAIChat(user), user, address, { content_type: "telegram_notification" });
  await sql`
    with thread as (
      insert into email_threads (user_id, gmail_thread_id, subject) values (${user.id}, 'a', ${address}) returning id
    )
    insert into email_messages (user_id, thread_id, gmail_message_id, gmail_thread_id, from_addr, subject)
    select ${user.id}, id, 'a', 'a', 'stranger@example.com', ${address} from thread`;

  await user.client.from("user_profiles").update({ avatar_url: null }).eq("user_id", user.id).throwOnError();
  expect(await isKept(address)).toBe(false);
});

test("a product and an attachment keep their owner's file until they go, also with their shop or task", async () => {
  const user = await createUser();
  const [cover_url, file_url] = await Promise.all([
    store(user, "creator-assets"),
    store(user, "task-attachments"),
  ]);
  const [shop] = await sql<[{ id: string }]>`
    insert into mall_merchants (user_id, merchant_type, business_name)
    values (${user.id}, 'individual_creator', 'Shop') returning id`;
  const product = { merchant_id: shop.id, title: "Work", price_quon: 1, product_type: "digital", cover_url };
  await sql`insert into mall_products ${sql(product)}`;
  const task_id = await createTask(user);
  const attachment = { task_id, file_url, file_type: "image", role: "reference" };
  await user.client.from("task_attachments").insert(attachment).throwOnError();
  await sql`update storage.objects set created_at = now() - interval '8 days' where owner_id = ${user.id}`;
  await runJob("find-stray-files");
  expect(await Promise.all([cover_url, file_url].map(isKept))).toEqual([true, true]);

  await sql`delete from mall_merchants where id = ${shop.id}`;
  await sql`delete from chat_tasks where id = ${task_id}`;
  expect(await Promise.all([cover_url, file_url].map(isKept))).toEqual([false, false]);
});

test("a work that was removed keeps no file, nor does the note of what was published", async () => {
  const user = await createUser();
  const [asset_url, source_video_url] = await Promise.all([
    store(user, "creator-assets"),
    store(user, "published-media"),
  ]);
  const { data: work } = await user.client
    .from("creator_images")
    .insert({ creator_id: user.id, title: "Dusk", asset_url })
    .select("id")
    .single()
    .throwOnError();
  const task = { user_id: user.id, source_video_url, languages: ["en"], targets: ["facebook"] };
  await user.client.from("video_publish_tasks").insert(task).throwOnError();
  await user.client
    .from("posts")
    .insert({ user_id: user.id, type: "video", media_url: source_video_url })
    .throwOnError();
  expect(await Promise.all([asset_url, source_video_url].map(isKept))).toEqual([true, true]);

  await user.client.from("creator_images").update({ status: "removed" }).eq("id", work.id).throwOnError();
  await user.client.from("posts").delete().eq("user_id", user.id).throwOnError();
  expect(await Promise.all([asset_url, source_video_url].map(isKept))).toEqual([false, false]);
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

test("what was never used goes after a week, also if the server stored it for the user", async () => {
  const user = await createUser();
  const [old, mixed, fresh] = await Promise.all([
    store(user, "published-media"),
    store({ ...user, client: serviceClient }, "published-media"),
    store(user, "published-media"),
  ]);
  const names = [old, mixed].map((address) => address.slice(address.indexOf(user.id)));
  await sql`update storage.objects set created_at = now() - interval '8 days' where name in ${sql(names)}`;
  await runJob("find-stray-files");
  expect(await Promise.all([old, mixed, fresh].map(isKept))).toEqual([false, false, true]);
});

// They only tell what was done with a file, or show nothing but words, and keep none.
const NOTES = [
  "admin_audit_logs",
  "email_messages",
  "email_threads",
  "live_comments",
  "mobile_diagnostics",
  "private.deeds",
  "private.outside_posts",
  "private.publications_under_way",
  "video_publish_tasks",
];

test("every table is watched", async () => {
  const unwatched = await sql<{ name: string }[]>`
    select oid::regclass::text as name from pg_class
    where relkind in ('r', 'p') and relnamespace::regnamespace::text in ('public', 'private') and relname !~ '^test_'
      and not exists (select from pg_trigger where tgrelid = pg_class.oid and tgname = 'count_deleted_files')`;
  expect(unwatched.map(({ name }) => name).sort(), "add: call private.guard_table('public.<table>')").toEqual(
    NOTES,
  );
});

test("a row in which clients write addresses says whose it is, or it would keep nothing", async () => {
  const nameless = await sql<{ name: string }[]>`
    select oid::regclass::text as name from pg_class
    where relkind = 'r' and relnamespace = 'public'::regnamespace and relname !~ '^test_'
      and exists (
        select from pg_attribute
        where attrelid = pg_class.oid and attname ~ '_url$' and has_column_privilege('authenticated', oid, attnum, 'insert')
      )
      and private.owner_of_row((
        select jsonb_object_agg(attname, 'someone') from pg_attribute where attrelid = pg_class.oid and attnum > 0
      )) is null
    order by name`;
  expect(nameless.map(({ name }) => name)).toEqual([
    // Operators write these, with pictures from elsewhere.
    "ai_vendors",
    "contests",
    // A drawn cover, which stands in the row itself.
    "video_publish_outputs",
  ]);
});
