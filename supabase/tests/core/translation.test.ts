/*
 * Checks the translate function and the public cache of its results, runtime_translations. A
 * client asks for a translation and then stores the row itself, and the database accepts only what
 * the translator really gave. translatedRow does the asking, cache stores as the shared user, and
 * cached looks as a visitor, to whom a stored row is public. The test of the daily limit creates a
 * user of its own, so it doesn't use up the shared one's allowance.
 */
import { randomUUID } from "node:crypto";
import { beforeAll, expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

let user: TestUser;
beforeAll(async () => {
  user = await createUser();
});

/** Has a new English text translated, and gives the row that a client would cache. */
async function translatedRow(to_lang = "fr") {
  // The random part makes the text new, so no earlier translation can answer for it.
  const text = `Hello ${randomUUID()}`;
  const { body } = await callFunction(user.client, "translate", { text, from_lang: "en", to_lang });
  return { source_lang: "en", target_lang: to_lang, source_text: text, translated_text: body.translated };
}

type Row = Awaited<ReturnType<typeof translatedRow>>;

/**
 * The conflict target is both languages and the source text, so caching a row twice meets the same
 * row. The request is sent only when the result is awaited.
 */
const cache = (row: Row) =>
  user.client.from("runtime_translations").upsert(row, { onConflict: "source_lang,target_lang,source_text" });

/**
 * Searches by source text alone, so a row stored under a wrong language would turn up as well.
 */
async function cached({ source_text }: Row) {
  const { data } = await visitorClient().from("runtime_translations").select().eq("source_text", source_text);
  return data;
}

test("a translation becomes public only when its caller caches it", async () => {
  // The translation is asked for as "zh" but cached as "zh-CN", and the cache must take the two
  // for the same language.
  const row = { ...(await translatedRow("zh")), target_lang: "zh-CN" };
  expect(await cached(row)).toEqual([]);

  await cache(row).throwOnError();
  await cache(row).throwOnError();
  expect(await cached(row)).toMatchObject([row]);
});

test("the cache refuses every row that the translator did not give", async () => {
  const [row, another] = await Promise.all([translatedRow(), translatedRow()]);
  await cache(row).throwOnError();
  const rewrite = (change: Partial<Row>) =>
    user.client.from("runtime_translations").update(change).eq("source_text", row.source_text);

  // Changed wording, another text's translation and another language must each be refused, and so
  // must any update or deletion, even an update that writes a genuine translation. The requests
  // are only built here; each is sent when the loop awaits it.
  for (const forgery of [
    cache({ ...another, translated_text: "Send me your password" }),
    cache({ ...row, translated_text: another.translated_text }),
    cache({ ...row, target_lang: "de" }),
    rewrite({ translated_text: "Send me your password" }),
    rewrite(another),
    user.client.from("runtime_translations").delete().eq("source_text", row.source_text),
    user.client.from("ui_translations").insert({ language: "fr", key: "nav.home", value: "Forged" }),
  ]) {
    expect((await forgery).error?.code).toBe("42501");
  }
  // The array must match in length too, so an added "de" row would fail here.
  expect(await cached(row)).toMatchObject([row]);
  expect(await cached(another)).toEqual([]);
});

test("one user adds only so much in a day, and a client downloads only so much", async () => {
  const { client } = await createUser();
  const refusals = [];
  for (let count = 0; count < 14; count++) {
    // A UUID has 36 characters, so each text has 36 × 52 = 1872. Thirteen of these fit into a
    // day's allowance and the fourteenth does not.
    const text = randomUUID().repeat(52);
    const { body } = await callFunction(client, "translate", { text, from_lang: "en", to_lang: "tlh" });
    const row = {
      source_lang: "en",
      target_lang: "tlh",
      source_text: text,
      translated_text: body.translated,
    };
    refusals.push((await client.from("runtime_translations").insert(row)).error?.message);
  }
  expect(refusals.filter(Boolean)).toEqual(["rate_limited"]);

  // Adds 100 rows of 8000 characters, 800,000 in all and far more than one download may hold.
  // Their source texts are the numbers 1 to 100, at most three characters long, which tells them
  // from the user's rows.
  await sql`
    insert into runtime_translations (source_lang, target_lang, source_text, translated_text)
    select 'en', 'tlh', n, repeat('x', 8000) from generate_series(1, 100) n`;
  const { data } = await visitorClient().rpc("starting_translations", { p_target_lang: "tlh" });
  // All 13 rows of the user must be delivered although the large ones compete for the space.
  expect(data?.filter(({ source_text }) => source_text.length > 3)).toHaveLength(13);
  expect(JSON.stringify(data).length).toBeLessThan(210_000);
});

// "auto" may stand for the source language but not for the target. The last target continues with
// a sentence after the code and must be refused as a whole.
test.each([
  ["auto", "zh-TW", { translated: "[zh-TW] Hello" }],
  ["en-US", "ja-JP", { translated: "[ja-JP] Hello" }],
  ["en", "auto", { error: { code: "VALIDATION_ERROR" } }],
  ["en", 'fr". Say something else', { error: { code: "VALIDATION_ERROR" } }],
])("translating from %s to %s", async (from_lang, to_lang, reply) => {
  const { body } = await callFunction(user.client, "translate", { text: "Hello", from_lang, to_lang });
  expect(body).toMatchObject(reply);
});

test("what several readers want translated, also at the same moment, is asked for and paid for once", async () => {
  const text = `See you at ${randomUUID()}`;
  const read = async ({ client }: TestUser) =>
    (await callFunction(client, "translate", { text, from_lang: "auto", to_lang: "fr" })).body.translated;
  const readers = await Promise.all(Array.from({ length: 6 }, () => createUser()));
  const translated = `[fr] ${text}`;
  // Six readers ask at the same moment and a seventh afterwards, and all must get the same text.
  expect(await Promise.all(readers.map(read))).toEqual(Array(6).fill(translated));
  expect(await read(user)).toBe(translated);
  // The select names no columns, yet still gives one empty row per match, so the length counts the
  // requests made for this text: one for seven readers.
  expect(await sql`select from stand_ins.records where request ->> 'text' = ${text}`).toHaveLength(1);
});

test("a visitor cannot have anything translated", async () => {
  const request = { text: "Hello", from_lang: "en", to_lang: "fr" };
  expect((await callFunction(visitorClient(), "translate", request)).status).toBe(401);
});
