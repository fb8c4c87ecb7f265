import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createContestant, createSideContest } from "../../../local-backend/testing/features/arena.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import { feedSpeech, spokenWith } from "../../../local-backend/testing/features/speech.ts";
import { callFunction, postToFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * A few bytes are enough for both samples, while "<html>" is refused as neither WebM nor MP4. The
 * verdict therefore rests on how the content begins, not on a playable recording.
 */
const WEBM = Uint8Array.of(0x1a, 0x45, 0xdf, 0xa3, 1, 2, 3, 4);
const MP4 = "\0\0\0\x18ftypM4A ";

async function upload(user: TestUser, sample: typeof WEBM | string) {
  const form = new FormData();
  // The file name ends in .webm for each sample and the Blob has no type, so an MP4 is accepted
  // under a name that does not fit it.
  form.set("audio", new Blob([sample]), "voice-sample.webm");
  return (await postToFunction(user, "voice-clone-upload", form)).json();
}

test("a cloned voice speaks for its owner only, until a new sample replaces it", async () => {
  const [owner, stranger] = await Promise.all([createUser(), createUser()]);
  expect(await upload(owner, "<html>")).toMatchObject({
    success: false,
    error: expect.stringContaining("WebM or MP4"),
  });
  // The uploads are awaited one after the other because the later one decides which voice is
  // current. Sent together, either could win.
  const first = await upload(owner, WEBM);
  const { voice_id } = await upload(owner, MP4);
  expect([
    ...(await sql`
      select u.voice_id, p.voice_id as shown, voice_cloned_at from users u join user_profiles p using (user_id)
      where user_id = ${owner.id}`),
  ]).toEqual([{ voice_id, shown: voice_id, voice_cloned_at: expect.any(Date) }]);

  // The same unique text goes into all four requests, so that a lookup by text shows which of them
  // got as far as the speech service.
  const text = crypto.randomUUID();
  const replies = await Promise.all([
    postToFunction(owner, "voice-clone-preview", { text, voice_id }),
    postToFunction(owner, "voice-clone-preview", { text, voice_id: first.voice_id }),
    postToFunction(stranger, "voice-clone-preview", { text, voice_id }),
    postToFunction(stranger, "call-translate", {
      message: text,
      sourceLang: "en",
      targetLang: "zh",
      voiceId: voice_id,
    }),
  ]);
  // Only the owner with the current voice succeeds. The owner's replaced voice is refused just
  // like a stranger's attempt, whichever function the stranger tries.
  expect(replies.map(({ status }) => status)).toEqual([200, 403, 403, 403]);
  // Matching against an array also fixes its length, so the three refused requests must not have
  // reached the service at all.
  expect(await spokenWith(text)).toMatchObject([{ text, voiceId: voice_id }]);
});

test("voices that nobody uses are deleted at the service, again after a failure, and not one that is being made", async () => {
  const user = await createUser();
  await upload(user, WEBM);
  const { voice_id } = await upload(user, MP4);
  // Adds an entry without a voice_id, as if the service had not yet answered with one. The label
  // in front of the user id keeps names apart between test runs and tells the entries apart below.
  const note = (name: string, age: string) => sql`
    insert into private.cloned_voices (name, user_id, created_at)
    values (${name + user.id}, ${user.id}, now() - ${age}::interval)`;
  // The job's age limit lies somewhere between the two ages: "lost" is old enough to go, while
  // "young" may still be in the making. "[fail]" is just as old but its deletion fails, so its
  // entry has to stay for another attempt.
  await Promise.all([note("lost ", "1 hour"), note("[fail] ", "1 hour"), note("young ", "1 minute")]);
  await runJob("forget-unused-voices");

  // Entries with a voice are named by its id and the added ones by the first word of their name.
  // The voice from the first upload is missing from the expected set, because the second upload
  // left it unused.
  const left = await sql`
    select coalesce(voice_id, split_part(name, ' ', 1)) as voice from private.cloned_voices where user_id = ${user.id}`;
  expect(new Set(left.map(({ voice }) => voice))).toEqual(new Set([voice_id, "[fail]", "young"]));
  // A select without columns still returns one empty row per match, so the length counts the
  // requests to forget this name.
  const forgotten = sql`select from stand_ins.records where request ->> 'forgotten' = ${`lost ${user.id}`}`;
  expect(await forgotten).toHaveLength(1);
});

test("whoever takes their voice back is spoken for with it no more, and it is deleted at the service", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  // The other user's voice is the control: it must survive both the withdrawal and the job.
  const [{ voice_id }, kept] = await Promise.all([upload(user, WEBM), upload(other, WEBM)]);
  // The Supabase client reports errors in its result instead of throwing. Without throwOnError a
  // failed call would only show up further down, as a misleading status.
  await user.client.rpc("forget_my_voice").throwOnError();
  // The voice is refused before the job has run, so the withdrawal takes effect at once and does
  // not wait for the deletion at the service.
  expect((await postToFunction(user, "voice-clone-preview", { text: "Hi", voice_id })).status).toBe(403);
  // False sorts before true, which puts the user who withdrew first and the control second.
  expect([
    ...(await sql`
      select u.voice_id, p.voice_id as shown from users u join user_profiles p using (user_id)
      where user_id in ${sql([user.id, other.id])} order by user_id = ${other.id}`),
  ]).toEqual([
    { voice_id: null, shown: null },
    { voice_id: kept.voice_id, shown: kept.voice_id },
  ]);
  await runJob("forget-unused-voices");
  expect(await sql`select from private.cloned_voices where user_id = ${user.id}`).toHaveLength(0);
});

