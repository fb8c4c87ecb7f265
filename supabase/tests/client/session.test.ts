/*
 * Checks how the device and the backend agree on who is signed in, and what hangs on it: the
 * profile, the language, server calls, translations, unsent texts and the clock. Most tests sign
 * in through the shared client and then disturb one side, by deleting session rows in SQL,
 * planting an expired token or replacing fetch. They then look at both the device store and the
 * database. Spies, watchers and faked timers are undone when a test finishes, since the client and
 * the store are shared by the tests.
 */
import "./device.ts";
import { randomUUID } from "node:crypto";
import { expect, onTestFinished, test, vi } from "vitest";
import * as z from "zod/mini";
import { serverNow } from "@/core/async/serverClock";
import { endLeftSessions, noteLeftSession } from "@/core/auth/leftSessions";
import { fetchProfileRecord } from "@/core/auth/profileRecord";
import { currentUserId, sessionLost, watchSession } from "@/core/auth/session";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { callApi, fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { requireRows, unwrap } from "@/core/backend/outcome";
import { upload } from "@/core/backend/storage";
import { writeLocalCache } from "@/core/cache/localCache";
import { currentLanguage, setLang, syncProfileLanguage } from "@/core/language/currentLanguage";
import { runtimeTranslation } from "@/core/language/runtimeTranslation";
import { deviceStore } from "@/platform/deviceStore";
import { backend, sql } from "../../../local-backend/testing/backend.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { createTokens } from "../../../local-backend/tokens.ts";
import { signIn } from "./signIn.ts";

/**
 * Has to be the key under which the client keeps its session, or the expired token planted further
 * down would go unread.
 */
const SESSION_KEY = "sb-127-auth-token";
const DAY_MS = 86_400_000;

/**
 * Passes requests on to the real fetch until a test gives it another behaviour, and is restored
 * even when the test fails.
 */
function spyOnFetch() {
  const spy = vi.spyOn(globalThis, "fetch");
  onTestFinished(() => spy.mockRestore());
  return spy;
}

test("the profile record falls back on the account's voice and country", async () => {
  const { id } = await signIn();
  await sql`update users set voice_id = 'voice-1', country_code = 'FR' where user_id = ${id}`;
  // With the profile's own voice emptied, the one in users has to show through. The credential
  // appears in the record merely as has_biometric.
  await sql`update user_profiles set voice_id = null, webauthn_credential = '{"credentialId":"c"}' where user_id = ${id}`;
  expect(await fetchProfileRecord(id)).toMatchObject({
    zumi_number: expect.stringMatching(/^\d{11}$/),
    voice_id: "voice-1",
    region_code: "FR",
    has_biometric: true,
  });
  expect(await fetchProfileRecord(randomUUID())).toBeNull();
});

test("a write that the row rules turn away is a failure", async () => {
  const [other, me] = [await createUser(), await signIn()];
  // Row level security does not report an error for an update of someone else's row; it just
  // matches none. Selecting the changed rows lets requireRows turn the empty result into NO_ROWS.
  const rename = (id: string) =>
    unwrap(
      requireRows(
        supabase.from("user_profiles").update({ display_name: "N" }).eq("user_id", id).select("user_id"),
      ),
    );
  expect((await rename(me.id))[0].user_id).toBe(me.id);
  await expect(rename(other.id)).rejects.toMatchObject({ code: "NO_ROWS" });
});

test("server functions get the user's token unless the caller brings one, and replies are checked", async () => {
  await signIn();
  const body = { text: "Hello", from_lang: "en", to_lang: "fr" };
  const plain = await unwrap(fetchFunction("translate", { body }));
  expect(await plain.text()).toContain("translated");

  // The caller's header must win over the session's token, or this call would succeed.
  const forged = await callApi("translate", body, { headers: { authorization: "Bearer forged" } });
  expect(forged.error?.code).toBe("UNAUTHORIZED");
  // The reply holds a text where this schema wants a number, so a successful call still ends as an
  // error.
  const misshapen = await callApi("translate", body, { schema: z.object({ translated: z.number() }) });
  expect(misshapen.error?.code).toBe("INTERNAL_ERROR");
});

test("a language just picked is not undone by the profile's older one", async () => {
  const { id } = await signIn();
  await sql`update user_profiles set language = 'de' where user_id = ${id}`;
  // Both readings of the profile, which starts with "de", overlap the two picks. The last pick,
  // "fr", must hold on the device and reach the profile.
  await Promise.all([syncProfileLanguage(id), setLang("ja"), setLang("fr"), syncProfileLanguage(id)]);
  expect(currentLanguage()).toBe("fr");
  expect((await fetchProfileRecord(id))?.language).toBe("fr");
});

test("a screen's texts are looked up and stored together, and each is translated once for everyone", async () => {
  await signIn();
  // Fills in 2500 stored translations, created one second apart, so that "text 2500" is the
  // newest.
  await sql`
    insert into runtime_translations (source_lang, target_lang, source_text, translated_text, created_at)
    select 'en', 'eo', 'text ' || n, 'teksto ' || n, to_timestamp(n) from generate_series(1, 2500) n`;
  const fetches = spyOnFetch();
  const requests = (part: string) => fetches.mock.calls.filter(([url]) => String(url).includes(part));
  const shown = (texts: string[]) => texts.map((text) => runtimeTranslation("eo", text));
  const stored = ["text 2499", "text 2500"];
  // The second text has quotes, commas and braces, which need escaping in Postgres lists and
  // arrays.
  const fresh = ["New", 'Say "yes", "no" or {maybe}'];

  // There is no await in this loop, so no reply can come in between: ten renders show the texts
  // untranslated and must not lead to ten times the requests.
  for (let render = 0; render < 10; render++) {
    expect(shown([...stored, ...fresh])).toEqual([...stored, ...fresh]);
  }
  // Comes back as it was given, with the spaces around it.
  expect(runtimeTranslation("eo", " VIP ")).toBe(" VIP ");
  await expect.poll(() => shown(fresh)).toEqual(fresh.map((text) => `[eo] ${text}`));
  expect(shown(stored)).toEqual(["teksto 2499", "teksto 2500"]);

  // These texts were not asked for before, yet they are there at once and without a second lookup:
  // the first one brought them along.
  for (let n = 1; n <= 1000; n++) expect(runtimeTranslation("eo", `text ${n}`)).toBe(`teksto ${n}`);
  expect(requests("/rpc/find_translations")).toHaveLength(1);
  // One request for each of the two new texts, however often they were rendered.
  expect(requests("/functions/v1/translate")).toHaveLength(fresh.length);
  const storedNow = () =>
    sql`select translated_text from runtime_translations where target_lang = 'eo' and source_text in ${sql(fresh)}`;
  // A translation can be shown before it is stored, so the rows are waited for.
  await expect.poll(storedNow).toHaveLength(fresh.length);
});

test("texts are translated while an earlier lookup and an earlier storing get no reply", async () => {
  await signIn();
  // The real functions are taken before they are replaced, or the mocks would call themselves.
  // Time limits shrink to one second to keep the test short.
  const [send, timeout] = [globalThis.fetch, AbortSignal.timeout.bind(AbortSignal)];
  const impatient = vi.spyOn(AbortSignal, "timeout").mockImplementation(() => timeout(1000));
  onTestFinished(() => impatient.mockRestore());
  // Each address is silent once: the first request to it hangs until its signal aborts, and is
  // struck off so that later ones go through.
  const silent = new Set(["/rpc/find_translations", "/runtime_translations"]);
  spyOnFetch().mockImplementation((input, init) => {
    const lost = [...silent].find((part) => String(input).includes(part));
    if (!lost) return send(input, init);
    silent.delete(lost);
    return new Promise((_, reject) =>
      init?.signal?.addEventListener("abort", () => reject(init.signal?.reason)),
    );
  });

  for (const text of ["First", "Second"]) {
    await expect.poll(() => runtimeTranslation("vo", text)).toBe(`[vo] ${text}`);
  }
  // Proves that both the lookup and the storing did go unanswered; otherwise the test would pass
  // without its case.
  expect(silent.size).toBe(0);
});

test("a text that could not be translated is tried again later", async () => {
  await signIn();
  // The faked timers keep pace with real time, so waiting still works, and can also be pushed
  // ahead by hand.
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const send = globalThis.fetch;
  const fetches = spyOnFetch().mockImplementation((input, init) =>
    String(input).includes("/translate") ? Promise.reject(new TypeError("offline")) : send(input, init),
  );
  // The untranslated text counts as true, so this waits until a translation has been attempted and
  // has failed.
  await expect
    .poll(() => runtimeTranslation("ia", "Later") && fetches.mock.calls.join().includes("/translate"))
    .toBe(true);

  fetches.mockImplementation(send);
  await expect
    .poll(() => {
      // Each round of polling skips ten seconds, which brings the next attempt near without the
      // real wait.
      vi.advanceTimersByTime(10_000);
      return runtimeTranslation("ia", "Later");
    })
    .toBe("[ia] Later");
});

test("whoever was refused for an ended session finds the device signed out, which asked only once", async () => {
  const { id } = await signIn();
  const lost: boolean[] = [];
  // Collects each change of the flag, so a second report of the same loss would show as an extra
  // entry. subscribe returns the function that ends the subscription.
  onTestFinished(sessionLost.subscribe(() => lost.push(sessionLost.get())));
  onTestFinished(watchSession(() => {}));
  // Ends the session in the backend alone; the device still holds its tokens.
  await sql`delete from auth.sessions where user_id = ${id}`;

  const fetches = spyOnFetch();
  const doors = [
    () => supabase.from("users").select(),
    () => callApi("check-verification-status", {}),
    () => upload("posts", `${id}/note.txt`, new File(["Mine"], "note.txt")),
  ];
  // The table, the function and the storage are refused at the same time. By the time each gets
  // its error, the user must already be gone from the device.
  const outcomes = await Promise.all(
    doors.map(async (open) => [(await open()).error, await currentUserId()]),
  );
  expect(outcomes).toEqual(Array(3).fill([expect.anything(), null]));
  // Three refusals share a single question to the backend whether the session still exists.
  expect(fetches.mock.calls.filter(([url]) => String(url).endsWith("/auth/v1/user"))).toHaveLength(1);
  expect(lost).toEqual([true]);

  await signIn();
  await signOutLocal();
  // A sign-out of one's own is not a loss: the flag goes back to false and is not raised again.
  expect(lost).toEqual([true, false]);
});

test("a token that ran out unnoticed, since the clock is slow, is renewed by the first refusal", async () => {
  const { id } = await signIn();
  const tokens = await createTokens(backend.jwtSecret);
  const doors = {
    table: () => supabase.from("users").select("user_id").single(),
    call: () => callApi("check-verification-status", {}),
    stream: () => fetchFunction("translate", { body: { text: "Hi", from_lang: "en", to_lang: "fr" } }),
    file: () => upload("posts", `${id}/${randomUUID()}.txt`, new File(["Mine"], "note.txt")),
  };
  // A new expired token is planted for each way in, as the one before has renewed the session.
  for (const [name, open] of Object.entries(doors)) {
    const session = (await supabase.auth.getSession()).data.session;
    const claims = await tokens.verify(session?.access_token ?? "");
    // Signs the same claims with a lifetime of minus 60 seconds. The rest of the session is kept,
    // including the expiry time the client goes by, so it takes the token for valid until the
    // backend refuses it.
    const access_token = claims && (await tokens.sign(claims, -60));
    deviceStore.setJson(SESSION_KEY, { ...session, access_token });
    // The name is the message of a failed check and tells which way in it was.
    expect((await open()).error, name).toBeNull();
  }
});

test("signing out without a network ends the session here and says so, and in the backend later", async () => {
  const { id } = await signIn();
  const sessions = () => sql`select from auth.sessions where user_id = ${id}`;
  deviceStore.set("zumi_ref_code", "21150000001");
  deviceStore.set("zumi-theme", "light");
  deviceStore.set(`chat:unsent:${id}:a-chat`, "Dear Ben, between us");
  writeLocalCache("chats", id, ["Dear Ben"]);
  const onSession = vi.fn();
  onTestFinished(watchSession(onSession));
  // The watcher must have reported the session first, so that the null expected later is known to
  // come from signing out.
  await expect.poll(() => onSession.mock.lastCall?.[0]).toBeTruthy();

  const fetches = spyOnFetch().mockRejectedValue(new TypeError("offline"));
  await signOutLocal();
  // The reply to what an open chat had asked before.
  writeLocalCache("chats", id, ["Dear Ben"]);

  expect(onSession).toHaveBeenLastCalledWith(null);
  // The backend could not be told, so its session outlives the one on the device until
  // endLeftSessions gets through.
  expect(await sessions()).toHaveLength(1);

  fetches.mockRestore();
  await endLeftSessions();
  expect(await sessions()).toHaveLength(0);
  // Of what was stored, just the theme belongs to the device. The referral code, the unsent text
  // and the cached chats are gone, including the cache entry written after the sign-out.
  expect(deviceStore.keys()).toEqual(["zumi-theme"]);
});

test("whoever closes the page while they are being signed out is so on the next page, however slow the line", async () => {
  await signIn();
  noteLeftSession();
  const ending = endLeftSessions();
  // Checked before the ending is awaited: the stored session has to be gone without waiting for
  // any reply.
  expect(supabase.auth.storedSession).toBeNull();
  await ending;
});

test("whoever replaces a signed-in user finds neither their session nor their unsent texts, and keeps their own", async () => {
  onTestFinished(watchSession(() => {}));
  const [ann, ben] = [await signIn(), await createUser()];
  const sessionsOf = ({ id }: { id: string }) => sql`select from auth.sessions where user_id = ${id}`;
  const textOf = ({ id }: { id: string }) => `chat:unsent:${id}:a-chat`;
  // Keys that are not unsent texts of a user and have to survive the change of user.
  const others = ["zumi.deed.pay", "zumi-bound"];
  for (const key of [textOf(ann), textOf(ben), ...others]) deviceStore.set(key, "Kept");

  // Ben's session replaces Ann's without a sign-out in between. Her unsent text must go and his
  // stay, and her session in the backend is ended afterwards.
  await supabase.auth.setSession(ben.session);
  expect([textOf(ann), textOf(ben), ...others].map(deviceStore.get)).toEqual([null, "Kept", "Kept", "Kept"]);
  await expect.poll(() => sessionsOf(ann)).toHaveLength(0);
  // The row rules show users their own row, so this tells whose token the requests now carry.
  expect((await supabase.from("users").select("user_id")).data).toEqual([{ user_id: ben.id }]);

  // Here the backend ended the session, and Ben did not sign out himself. His unsent text must
  // still be there when he signs in again.
  await sql`delete from auth.sessions where user_id = ${ben.id}`;
  await supabase.from("users").select();
  expect(await currentUserId()).toBeNull();
  await supabase.auth.signInWithPassword(ben);
  expect(deviceStore.get(textOf(ben))).toBe("Kept");
});

test("the server's clock is known on a device whose own is a day off, or has just been put right", async () => {
  // Only Date is faked below, so the performance clock goes on giving the true time to compare
  // with.
  const present = () => performance.timeOrigin + performance.now();
  const expectPresent = () => expect(Math.abs(serverNow() - present())).toBeLessThan(10_000);
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const { email, password } = await createUser();
  for (const offset of [DAY_MS, -DAY_MS]) {
    vi.setSystemTime(present() + offset);
    await supabase.auth.signInWithPassword({ email, password });
    expectPresent();
    // A correction learned while the clock was a day ahead would now put the time a day behind.
    // The next reply has to replace it.
    vi.setSystemTime(present());
    await supabase.from("users").select("user_id");
    expectPresent();
  }
});
