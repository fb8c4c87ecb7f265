import { expect, test } from "vitest";
import { newHome, sql } from "../../../local-backend/testing/backend.ts";
import { clientIn, createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const [centre] = await sql<
  [{ id: string }]
>`select user_id as id from users where zumi_number = '21150002001'`;
const report = { type: "bug", source: "manual", path: "/home" };

async function send(user: TestUser, metadata: Record<string, string | boolean>, forged = {}) {
  const { error } = await user.client.rpc("send_feedback_message", {
    p_sender_id: user.id,
    p_recipient_id: centre.id,
    p_ticket_id: "BUG#1",
    p_content: "📬 Report",
    p_metadata: { ...report, ...metadata },
    ...forged,
  });
  return error?.message;
}

test("a report keeps only its own fields, and only an urgent one is an alert", async () => {
  const user = await createUser();
  await send(user, { severity: "P1", alert_status: "fixed" });
  await send(user, { severity: "P2", p0_alert: true });

  const { data } = await user.client.from("chat_messages").select("metadata").order("created_at");
  expect(data?.map(({ metadata }) => metadata)).toEqual([
    { ...report, ticket_id: "BUG#1", severity: "P1", p0_alert: true },
    { ...report, ticket_id: "BUG#1", severity: "P2" },
  ]);
});

test("a report on a child's safety is the gravest alert, and hidden from the family, unlike the sender's others", async () => {
  const user = await createUser();
  const ordinary = "My son cannot find his photos";
  await send(user, { severity: "P3" }, { p_content: ordinary });
  await send(user, { severity: "P3", source: "child-safety" });
  await send(user, { severity: "P2" }, { p_content: "**标题**: Report: Child safety" });
  await send(user, { severity: "P3" }, { p_content: "**标题**: 「举报」：儿童安全" });
  const inOwnWords = [
    "A man asks my daughter, 12 years old, for naked photos",
    "I’m 13 and someone keeps asking me for nudes",
    "This man is a pedophile",
    "He keeps asking my daughter for photos",
    "有人向我 12 岁的女儿索要裸照",
    "他让我女儿不要告诉爸爸妈妈",
  ];
  for (const p_content of inOwnWords) await send(user, { severity: "P3" }, { p_content });

  const reports = await sql`
    select metadata from chat_messages where sender_id = ${user.id} and content <> ${ordinary}`;
  expect(reports.map(({ metadata }) => metadata)).toEqual(
    Array(3 + inOwnWords.length).fill(expect.objectContaining({ severity: "P0", p0_alert: true })),
  );
  expect((await user.client.from("chat_messages").select("content")).data).toEqual([{ content: ordinary }]);
  const { data: chats } = await user.client.from("chat_list").select("last_message_preview");
  expect(chats).toEqual([{ last_message_preview: ordinary }]);
});

test("reports go from the caller to the centre, ten an hour", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  expect(await send(user, { severity: "P3" }, { p_sender_id: other.id })).toBe("FORBIDDEN");
  expect(await send(user, { severity: "P3" }, { p_recipient_id: other.id })).toBe("FORBIDDEN");
  expect(await send(user, { severity: "P9" })).toBe("VALIDATION_ERROR");

  const outcomes = await Promise.all(Array.from({ length: 11 }, () => send(user, { severity: "P3" })));
  expect(outcomes.filter(Boolean)).toEqual(["RATE_LIMITED"]);
});

test("the new accounts of one network raise few alarms, and each raises its first", async () => {
  const network = newHome()(1);
  const stored = [];
  for (let account = 0; account < 4; account++) {
    const user = await createUser();
    const sender = { ...user, client: clientIn(network, user) };
    const outcomes = [];
    while (outcomes.length < 10) outcomes.push(await send(sender, { severity: "P0" }));
    stored.push(outcomes.filter((refusal) => !refusal).length);
  }
  expect(stored).toEqual([10, 10, 3, 1]);
});