test("a recording in which the script is not read, or that cannot be recognised, leaves the voice as it was", async () => {
  const user = await createUser();
  const { voice_id } = await upload(user, WEBM);
  // The sample is the same accepted one each time and only what the recogniser is made to hear
  // changes. A wrong text and a failed recognition have to be told apart by their codes.
  for (const [heard, code] of [
    ["La la la", "script_not_heard"],
    ["[fail]", "UPSTREAM_ERROR"],
  ] as const) {
    await feedSpeech(user, heard);
    expect(await upload(user, WEBM)).toMatchObject({ success: false, code });
  }
  expect(await sql`select voice_id from users where user_id = ${user.id}`).toMatchObject([{ voice_id }]);
  // One entry means that the refused uploads did not leave further voices behind.
  expect(await sql`select from private.cloned_voices where user_id = ${user.id}`).toHaveLength(1);
});

test("an account that was recovered by quiz neither speaks with its voice nor replaces it", async () => {
  const user = await createUser();
  const { voice_id } = await upload(user, WEBM);
  // This is the user's own current voice, which the preview accepts in the first test, so the
  // refusals below come from the hold and not from a foreign id.
  const speech = { text: "It's me. Can you lend me some money?", voice_id };
  await holdAccount(user);

  const replies = [
    await postToFunction(user, "tts-elevenlabs", speech),
    await postToFunction(user, "voice-clone-preview", speech),
    await postToFunction(user, "video-voiceover-generate", { script: speech.text }),
  ];
  expect(replies.map(({ ok }) => ok)).toEqual([false, false, false]);
  // Here the code sits inside an error object, unlike the flat code of the refused recordings
  // above.
  expect(await upload(user, WEBM)).toMatchObject({ error: { code: "account_on_hold" } });
});

