/*
 * Checks who may list and change feedback alerts, in what order they come, and what a change of
 * status keeps. Bug reports are rows of chat_messages whose metadata holds severity and status,
 * and the owner reaches them through list_feedback_alerts and set_alert_status. Results are picked
 * out by sender or id before they are compared, so other reports in the list do not disturb a
 * test.
 */
import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import { makePlatformOwner, reportBug } from "../../../local-backend/testing/features/organizations.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

async function arrange() {
  const [owner, sender] = await Promise.all([createUser(), createUser()]);
  await makePlatformOwner(owner);
  return { owner, sender, id: await reportBug(sender, "P0", "Paid twice") };
}

const metadataOf = async (id: string) =>
  (await sql`select metadata from chat_messages where id = ${id}`)[0]?.metadata;

test("the owner reads and changes alerts and no other message; an operator and the sender do neither", async () => {
  const [{ owner, sender, id }, operator] = await Promise.all([arrange(), createOperator()]);
  // A P3 report like this one is no alert: the list leaves it out, and setting its status answers
  // NOT_FOUND.
  const plainId = await reportBug(sender, "P3", "A typo");

  const { data } = await owner.client.rpc("list_feedback_alerts").throwOnError();
  expect(data.filter(({ sender_id }) => sender_id === sender.id)).toMatchObject([{ id }]);
  const plain = await owner.client.rpc("set_alert_status", { p_alert_id: plainId, p_status: "fixing" });
  expect(plain.error?.message).toBe("NOT_FOUND");

  // The operator is tried beside the sender because an administrator's role must not be enough
  // either.
  for (const { client } of [operator, sender]) {
    const replies = await Promise.all([
      client.rpc("list_feedback_alerts"),
      client.rpc("set_alert_status", { p_alert_id: id, p_status: "wontfix" }),
    ]);
    expect(replies.map(({ error }) => error?.message)).toEqual(Array(2).fill("not_platform_owner"));
  }
  // Only the severity differs from what is stored, so the refusal (42501, insufficient privilege)
  // shows that senders cannot downgrade their own P0.
  const forged = { ...(await metadataOf(id)), severity: "P3" };
  const { error } = await sender.client.from("chat_messages").update({ metadata: forged }).eq("id", id);
  expect(error?.code).toBe("42501");
});

test("a child's safety comes first, then the gravest open alert, then whichever has waited longest, and what was handled last", async () => {
  const [owner, sender] = await Promise.all([createUser(), createUser()]);
  await makePlatformOwner(owner);
  // Reports are made one after another, since the expected order depends on which P1 is older. The
  // P3 about child safety is made last and must still come first.
  for (const [severity, text] of [
    ["P0", "handled"],
    ["P1", "waits longest"],
    ["P1", "newer"],
    ["P0", "gravest"],
    ["P3", "Report: Child safety"],
  ] as const) {
    const p_alert_id = await reportBug(sender, severity, text);
    // This one is both a P0 and the oldest, so it lands last only if status outweighs severity and
    // age.
    if (text === "handled") {
      await owner.client.rpc("set_alert_status", { p_alert_id, p_status: "handled" }).throwOnError();
    }
  }
  const { data } = await owner.client.rpc("list_feedback_alerts").throwOnError();
  expect(data.filter(({ sender_id }) => sender_id === sender.id).map(({ content }) => content)).toEqual([
    "Report: Child safety",
    "gravest",
    "waits longest",
    "newer",
    "handled",
  ]);
});

test("a status keeps an earlier hash, a fix needs one, and only the owner reads the analysis", async () => {
  const { owner, sender, id } = await arrange();
  // Gives the error message or "ok". A hash left out is undefined and so is dropped from the JSON
  // that is sent.
  const set = async (p_status: string, p_commit_hash?: string) =>
    (await owner.client.rpc("set_alert_status", { p_alert_id: id, p_status, p_commit_hash })).error
      ?.message ?? "ok";
  // The analysis must exist before the sender reads the message, or its absence there would prove
  // nothing.
  await runJob("feedback-triage");

  // The calls run in this order: a blank hash counts as none, abc123 is accepted, and wontfix
  // without a hash must leave abc123 in place.
  expect([
    await set("done"),
    await set("fixed", " "),
    await set("fixed", "abc123"),
    await set("wontfix"),
  ]).toEqual(["VALIDATION_ERROR", "commit_hash_required", "ok", "ok"]);
  const own = await sender.client
    .from("chat_messages")
    .select("metadata")
    .eq("id", id)
    .single()
    .throwOnError();
  expect(own.data.metadata).not.toHaveProperty("llm_analysis");
  const { data } = await owner.client.rpc("list_feedback_alerts").throwOnError();
  expect(data.find((alert) => alert.id === id)?.metadata).toMatchObject({
    severity: "P0",
    llm_analysis: { summary: expect.any(String) },
    alert_status: "wontfix",
    commit_hash: "abc123",
  });
});
