/*
 * Sends messages to myai-dispatch and checks the intent, the kind of card and the parameters that
 * come back, where "unknown.fallback" means ordinary talk. What a short answer such as "Buy it"
 * refers to comes from the chat named by sessionId, from a result handed back as "last", or from a
 * task's context. The tests write the chat themselves with addMessage, storing a result as a
 * message of type "intent", so the order of these writes decides what a later call sees.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { addMessage, createMyAIChat, storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { createListing, giveNumber } from "../../../local-backend/testing/features/numbers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import type { BackendClient } from "../../functions/_shared/clients.ts";

/**
 * The fields in "more" are spread last, so a sessionId given there replaces the null.
 */
const dispatch = async (client: BackendClient, message: string, more = {}) =>
  (await callFunction(client, "myai-dispatch", { message, sessionId: null, ...more })).body;

test("a guest's request is ordinary talk, and a user is offered no administrator's card", async () => {
  const { client } = await createUser();
  // The comparison is exact: a guest gets these two fields and no card, though the same words give
  // a user the balance.
  expect(await dispatch(visitorClient(), "查询余额")).toEqual({
    intent: "unknown.fallback",
    user_text: "查询余额",
  });
  expect(await dispatch(client, "查询余额")).toMatchObject({
    intent: "wallet.balance.query",
    user_text: "查询余额",
  });
  expect(await dispatch(client, "Set the ad click points to 3")).toMatchObject({
    result_type: "inline_error",
  });
});

test("'my number' is the only one that fits, and of two the user is asked which", async () => {
  const heir = await createUser();
  const owner = await createUser();
  const zumi_number = owner.zumiNumber;
  // The first wording names only the heir's number and the second names both, heir first. Either
  // way the caller's own number must end up as zumi_number.
  for (const whose of [`hers is ${heir.zumiNumber}`, `${heir.zumiNumber}, and mine is ${zumi_number}`]) {
    expect((await dispatch(owner.client, `Leave my number to my daughter, ${whose}`)).result.params).toEqual({
      zumi_number,
      heir_zumi_number: heir.zumiNumber,
    });
  }

  // The number of the sign-up is no number to sell or to pledge.
  const sell = () => dispatch(owner.client, "Sell my number for 144 Quon");
  expect((await sell()).result.message).toMatch(/^You have no number to sell/);
  const bought = await giveNumber(owner);
  // The price is converted: 144 Quon become 100 dollars, at 1.44 Quon to the dollar.
  expect(await sell()).toMatchObject({ result: { params: { zumi_number: bought, price_usd: 100 } } });
  expect(await dispatch(owner.client, "Borrow $20 against my number")).toMatchObject({
    result: { params: { zumi_number: bought } },
  });

  const seller = await createUser();
  const { number } = await createListing(seller, 50);
  const unlist = () => dispatch(seller.client, "Take my number off the market");
  expect(await unlist()).toMatchObject({ result: { params: { zumi_number: number } } });

  // With a second listing "my number" fits two, so the intent stays but the card turns into an
  // error.
  await createListing(seller, 60);
  expect(await unlist()).toMatchObject({ intent: "assets.number.unlist", result_type: "inline_error" });
});

