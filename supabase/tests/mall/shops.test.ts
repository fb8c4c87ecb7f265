/*
 * Checks what the database and file storage let users do with shops, stored work, products and
 * uploads. Users act through their own clients, so a refusal comes from the rules behind them,
 * while direct `sql` prepares or changes rows outside those clients. Each test creates its own
 * users and shops and relies on no rows from another. A forbidden write shows up either as an
 * error code or as an empty list of changed rows, and the tests tell these two apart.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { addMessage, createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * PostgreSQL's code for insufficient privilege, which a failed row rule and a missing grant on a
 * column share.
 */
const FORBIDDEN = "42501";
/**
 * PostgreSQL's code for a violated check constraint.
 */
const OUT_OF_BOUNDS = "23514";

/**
 * Storing the same message again updates the existing row and keeps its id. Errors are returned,
 * not thrown, so callers either read `error` or add `throwOnError`.
 */
const storeWork = (user: TestUser, source_message_id: string, title = "Work") =>
  user.client
    .from("my_ai_generated_assets")
    .upsert(
      { user_id: user.id, asset_type: "image", source_message_id, title },
      { onConflict: "source_message_id" },
    )
    .select("id, title")
    .single();

test("a user opens only a creator shop of their own, and its numbers follow theirs", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const shops = () => user.client.from("mall_merchants");
  const shop = { user_id: user.id, merchant_type: "individual_creator", business_name: "Mine" };
  // Each lie spoils one field of an otherwise valid shop. The plain shop is accepted afterwards,
  // which shows that the lie alone caused each refusal.
  for (const lie of [
    { user_id: other.id },
    { merchant_type: "enterprise" },
    { kyc_status: "approved" },
    { shop_zumi_number: other.zumiNumber },
  ]) {
    expect((await shops().insert({ ...shop, ...lie })).error?.code).toBe(FORBIDDEN);
  }
  // The insert names no number, so the one returned was filled in by the database.
  expect((await shops().insert(shop).select().single()).data?.shop_zumi_number).toBe(user.zumiNumber);
  expect(
    (await shops().update({ creator_zumi_number: other.zumiNumber }).eq("user_id", user.id)).error?.code,
  ).toBe(FORBIDDEN);
  // Another user's row is passed over without an error. The `select` returns the changed rows, so
  // an empty list proves that nothing was renamed.
  const renamed = other.client
    .from("mall_merchants")
    .update({ shop_name: "Taken" })
    .eq("user_id", user.id)
    .select();
  expect((await renamed).data).toEqual([]);

  // The new number is set in a transaction that is rolled back, so it does not outlast the check.
  await inRolledBackTransaction(async (tx) => {
    await tx`update users set zumi_number = '99999990001' where user_id = ${user.id}`;
    const [numbers] = await tx`
      select shop_zumi_number, creator_zumi_number from mall_merchants where user_id = ${user.id}`.values();
    expect(numbers).toEqual(["99999990001", "99999990001"]);
  });
});

test("a creator lists only their own work in their own shop, and a message is stored once", async () => {
  const [seller, rival] = await Promise.all([createSeller(), createSeller()]);
  const chat = await createDirectChat(seller, rival);
  const messageId = await addMessage(chat, seller, "", { content_type: "image" });
  expect((await storeWork(rival, messageId)).error?.code).toBe(FORBIDDEN);
  const { data: work } = await storeWork(seller, messageId).throwOnError();
  // The same id with the new title shows that the second call updated the first row.
  expect((await storeWork(seller, messageId, "Again")).data).toEqual({ id: work.id, title: "Again" });
  const { data: rivalWork } = await storeWork(rival, await addMessage(chat, rival, "")).throwOnError();
  // Owning the work is not enough to point it at a message that does not exist. The request is
  // sent only when awaited, after the filter by id is added.
  const renamed = rival.client.from("my_ai_generated_assets").update({ source_message_id: randomUUID() });
  expect((await renamed.eq("id", rivalWork.id)).error?.code).toBe(FORBIDDEN);

  const product = {
    merchant_id: seller.shopId,
    my_ai_source_id: work.id,
    title: "Dusk",
    price_quon: 1,
    product_type: "digital",
  };
  // Each change replaces part of a valid product, and the empty one comes last to prove that the
  // product itself is accepted. A price of 1 passes where 0.99 does not.
  for (const [change, code] of [
    [{ merchant_id: rival.shopId }, FORBIDDEN],
    [{ my_ai_source_id: rivalWork.id }, FORBIDDEN],
    [{ product_type: "physical" }, FORBIDDEN],
    [{ bonus_points: 5 }, FORBIDDEN],
    [{ price_quon: 0.99 }, OUT_OF_BOUNDS],
    [{ title: "x".repeat(81) }, OUT_OF_BOUNDS],
    [{}, undefined],
  ] as const) {
    expect((await seller.client.from("mall_products").insert({ ...product, ...change })).error?.code).toBe(
      code,
    );
  }
  // Ten copies go in a single request, and the refusal is known by its message instead of its
  // code.
  const flood = Array.from({ length: 10 }, () => product);
  expect((await seller.client.from("mall_products").insert(flood)).error?.message).toBe("RATE_LIMITED");
});

