import { expect, test } from "vitest";
import { serviceClient, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { grantAdminRole } from "../../../local-backend/testing/features/admins.ts";
import {
  addMessage,
  createDirectChat,
  createMyAIChat,
  introduce,
} from "../../../local-backend/testing/features/chats.ts";
import { scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { createUserWithQuon } from "../../../local-backend/testing/features/money.ts";
import {
  canSignIn,
  freshPhoneDigits,
  newcomerAnswers,
  signInByCode,
} from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { ageMessages, latestMessage } from "../../../local-backend/testing/outbox.ts";
import { enterCode } from "../../../local-backend/testing/signInCodes.ts";
import { createUser, newAddress, type TestUser } from "../../../local-backend/testing/users.ts";

type Quiz = { session_id: string; questions: { id: string; question: string }[] };

const call = (name: string, body: object) => callFunction(visitorClient(), name, body);

async function startQuiz(identifier: string, lang?: string): Promise<Quiz> {
  return (await call("ai-recover-quiz", { identifier, lang })).body;
}

async function answer({ session_id, questions }: Quiz, given: string[]) {
  const answers = questions.map(({ id }, index) => ({ id, answer: given[index] ?? "no idea" }));
  return (await call("ai-recover-verify", { session_id, answers })).body;
}

async function earnToken(user: TestUser): Promise<string> {
  return (await answer(await startQuiz(user.zumiNumber), newcomerAnswers())).recovery_token;
}

/** Nobody whose answers were right may read that they were not. */
const QUIZ_OVER = { error: { code: "quiz_over" } };

const reset = (recovery_token: string, new_password: string) =>
  call("ai-recover-reset", { recovery_token, new_password });

test("two right answers fail, three pass, and a quiz is scored once", async () => {
  const user = await createUser();
  const failed = await startQuiz(user.email);
  expect(await answer(failed, newcomerAnswers().slice(0, 2))).toEqual({ passed: false, score: 2, total: 4 });
  expect(await answer(failed, newcomerAnswers())).toMatchObject(QUIZ_OVER);

  const quiz = await startQuiz(user.zumiNumber);
  const verdicts = await Promise.all([1, 2, 3].map(() => answer(quiz, newcomerAnswers().slice(0, 3))));
  expect(verdicts.filter(({ passed }) => passed)).toEqual([
    { passed: true, score: 3, total: 4, recovery_token: expect.any(String) },
  ]);
  expect(await canSignIn(user.email, user.password)).toBe(true);
});

test("a report to the feedback centre is no chat that the quiz asks about", async () => {
  const user = await createUser();
  const [centre] = await sql<[{ id: string }]>`
    select user_id as id from users where zumi_number = '21150002001'`;
  await addMessage(await createDirectChat(user, centre), user, "A report");
  expect(await answer(await startQuiz(user.zumiNumber), newcomerAnswers())).toMatchObject({ score: 4 });
});

test("one right answer, sent four times, scores once", async () => {
  const { session_id } = await startQuiz((await createUser()).email);
  const answers = Array(4).fill({ id: "device", answer: "another" });
  expect((await call("ai-recover-verify", { session_id, answers })).body.score).toBe(1);
});

test("a token sets one password, and ends the account's sessions and other tokens", async () => {
  const user = await createUser();
  const [token, spare] = [await earnToken(user), await earnToken(user)];
  for (const password of ["short", "密".repeat(25)]) expect((await reset(token, password)).status).toBe(400);

  const passwords = ["first-choice", "second-choice", "third-choice"];
  const replies = await Promise.all(passwords.map((password) => reset(token, password)));
  const winners = replies.map(({ body }) => body.ok === true);
  expect(winners.filter(Boolean)).toHaveLength(1);
  // Who lost the reply sends the same again.
  expect((await reset(token, passwords[winners.indexOf(true)] ?? "")).body).toEqual({ ok: true });

  expect((await user.client.auth.getUser()).error).not.toBeNull();
  expect((await reset(spare, "fourth-choice")).status).toBe(403);
  expect(await Promise.all(passwords.map((password) => canSignIn(user.email, password)))).toEqual(winners);
  expect(await canSignIn(user.email, user.password)).toBe(false);
});

test("a reset is announced and holds the wallet, until the owner takes the account back by mail", async () => {
  const [owner, accomplice] = await Promise.all([createUserWithQuon(900), createUser()]);
  await introduce(owner, accomplice);
  const token = await earnToken(owner);
  // The thief has verified a number of their own.
  const [phone, thiefsPhone] = [`+61${freshPhoneDigits()}`, `+61${freshPhoneDigits()}`];
  await serviceClient.auth.admin.updateUserById(owner.id, { phone, phone_confirm: true });
  await sql`select private.record_verified_phone(${owner.id}, ${thiefsPhone})`;
  await reset(token, "the thief's");
  for (const way of [owner.email, phone, thiefsPhone]) {
    expect((await latestMessage(way)).text).toMatch(/was just reset.* until \d{4}-/);
  }

  const thief = visitorClient();
  await thief.auth.signInWithPassword({ email: owner.email, password: "the thief's" });
  const payFrom = (client: typeof thief) =>
    client.rpc("transfer_quon_atomic", {
      p_from_user_id: owner.id,
      p_to_user_id: accomplice.id,
      p_amount: 10,
      p_idempotency_key: crypto.randomUUID(),
    });
  const { error } = await payFrom(thief);
  expect(error?.message).toBe("account_on_hold");
  expect((Date.parse(error?.details ?? "") - Date.now()) / 3_600_000).toBeCloseTo(72, 1);

  const back = await signInByCode(owner.email);
  expect((await payFrom(thief)).error?.message).toBe("session_ended");
  expect(await canSignIn(owner.email, "the thief's")).toBe(false);
  expect((await payFrom(back)).error).toBeNull();
  // Or whoever knows the answers would put the owner out every day.
  expect((await call("ai-recover-quiz", { identifier: owner.zumiNumber })).status).toBe(404);
});

test("an account that was opened by text is signed in to by its number after a quiz, and a text takes it back", async () => {
  const [digits, owner] = [freshPhoneDigits(), visitorClient()];
  const phone = `+61${digits}`;
  async function signInByText(client: typeof owner) {
    await client.auth.signInWithOtp({ phone });
    const { data } = await enterCode(client, { phone }, (await latestMessage(phone)).code);
    return data.user;
  }
  const user = await signInByText(owner);
  await callFunction(owner, "register-user");
  const loginOf = async (password?: string) =>
    (await call("resolve-login-identifier", { identifier: `0${digits}`, password })).body.data;
  // It has no password yet, so its user is offered a text.
  expect(await loginOf("anything")).toEqual({ exists: false });

  const quiz = await startQuiz(`0${digits}`);
  const { recovery_token } = await answer(quiz, newcomerAnswers());
  await reset(recovery_token, "a new password");
  expect((await latestMessage(phone, { count: 2 })).text).toMatch(
    /signing in with a text message: .*\/login$/,
  );
  expect([await loginOf(), await loginOf("mistyped")]).toEqual(
    Array(2).fill({ exists: true, synthetic: true, masked_email: "" }),
  );
  const signInByNumber = async () =>
    visitorClient().auth.signInWithPassword({
      phone: (await loginOf("a new password")).phone,
      password: "a new password",
    });
  expect((await signInByNumber()).data.user?.id).toBe(user?.id);

  await ageMessages(phone, 61);
  await signInByText(visitorClient());
  expect(await loginOf("a new password")).toEqual({ exists: false });
  expect(await sql`select from private.recovery_holds where user_id = ${user?.id ?? ""}`).toHaveLength(0);
});

test("an account that no code reaches is promised none after a reset", async () => {
  const [user, phone] = [await createUser(), `+61${freshPhoneDigits()}`];
  await sql`update auth.users set email = ${`${user.id}@biometric.zumi.invalid`} where id = ${user.id}`;
  const token = await earnToken(user);
  await sql`select private.record_verified_phone(${user.id}, ${phone})`;
  await reset(token, "a new password");
  expect((await latestMessage(phone)).text).toMatch(/write to us at once: .*\/home\/feedback$/);
  const [notice] =
    await sql`select content from chat_messages where sender_id = ${user.id} and content like '🔒%'`;
  expect(notice?.content).toMatch(/stays hidden\.$/);
});

test("whoever recovers an account by quiz sees nothing of its past, until the hold ends or the owner returns", async () => {
  const [owner, friend] = await Promise.all([createUser(), createUserWithQuon(100)]);
  const [chat, myAI] = await Promise.all([createDirectChat(owner, friend), createMyAIChat(owner)]);
  await Promise.all([addMessage(chat, friend, "the secret"), addMessage(myAI, owner, "the secret")]);
  await sql`
    insert into email_threads (user_id, gmail_thread_id, subject) values (${owner.id}, ${owner.id}, 'the secret')`;
  await friend.client
    .rpc("transfer_quon_atomic", {
      p_from_user_id: friend.id,
      p_to_user_id: owner.id,
      p_amount: 10,
      p_idempotency_key: crypto.randomUUID(),
      p_note: "the secret",
    })
    .throwOnError();
  await scheduleMeeting(owner, { title: "the secret" });
  await owner.client.storage
    .from("kyc-documents")
    .upload(`${owner.id}/secret.png`, new Blob(["scan"], { type: "image/png" }));

  async function look(client: typeof owner.client) {
    const texts = await Promise.all([
      client.from("chat_messages").select("content"),
      client.from("chat_list").select("last_message_preview"),
      client.from("chat_conversations").select("last_message_preview"),
      client.from("email_threads").select("subject"),
      client.from("wallet_transfers").select("message"),
      client.from("v_wallet_history_unified").select("note"),
      client.from("act_sessions").select("title"),
    ]);
    const file = await client.storage.from("kyc-documents").createSignedUrl(`${owner.id}/secret.png`, 60);
    return [
      ...texts.map(({ data }) => JSON.stringify(data).split("the secret").length - 1),
      file.error === null,
    ];
  }
  const everything = [2, 2, 2, 1, 1, 1, 1, true];
  const nothing = [0, 0, 0, 0, 0, 0, 0, false];
  expect(await look(owner.client)).toEqual(everything);

  await reset(await earnToken(owner), "the thief's");
  const thief = visitorClient();
  await thief.auth.signInWithPassword({ email: owner.email, password: "the thief's" });
  expect(await look(thief)).toEqual(nothing);
  await addMessage(chat, friend, "Are you there?");
  expect(await look(thief)).toEqual(nothing);

  const back = await signInByCode(owner.email);
  // The friend's later line and the notice have replaced the previews.
  expect(await look(back)).toEqual([2, 0, 0, 1, 1, 1, 1, true]);
});

test("quizzes and tokens expire", async () => {
  const user = await createUser();
  const [token, quiz] = [await earnToken(user), await startQuiz(user.email)];
  await sql`update private.recovery_quizzes set expires_at = now() where user_id = ${user.id}`;
  await sql`update private.recovery_tokens set expires_at = now() where user_id = ${user.id}`;

  expect(await answer(quiz, newcomerAnswers())).toMatchObject(QUIZ_OVER);
  expect((await reset(token, "too-late")).status).toBe(403);
});

test("a number gives strangers three quizzes a day and its account's own network three; an administrator's gives none", async () => {
  const [user, admin] = await Promise.all([createUser(), createUser()]);
  await grantAdminRole(admin);
  const phone = `+61${freshPhoneDigits()}`;
  await sql`select private.record_verified_phone(${user.id}, ${phone})`;
  const replies = [];
  for (const identifier of [phone, user.zumiNumber, phone, user.zumiNumber, admin.zumiNumber, "nobody"]) {
    replies.push(await call("ai-recover-quiz", { identifier }));
  }
  expect(replies.map(({ status }) => status)).toEqual([200, 200, 200, 429, 404, 404]);
  expect(replies.at(-2)).toEqual(replies.at(-1));

  const home = visitorClient();
  await home.auth.signInWithPassword(user);
  const own = [];
  for (let asked = 0; asked < 4; asked++)
    own.push(await callFunction(home, "ai-recover-quiz", { identifier: user.zumiNumber }));
  expect(own.map(({ status }) => status)).toEqual([200, 200, 200, 429]);
});

test("a quiz tells neither whether an e-mail address has an account nor whose it is", async () => {
  const [admin, user] = await Promise.all([createUser(), createUser()]);
  await grantAdminRole(admin);
  for (let asked = 0; asked < 4; asked++) await startQuiz(user.zumiNumber);
  for (const address of [admin.email, newAddress(), user.email]) {
    const quizzes = [];
    for (let asked = 0; asked < 3; asked++) quizzes.push(await startQuiz(address));
    const [first, ...others] = quizzes.map(({ questions }) => questions);
    expect(first).toHaveLength(4);
    expect(others).toEqual([first, first]);
    expect((await call("ai-recover-quiz", { identifier: address.toUpperCase() })).status).toBe(429);
  }
});

test("a quiz asks one thing that a friend may know, and never what a stranger planted or the caller typed", async () => {
  const [user, friend, stranger] = await Promise.all([
    createUserWithQuon(100, { language: "zh" }),
    createUser({ displayName: "Mei Lin" }),
    createUserWithQuon(100),
  ]);
  const phone = `+61${freshPhoneDigits()}`;
  await sql`select private.record_verified_phone(${user.id}, ${phone})`;
  for (const [from, to, amount] of [
    [user, friend, 42],
    [stranger, user, 7],
  ] as const) {
    await addMessage(await createDirectChat(from, to), from, "Hello");
    await from.client
      .rpc("transfer_quon_atomic", {
        p_from_user_id: from.id,
        p_to_user_id: to.id,
        p_amount: amount,
        p_idempotency_key: crypto.randomUUID(),
      })
      .throwOnError();
  }

  const quiz = await startQuiz(user.zumiNumber);
  expect(quiz.questions[0]).toEqual({ id: "phone", question: expect.stringContaining("手机号") });
  expect(await answer(quiz, [phone.slice(-4), "42 Quon", "mei lin"])).toMatchObject({ score: 1 });

  const byPhone = await startQuiz(phone, "en");
  expect(byPhone.questions[0]).toEqual({
    id: "transfer_amount",
    question: expect.stringContaining("transfer"),
  });
  expect(await answer(byPhone, ["7"])).toMatchObject({ score: 0 });
  const onArabicKeyboard = phone.replace(/\d/g, (digit) => "٠١٢٣٤٥٦٧٨٩".charAt(Number(digit)));
  expect(await answer(await startQuiz(onArabicKeyboard), ["42 Quon"])).toMatchObject({ score: 1 });
});

test("the platform's own accounts, whose answers anyone knows, give no quiz", async () => {
  const [pool] = await sql`select zumi_number from treasury_pools where code = 'tax'`;
  expect((await call("ai-recover-quiz", { identifier: pool?.zumi_number })).status).toBe(404);
});

test("the binding in a one-tap account's profile answers none of its quiz", async () => {
  const [phone, email] = [visitorClient(), newAddress()];
  const options = { data: { signup_method: "biometric" } };
  const { data } = await phone.auth.signUp({ email, password: crypto.randomUUID(), options });
  const user_id = data.user?.id ?? "";
  const binding = { credentialId: `native:${user_id}`, native: true };
  await phone
    .from("user_profiles")
    .upsert({ user_id, webauthn_credential: { ...binding, createdAt: Date.now() } })
    .throwOnError();
  await sql`
    update private.sign_in_facts set last_user_agent = 'Mozilla/5.0 (Linux; Android 15; wv) Chrome/140'
    where user_id = ${user_id}`;

  const stored = await phone.from("user_profiles").select().eq("user_id", user_id).single();
  expect.soft(stored.data?.webauthn_credential).toEqual(binding);
  const { questions } = await startQuiz(email);
  expect(questions.map(({ id }) => id)).toEqual(["sign_up_date", "sign_in_date", "device", "own_password"]);
});