test("a bare answer completes the request that My AI asked about", async () => {
  const user = await createUser();
  const sessionId = await createMyAIChat(user);
  // The awaits in the array run one after the other, so "first" is given before "second". The
  // question lists them in that order, on which the ordinal answers below rely.
  const [first, second] = [await giveNumber(user), await giveNumber(user)];
  // The message is dispatched before it is stored, so the call sees only the earlier chat. Storing
  // the result is what lets the next message answer or correct it.
  const ask = async (message: string) => {
    const result = await dispatch(user.client, message, { sessionId });
    await addMessage(sessionId, user, message);
    await addMessage(sessionId, user, JSON.stringify(result), { content_type: "intent" });
    return result;
  };

  const question = await ask("Sell my number for $300");
  expect(question.result.message).toContain(`${first} or ${second}`);
  // What comes into the chat meanwhile is no answer.
  await sql`
    insert into chat_messages ${sql([
      {
        conversation_id: sessionId,
        sender_id: user.id,
        content_type: "email_notification",
        content: "Hello",
      },
      { conversation_id: sessionId, sender_id: user.id, content_type: "ai", content: "Your clip is ready." },
      {
        conversation_id: sessionId,
        sender_id: user.id,
        content_type: "intent",
        content: JSON.stringify({ result_type: "task_card", task_type: "video", user_text: "Film my cat" }),
      },
    ])}`;
  // These answers are dispatched but not stored, so each one meets the same open question. The
  // price of 300 comes from the first request.
  for (const [answer, number] of [
    ["The second one", second],
    ["the first, please", first],
    [`the one ending in ${second.slice(-4)}`, second],
    ["第二个", second],
    [`尾号${first.slice(-4)}的`, first],
    ["最后一个", second],
  ])
    expect(await dispatch(user.client, answer ?? "", { sessionId }), answer).toMatchObject({
      intent: "assets.number.list_for_sale",
      result: { params: { zumi_number: number, price_usd: 300 } },
    });
  // Three of these name a position but refuse it, so picking a number by the ordinal alone would
  // be wrong.
  for (const answer of ["thanks", "not the first one", "keep the first one", "不要第二个"])
    expect(await dispatch(user.client, answer, { sessionId }), answer).toMatchObject({
      intent: "unknown.fallback",
    });
  // This time the answer goes through ask() and is stored, which closes the question for the check
  // below.
  expect(await ask(second)).toMatchObject({
    intent: "assets.number.list_for_sale",
    result: { params: { zumi_number: second, price_usd: 300 } },
  });
  // The question has been answered.
  expect(await dispatch(user.client, first, { sessionId })).toMatchObject({ intent: "unknown.fallback" });

  await ask("Change the language");
  // Each step builds on the stored result before it: Spanish answers the question, French corrects
  // a finished request, and German corrects the correction.
  expect(await ask("Spanish")).toMatchObject({ result: { params: { lang: "es" } } });
  expect(await ask("No, French")).toMatchObject({ result: { params: { lang: "fr" } } });
  expect(await ask("No, I meant German")).toMatchObject({ result: { params: { lang: "de" } } });
});

// Null in the last column means that the message is talk. A correction counts when it replaces the
// value, as 400 dollars replaces 300. Merely mentioning a language or a sum does not, such as the
// 50 dollars that somebody says they spent today.
test.each([
  ["Switch to Spanish", "No, I meant French", { lang: "fr" }],
  ["把我的号码卖300美元", "说错了，400美元", { price_usd: 400 }],
  ["Get me a new number with a 7", "no, thanks", null],
  ["Draw a cat", "no, a dog", null],
  ["Switch to Spanish", "Sorry, how do you say that in French?", null],
  ["Switch to Spanish", "Actually I want to learn French", null],
  ["把我的号码卖300美元", "等等，我今天花了50美元", null],
])("after '%s', '%s' asks for %j", async (request, correction, params) => {
  const user = await createUser();
  // Owning exactly one number lets the requests to sell go through without asking which is meant.
  const [sessionId] = await Promise.all([createMyAIChat(user), giveNumber(user)]);
  const done = await dispatch(user.client, request, { sessionId });
  await addMessage(sessionId, user, request);
  await addMessage(sessionId, user, JSON.stringify(done), { content_type: "intent" });
  expect(await dispatch(user.client, correction, { sessionId })).toMatchObject(
    params ? { intent: done.intent, result: { params } } : { intent: "unknown.fallback" },
  );
});

// The columns are the answer, what the button has recorded in the question's metadata, and the
// expected result_type. Undefined means that no card is given: "yes" with a condition starts
// nothing, nor does "ok" after the offer was declined.
test.each([
  ["yes", null, "task_card"],
  ["好的，开始吧", null, "task_card"],
  ["yes, but tomorrow", null, undefined],
  ["ok", "declined", undefined],
])(
  "'%s' to the question whether to start a task, which was %s by a button, gives %s",
  async (answer, offer, card) => {
    const user = await createUser();
    const sessionId = await createMyAIChat(user);
    const question = await dispatch(user.client, "Write a blog post about bees", { sessionId });
    await addMessage(sessionId, user, "Write a blog post about bees");
    await addMessage(sessionId, user, JSON.stringify(question), {
      content_type: "intent",
      metadata: { offer },
    });
    const answered = await dispatch(user.client, answer, { sessionId });
    expect(answered.result_type).toBe(card);
    // The card carries the wording of the original request, not the "yes" that released it.
    if (card)
      expect(answered).toMatchObject({ user_text: question.user_text, result: { task_type: "blog" } });
  },
);

test("where no chat holds it, the question comes with the answer", async () => {
  const { client } = await createUser();
  const last = await dispatch(client, "Change the language", { entryPoint: "desktop_composer" });
  // There is no sessionId here, so the whole earlier result travels back as "last". One of the
  // wrong shape, with a number as its intent, is ignored and does not fail the call.
  expect(await dispatch(client, "Spanish", { last })).toMatchObject({ result: { params: { lang: "es" } } });
  expect(await dispatch(client, "Spanish", { last: { intent: 1 } })).toMatchObject({
    intent: "unknown.fallback",
  });
});

