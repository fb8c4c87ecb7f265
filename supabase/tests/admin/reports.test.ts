/*
 * Takes the SQL and curl commands out of the admin documentation page and runs them against the
 * local backend, so that the page cannot drift from what the database accepts. Each test sets up
 * its users and records, fills the page's placeholders with their ids, runs the sections by
 * heading in the order an operator would, and then looks at the result through ordinary clients. A
 * changed heading, code block or placeholder name on the page therefore breaks these tests as
 * surely as a changed table does.
 */
import { readFile } from "node:fs/promises";
import { expect, test } from "vitest";
import {
  backend,
  runJob,
  serviceClient,
  sql,
  visitorClient,
} from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { addMessage, createDirectChat } from "../../../local-backend/testing/features/chats.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { createSeller } from "../../../local-backend/testing/features/mall.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  sendQuon,
} from "../../../local-backend/testing/features/money.ts";
import {
  castCharged,
  castRow,
  createEvent,
  enterContestant,
} from "../../../local-backend/testing/features/pageants.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

const page = await readFile(new URL("../../../docs/features/admin.md", import.meta.url), "utf8");

/** A block of code below the heading, by default the first, with the placeholders filled in. */
function commandOf(heading: string, language: "sql" | "sh", values: Record<string, string>, place = 1) {
  // The section ends at the next heading of level two or deeper, so a subheading inside it would
  // cut off the blocks that follow.
  const section = page.split(`\n### ${heading}\n`)[1]?.split(/\n##+ /)[0];
  // Piece 0 of the split is the text before the first fence, which is why places count from 1.
  const code = section?.split(`\`\`\`${language}\n`)[place]?.split("```")[0];
  if (!code) throw new Error(`No ${language} under "${heading}"`);
  // A placeholder without a value stays as written, so "<user id>" reaches the database literally
  // and the command fails or finds nothing there.
  return code.replace(/<([\w ]+)>/g, (placeholder, name) => values[name] ?? placeholder);
}

/**
 * The simple protocol lets one block hold several statements. A block with one statement gives its
 * rows; a block with several gives a list with one result for each statement, and the callers
 * below destructure accordingly.
 */
const run = (heading: string, values: Record<string, string>) =>
  sql.unsafe(commandOf(heading, "sql", values)).simple();

/** Sends what the page's `curl` would. */
async function send(heading: string, values: Record<string, string>) {
  const command = commandOf(heading, "sh", values);
  // The path is what follows $PROJECT_URL up to the closing double quote. The key comes from the
  // local backend, not from the page, and a command without --json is sent without a body.
  const response = await fetch(`${backend.url}${command.match(/\$PROJECT_URL([^"]+)/)?.[1]}`, {
    method: command.includes("-X PUT") ? "PUT" : "POST",
    headers: { authorization: `Bearer ${backend.serviceKey}`, "content-type": "application/json" },
    body: command.match(/--json '([^']+)'/)?.[1],
  });
  // The response text is the assertion's message, so a failure shows what the server answered.
  expect(response.ok, await response.text()).toBe(true);
}

test("the page's steps keep the evidence, remove the post with its file and close its author's account", async () => {
  const author = await createSeller();
  const files = author.client.storage.from("published-media");
  const path = `${author.id}/${crypto.randomUUID()}.png`;
  await files.upload(path, new Blob(["picture"], { type: "image/png" }));
  const media_url = files.getPublicUrl(path).data.publicUrl;
  // Inserted twice, so a second post of the same author refers to the same file as the reported
  // one.
  const moment = { user_id: author.id, type: "moment", media_url };
  const { data: posts } = await author.client
    .from("posts")
    .insert([moment, moment])
    .select("id")
    .throwOnError();
  const reported = { "post id": posts[0]?.id ?? "", "user id": author.id };
  const room = await openLiveRoom(author);
  const contestant = await enterContestant(await createEvent(), 1, author);

  const [kept] = await run("Keep the evidence", reported);
  // The statement returns its JSON as text in the column jsonb_pretty, so it has to be parsed
  // first.
  const evidence = JSON.parse(kept?.jsonb_pretty);
  expect(evidence).toMatchObject({
    post: { media_url },
    files: [{ bucket_id: "published-media", name: path }],
    login: { email: author.email },
    sessions: [{ ip: expect.any(String) }],
  });
  const copy = `${author.id}/picture.png`;
  // The evidence's own file entry supplies the bucket and name to copy from, while case and file
  // make up the path in copy. This must come before the removal, since afterwards the published
  // file is gone.
  await send("Keep the evidence", { ...evidence.files[0], case: author.id, file: "picture.png" });
  await run("Remove a post", reported);
  await run("Close an account", reported);
  await runJob("remove-unused-files");

  const visitor = visitorClient();
  expect((await fetch(media_url)).ok).toBe(false);
  expect((await visitor.from("posts").select().eq("id", reported["post id"])).data).toEqual([]);
  expect((await visitor.from("mall_products").select().eq("id", author.productId)).data).toEqual([]);
  expect((await visitor.from("live_rooms").select("status").eq("id", room.id)).data).toEqual([
    { status: "ended" },
  ]);
  // The copy is closed to the public and to its author alike; the service client below can still
  // read it.
  for (const { storage } of [visitor, author.client]) {
    expect((await storage.from("evidence").download(copy)).error).not.toBeNull();
  }
  expect(await (await serviceClient.storage.from("evidence").download(copy)).data?.text()).toBe("picture");

  // The author's client still holds the session from before the closing. Using it, renewing it and
  // signing in afresh are three separate ways back, and each must be refused.
  expect((await author.client.from("posts").insert(moment)).error?.message).toBe("session_ended");
  expect((await author.client.auth.refreshSession(author.session)).error).not.toBeNull();
  expect((await visitor.auth.signInWithPassword(author)).error?.code).toBe("user_banned");
  const fan = await createUserWithQuon(5);
  await expect(sendQuon("direct", fan, author, 5)).rejects.toThrow("recipient_closed");
  const vote = castRow(fan, contestant, { vote_type: "paid", vote_count: 1 });
  await expect(castCharged(vote)).rejects.toThrow("contestant_not_active");
  // Nor does a reset by quiz shorten it.
  await sql`select private.hold_recovered_account(${author.id})`;
  const [hold] = await sql`
    select held_until > now() + interval '99 years' as lasts from private.recovery_holds where user_id = ${author.id}`;
  expect(hold?.lasts).toBe(true);
});