test("only what My AI made for the seller is certified", async () => {
  const [seller, stranger] = await Promise.all([createSeller(), createUser()]);
  // Records a finished picture for the given user without drawing one: the chat's id feeds the
  // task, and the task's id feeds the project that holds the address.
  const drawn = async ({ id }: { id: string }) => {
    const url = `https://files.example/storage/v1/object/public/generated-images/${randomUUID()}.png`;
    await sql`
      with chat as (select private.find_or_create_personal_chat(${id}, 'my_ai') as id),
        task as (insert into chat_tasks (user_id, chat_id, task_type) select ${id}, id, 'image' from chat returning id)
      insert into image_projects (user_id, task_id, prompt, aspect_ratio, image_url)
      select ${id}, id, 'A hill', '1:1', ${url} from task`;
    return url;
  };
  const { data: work } = await seller.client
    .from("my_ai_generated_assets")
    .insert({ user_id: seller.id, asset_type: "image" })
    .select("id")
    .single()
    .throwOnError();
  // All listings share one work, so the differing covers decide the origin that comes back.
  const list = (columns: object) =>
    seller.client
      .from("mall_products")
      .insert({
        merchant_id: seller.shopId,
        my_ai_source_id: work.id,
        title: "Hill",
        price_quon: 1,
        product_type: "digital",
        ...columns,
      })
      .select("origin_type")
      .single();

  // As the server copies it for a post, from which it may be listed too.
  const copy = `published-media/${seller.id}/made/${randomUUID()}.png`;
  const original = await drawn(seller);
  // Storage keeps the bucket apart from the name, so "published-media/ID/made/x.png" is stored as
  // "ID/made/x.png".
  await sql`insert into storage.objects (bucket_id, name) values ('published-media', ${copy.slice(copy.indexOf("/") + 1)})`;
  await sql`select private.note_made_file(${seller.id}, ${original}, ${original}, ${copy.slice(copy.indexOf("/") + 1)})`;
  // Only an address: no file is put there.
  const upload = `https://files.example/storage/v1/object/public/creator-assets/${seller.id}/local-1.png`;
  expect((await list({ cover_url: `https://files.example/storage/v1/object/public/${copy}` })).data).toEqual({
    origin_type: "my_ai_native",
  });
  expect((await list({ cover_url: await drawn(seller) })).data).toEqual({ origin_type: "my_ai_native" });
  // A picture drawn for somebody else can still be listed, but gets no origin.
  expect((await list({ cover_url: await drawn(stranger) })).data).toEqual({ origin_type: null });
  expect((await list({ cover_url: upload })).data).toEqual({ origin_type: null });
  // Claiming the origin outright is refused, where the same cover without the claim was listed.
  expect((await list({ cover_url: upload, origin_type: "my_ai_native" })).error?.code).toBe(FORBIDDEN);
});

test("only its owner changes a product, and only an administrator restores a deleted one", async () => {
  const [seller, other] = await Promise.all([createSeller(), createUser()]);
  const setStatus = ({ client }: TestUser, status: string) =>
    client.from("mall_products").update({ status }).eq("id", seller.productId).select("status");

  expect((await setStatus(other, "paused")).data).toEqual([]);
  // Deleting only sets a status, so the row remains and can be restored below.
  expect((await setStatus(seller, "deleted")).data).toHaveLength(1);
  expect((await visitorClient().from("mall_products").select().eq("id", seller.productId)).data).toEqual([]);
  // Here the seller gets an error, not an empty list.
  expect((await setStatus(seller, "active")).error?.code).toBe(FORBIDDEN);

  await makePlatformAdmin(other);
  expect((await setStatus(other, "active")).data).toEqual([{ status: "active" }]);
});

test("a creator uploads only under their own id, and overwrites nothing", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  // The file name is fixed, so a second upload to the same folder meets the first.
  const upload = (folder: string, upsert = false) =>
    user.client.storage
      .from("creator-assets")
      .upload(`${folder}/local-1.txt`, "words", { contentType: "text/plain", upsert });

  expect((await upload(user.id)).error).toBeNull();
  // Asking for `upsert` does not help, even for the user's own file.
  expect((await upload(user.id, true)).error).not.toBeNull();
  expect((await upload(other.id)).error).not.toBeNull();

  // The hosted storage service finishes an upload past the row rules.
  await expect(
    sql`update storage.objects set version = 'another work' where name = ${`${user.id}/local-1.txt`}`,
  ).rejects.toMatchObject({ code: FORBIDDEN });
});