test.each([
  ["translate", "Good luck", /^(?!I heard).*Good luck/],
  ["voice_chat", "你好吗", /^我收到了.*你好吗/],
  ["contestant", "Who are you?", /^I heard/],
  ["smart_call", "TIME_GREETING|hour=9|month=3|day=7|dayOfWeek=6|lang=zh", /^早上好！周末愉快！/],
  ["smart_call", "TIME_GREETING|hour=2|month=3|day=9|dayOfWeek=1|lang=en", /^You're up late! This is My AI/],
])("a %s turn answers %s in speech, with its text in a header", async (mode, message, text) => {
  const reply = await postToFunction(await createUser(), "call-translate", {
    mode,
    message,
    sourceLang: "en",
    targetLang: "zh",
  });
  // Browsers hide a custom header from scripts of another origin unless it is listed here.
  expect(reply.headers.get("access-control-expose-headers")).toContain("x-translation");
  // The text may be Chinese, which a header cannot carry as it is, so it travels as base64 of its
  // UTF-8 bytes.
  expect(Buffer.from(reply.headers.get("x-translation") ?? "", "base64").toString()).toMatch(text);
  // The byte 0xff never occurs in UTF-8, so this body cannot be JSON or an error message.
  expect(new Uint8Array(await reply.arrayBuffer())[0]).toBe(0xff);
});

test("a spoken conversation remembers what was said, and each of them only its own", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const [secret, question] = [crypto.randomUUID(), crypto.randomUUID()];
  const say = (speaker: TestUser, mode: string, message: string) =>
    postToFunction(speaker, "call-translate", { mode, message, sourceLang: "en", targetLang: "zh" });

  // The order matters: the secret has to be in the history before the question is asked, and the
  // awaits make the records' ids follow the order of the turns.
  await say(user, "voice_chat", secret);
  await say(user, "voice_chat", question);
  await say(user, "smart_call", question);
  await say(other, "voice_chat", question);
  // Filtering by the question leaves out the turn that introduced the secret. Of the three prompts
  // left, only the same user in the same mode knows it; another mode or another user starts
  // without.
  const prompts = await sql`
    select strpos(request::text, ${secret}) > 0 as knows from stand_ins.records
    where port = 'languageModel' and strpos(request::text, ${question}) > 0 order by id`;
  expect(prompts.map(({ knows }) => knows)).toEqual([true, false, false]);
});

test("a persona speaks in character, and remembers a session for its own user only", async () => {
  const [fan, stranger] = await Promise.all([createUser(), createUser()]);
  const secret = crypto.randomUUID();
  const { id: contestantId, name } = await createContestant({ contestId: await createSideContest() });
  // Uses the contestant's own id as its personality. A prompt that contains this id therefore
  // proves that the persona was put into it, and the query below can find it.
  await sql`update contestants set avatar_personality = id where id = ${contestantId}`;
  const ask = async (user: TestUser, message: string, session_id?: string) =>
    (await callFunction(user.client, "avatar-chat", { avatar_id: contestantId, message, session_id })).body;

  const { session_id, audio_base64 } = await ask(fan, secret);
  expect(audio_base64).toBeTruthy();
  // Naming someone else's session is not an error, but it has to lead to a different session. Only
  // the fan gets the original one back.
  expect((await ask(stranger, "What was said?", session_id)).session_id).not.toBe(session_id);
  expect((await ask(fan, "And then?", session_id)).session_id).toBe(session_id);
  const call = { mode: "contestant", contestantName: name, sourceLang: "en", targetLang: "en" };
  await postToFunction(stranger, "call-translate", { ...call, message: "And on a call?" });

  const prompts = await sql`
    select strpos(request::text, ${secret}) > 0 as knows from stand_ins.records
    where port = 'languageModel' and strpos(request::text, ${contestantId}) > 0 order by id`;
  // The four prompts in order are the fan's secret, the stranger's attempt, the fan's second
  // message and the stranger's call. Finding all four also shows that the call used the persona.
  expect(prompts.map(({ knows }) => knows)).toEqual([true, false, true, false]);
  expect(
    (await callFunction(fan.client, "avatar-chat", { avatar_id: "fallback", message: "Hi" })).status,
  ).toBe(200);
});