test("the page's evidence of a talk is whole after both have deleted the chat", async () => {
  const [sender, recipient] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(sender, recipient);
  await addMessage(chatId, sender, "Tell nobody");
  // Both members' rows go at once, while the message itself is expected to remain for the
  // evidence.
  await sql`delete from chat_members where conversation_id = ${chatId}`;

  const people = { "user id": sender.id, "other user id": recipient.id };
  // The second SQL block under this heading is the one for talks; the first is for posts.
  const [kept] = await sql.unsafe(commandOf("Keep the evidence", "sql", people, 2));
  expect(JSON.parse(kept?.jsonb_pretty)).toMatchObject([{ content: "Tell nobody" }]);
});

test("the page's steps find a sale, give the buyer their Quon back once, and let a user in by another address", async () => {
  const [buyer, seller] = await Promise.all([createUser(), createSeller()]);
  await sql`
    insert into mall_orders (buyer_user_id, merchant_id, total_quon, payment_status)
    values (${buyer.id}, ${seller.shopId}, 12.5, 'paid')`;
  const known = { "Zumi number": seller.zumiNumber, name: seller.displayName, "user id": seller.id };
  // The block yields one result for each statement; the second holds the people and the fourth the
  // orders.
  const [, people, , orders] = await run("Find who and what is meant", {
    ...known,
    "answer in English": "Thanks",
  });
  expect(people).toMatchObject([{ user_id: seller.id }]);
  expect(orders).toMatchObject([{ buyer_user_id: buyer.id, seller_id: seller.id }]);

  const none = crypto.randomUUID();
  // The random id matches no row, so the statements about messages, groups, comments and products
  // run without touching anything.
  const values = {
    "message id": none,
    "group id": none,
    "comment id": none,
    "product id": none,
    "order id": orders?.[0]?.id ?? none,
    "user id": buyer.id,
    account: buyer.id,
    Quon: "12.5",
    "what the buyer reads": "Charged twice",
    "new address": `new-${buyer.email}`,
  };
  await run("Other deeds without a screen", values);
  await run("Give a buyer Quon back", values);
  // Repeated on purpose: a second run must add no entry, so the ledger below shows 12.5 once and
  // not twice.
  await run("Give a buyer Quon back", values);
  const { data: entries } = await buyer.client
    .from("quon_wallet_ledger")
    .select("amount, note")
    .throwOnError();
  expect(entries).toEqual([{ amount: 12.5, note: "Charged twice" }]);
  await assertBooksBalance();

  await send("Let a user in again", values);
  const moved = { email: values["new address"], password: buyer.password };
  expect((await visitorClient().auth.signInWithPassword(moved)).error).toBeNull();
});

test("the page's steps take a settlement with the wrong person back, once", async () => {
  const [operator, recipient] = await Promise.all([createOperator(), createUserWithQuon(10)]);
  const { data: id } = await operator.client
    .rpc("settle_business_payout", {
      p_admin_user_id: operator.id,
      p_recipient_user_id: recipient.id,
      p_recipient_role: "creator",
      p_amount_quon: 7.5,
      p_currency: "QUON",
      p_payment_method: "quon_internal",
      p_idempotency_key: crypto.randomUUID(),
    })
    .throwOnError();
  const values = {
    "user id": recipient.id,
    "settlement id": id ?? "",
    "what the recipient reads": "Our mistake",
  };
  const [found] = await run("Take a settlement back", values);
  // The driver returns numeric columns as strings, hence "7.5000" with the column's four decimals.
  expect(found).toMatchObject([{ id, amount_quon: "7.5000" }]);
  await run("Take a settlement back", values);
  // The settlement took 10 down to 2.5 and the first run gave 7.5 back. Had the second run paid
  // too, the balance would be 17.5.
  expect(await balanceOf(recipient)).toBe(10);
  await assertBooksBalance();
});
