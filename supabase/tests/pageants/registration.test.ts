/*
 * Follows a pageant registration from the ingested answers through refusal or review to the public
 * page. A registration needs a knowledge base, so the helpers ingest the answers first and pass on
 * the id they get. What outsiders see is read with the anonymous key or a visitor's client, while
 * reviews are made directly in the database.
 */
import { expect, test } from "vitest";
import { backend, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createEvent, createQualifiedUser } from "../../../local-backend/testing/features/pageants.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * Each block is 1012 characters long and has a blank line within its answer, the same separator
 * that joins the blocks. Cutting at blank lines alone would therefore tear an answer apart.
 */
const BLOCKS = [1, 2, 3].map((n) => `Q${n}: Why?\nA: ${"So. ".repeat(150)}\n\n${"Yes. ".repeat(79)}End`);

/**
 * Without a knowledge_base_id in the body a new base is made; with one, the text is added to that
 * base.
 */
const ingest = async ({ client }: TestUser, body: object = {}) =>
  (
    await callFunction(client, "pageant-kb-ingest", {
      text: BLOCKS.join("\n\n"),
      source_label: "registration_qa",
      ...body,
    })
  ).body;

/**
 * The default base is ingested on each call, even when the fields then replace its id.
 */
async function register(user: TestUser, event: { slug: string }, fields: object = {}) {
  const { status, body } = await callFunction(user.client, "pageant-contestant-register", {
    event_slug: event.slug,
    display_name: "Mia",
    country_code: "AU",
    contestant_number: 7,
    knowledge_base_id: (await ingest(user)).knowledge_base_id,
    ...fields,
  });
  // A refusal also comes with status 200; its reason is in the body.
  expect(status).toBe(200);
  return body;
}

test("a registration is refused with its reason", async () => {
  const [event, closed, user, bare] = await Promise.all([
    createEvent({ status: "registration" }),
    createEvent(),
    createQualifiedUser(),
    createUser(),
  ]);

  // Each entry spoils one field of an otherwise valid registration. An emoji takes two UTF-16
  // units but counts as one character: 201 are refused here, while 200 pass below.
  const refusals: [object, string][] = [
    [{ event_slug: "nowhere" }, "event_not_found"],
    [{ event_slug: closed.slug }, "registration_closed"],
    [{ contestant_number: 500 }, "invalid_number"],
    [{ contestant_number: 1.5 }, "invalid_number"],
    [{ display_name: " " }, "invalid_field_length"],
    [{ bio: "😀".repeat(201) }, "invalid_field_length"],
  ];
  for (const [fields, error] of refusals)
    expect(await register(user, event, fields)).toMatchObject({ error });

  const { knowledge_base_id } = await ingest(user);
  // The base given here belongs to the other user, so it counts as missing for this one.
  expect((await register(bare, event, { knowledge_base_id })).missing).toEqual([
    "kyc",
    "avatar_head",
    "avatar_half",
    "avatar_full",
    "voice",
    "knowledge_base",
  ]);

  expect(await register(user, event, { bio: "😀".repeat(200) })).toEqual({ ok: true });
  expect(await register(user, event, { contestant_number: 8 })).toMatchObject({
    error: "already_registered",
  });
});

test("only the reviewed answers are published, each block whole and in order", async () => {
  const [event, user, stranger] = await Promise.all([
    createEvent({ status: "registration" }),
    createQualifiedUser(),
    createUser(),
  ]);
  const { knowledge_base_id } = await ingest(user);
  const supporting = { knowledge_base_id, source_label: "supporting_doc", text: "My home address" };
  expect(await ingest(user, supporting)).toEqual({ ok: true, knowledge_base_id });
  // Knowing the id of a base does not let another account add to it.
  expect(await ingest(stranger, supporting)).toMatchObject({ error: "FORBIDDEN" });
  await register(user, event, { knowledge_base_id });

  const readPage = async () => {
    const address = `${backend.url}/functions/v1/pageant-contestant-public?slug=${event.slug}&number=7`;
    return (await fetch(address, { headers: { apikey: backend.anonKey } })).json();
  };
  const rowsSeenBy = async (client: TestUser["client"]) =>
    (await client.from("pageant_contestants").select("status").eq("event_id", event.id)).data;

  // Before a review, the page and a visitor find nothing, while the contestant sees their own
  // pending row.
  expect(await readPage()).toMatchObject({ ok: false, error: "contestant_not_found" });
  expect(await rowsSeenBy(visitorClient())).toEqual([]);
  expect(await rowsSeenBy(user.client)).toEqual([{ status: "pending" }]);

  const review = (status: string) =>
    sql`select private.review_pageant_contestant(${event.slug}, 7, ${status}) as about`;
  // An approval that is taken back must hide the page again, so both steps come before the final
  // one.
  await review("approved");
  await review("pending");
  expect(await readPage()).toMatchObject({ error: "contestant_not_found" });
  expect(await review("active")).toEqual([{ about: expect.stringMatching(/.+: active, before pending$/) }]);
  const told = await sql`
    select content from chat_messages where sender_id = ${user.id} and metadata ->> 'is_notice' = 'true'
    order by created_at`;
  const approval = expect.stringContaining("was approved");
  // "approved" and "active" both send the approval notice, and the step back to "pending" sends
  // its own.
  expect(told.map(({ content }) => content)).toEqual([
    approval,
    `Your registration for "${event.name}" is under review again.`,
    approval,
  ]);
  // Reviewed answers cannot be extended afterwards, or unreviewed text would reach the page.
  expect(await ingest(user, { knowledge_base_id })).toMatchObject({ error: "answers_need_a_new_base" });
  // The arrays must match in length too, so this also proves that the supporting document is not
  // published.
  expect(await readPage()).toMatchObject({
    avatar: { full_url: expect.any(String) },
    kb_items: BLOCKS.map((content_text) => ({ content_text, tags: { label: "registration_qa" } })),
  });
});