test("a new number is proposed that can be issued and has the wished digits", async () => {
  const { client } = await createUser();
  const { intent, result } = await dispatch(client, "生成一个带7的新号码");
  expect(intent).toBe("assets.number.first_hand_generate");
  // The pattern is 21, eight digits and a final 7, eleven digits in all. The quote then confirms
  // that this very number may be issued.
  expect(result.params.zumi_number).toMatch(/^21\d{8}7$/);
  const quote = await client.rpc("rodeve_first_hand_quote", { _num: result.params.zumi_number });
  expect(quote.data).toMatchObject({ allowed: true });
});

test("'buy it' means the number that the user's own chat spoke of last", async () => {
  const [user, stranger] = await Promise.all([createUser(), createUser()]);
  const sessionId = await createMyAIChat(user);
  const question = await dispatch(user.client, "Buy a number", { sessionId });
  expect(question.result.message).toMatch(/11-digit .* "buy \d{11}"/);
  await addMessage(sessionId, user, JSON.stringify(question), { content_type: "intent" });
  // The stored question contains a sample number after "buy", which must not be taken for one that
  // the chat spoke of.
  expect(await dispatch(user.client, "Buy it", { sessionId })).toMatchObject({ intent: "unknown.fallback" });

  for (const number of ["21150000666", "21150000777"])
    await addMessage(sessionId, user, `${number} is for sale`);
  await addMessage(sessionId, user, "Thanks!");
  // The numbers in this mail and in the notice below come later than 21150000777, yet "it" must
  // still mean the number from the conversation.
  const mail = { content_type: "email_notification", content: "Buy 21150000999, it is cheap" };
  await sql`insert into chat_messages ${sql({ conversation_id: sessionId, sender_id: user.id, ...mail })}`;
  await sql`select private.tell_as_my_ai(${user.id}, 'Someone bid more for Zumi:21150000998', '')`;
  expect(await dispatch(user.client, "Buy it", { sessionId })).toMatchObject({
    intent: "assets.number.buy",
    result: { params: { zumi_number: "21150000777" } },
  });
  expect(await dispatch(stranger.client, "Buy it", { sessionId })).toMatchObject({
    intent: "unknown.fallback",
  });

  // With messageId the search ends at that message, so 21150000888, mentioned afterwards, does not
  // count.
  const messageId = await addMessage(sessionId, user, "Buy it");
  await addMessage(sessionId, user, "And is 21150000888 free?");
  expect(await dispatch(user.client, "Buy it", { sessionId, messageId })).toMatchObject({
    result: { params: { zumi_number: "21150000777" } },
  });
});

const REQUESTS = [
  "What's my balance?",
  "Light mode please",
  "把界面换成英文",
  "How many people are in my team?",
  "我的 VIP 等级是什么",
  "Open my wallet",
  "Send 10 Quon to Bob",
  "我要充值",
  "I want to make a video",
  "画一只猫",
  "做个PPT",
  "Make a short film about my grandpa",
  "go live",
  "Find numbers ending in 88",
  "Sell my number for 300 Quon",
  "Take my number off sale",
  "Export my wallet statement, as Excel please",
  "帮我跟妈妈说声谢谢",
  "What is Zumi?",
  "我忘记密码了",
];

test("the same requests mean the same in the chat, on the phone's home page and on the desktop's", async () => {
  const user = await createUser();
  const conversation_id = await createMyAIChat(user);
  // Only these three fields must agree between the entry points; others are left out of the
  // comparison.
  const what = ({ intent, result_type, result }: Record<string, unknown>) => ({
    intent,
    result_type,
    result,
  });

  // Both direct calls come before ai-chat writes to the chat, so they see it as the previous
  // request left it.
  for (const message of REQUESTS) {
    const inChat = await dispatch(user.client, message, { sessionId: conversation_id });
    expect(inChat.intent, message).not.toBe("unknown.fallback");
    expect(what(await dispatch(user.client, message, { entryPoint: "desktop_composer" }))).toEqual(
      what(inChat),
    );

    await callFunction(user.client, "ai-chat", { conversation_id, message, dispatch_id: randomUUID() });
    // The chat grows with each request, so the newest intent row is the one that belongs to this
    // message.
    const stored = (await storedMessages(conversation_id)).findLast((row) => row.content_type === "intent");
    expect(what(JSON.parse(stored?.content ?? "{}"))).toEqual(what(inChat));
  }
});

test("while a video is drafted, the answer follows the task's phase", async () => {
  const { client } = await createUser();
  const taskContext = { status_phase: "reviewing", draft_data: { topic: "a cat", prediction_id: "p1" } };
  expect(await dispatch(client, "redo", { mode: "video_task", taskContext })).toMatchObject({
    next_phase: "generating",
    draft_data_updates: { result_url: null },
  });
});
