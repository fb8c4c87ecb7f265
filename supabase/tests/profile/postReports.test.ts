import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction, runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createPost } from "../../../local-backend/testing/features/posts.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();

async function runTwice() {
  await runJob("deliver-post-reports");
  await runJob("deliver-post-reports");
}

async function toldTo({ client }: TestUser) {
  const { data } = await client.from("chat_messages").select("content").order("created_at").throwOnError();
  return data.map(({ content }) => content);
}

test("a due digest tells the new views once, and the last one ends the subscription", async () => {
  const [author, stranger] = await Promise.all([createUser(), createUser()]);
  const post_id = await createPost(author, { title: "Harbour" });
  const setViews = (views: number) => sql`update posts set view_count = ${views} where id = ${post_id}`;
  const subscribe = ({ id, client }: TestUser) =>
    client.from("post_view_subscriptions").upsert(
      // A device's clock may be wrong.
      { user_id: id, post_id, frequency: "hourly", started_at: hoursAgo(99) },
      { onConflict: "user_id,post_id" },
    );
  const pass = (hours: number) => sql`
    update post_view_subscriptions
    set next_digest_at = next_digest_at - ${hours} * interval '1 hour', expires_at = expires_at - ${hours} * interval '1 hour'
    where post_id = ${post_id}`;

  expect((await subscribe(stranger)).error?.code).toBe("42501");
  await setViews(10);
  await subscribe(author).throwOnError();
  await runTwice();
  expect(await toldTo(author)).toEqual([]);
  await pass(2);
  await setViews(17);
  await runTwice();
  await subscribe(author).throwOnError();
  await pass(25);
  await runTwice();

  expect(await toldTo(author)).toEqual([
    "👁 New views of “Harbour”: 7 (17 in all).",
    "👁 New views of “Harbour”: 0 (17 in all). Its tracking window has ended.",
  ]);
  expect((await author.client.from("post_view_subscriptions").select("active")).data).toEqual([
    { active: false },
  ]);
});

test("a publish report comes once, and only at a node of the author's cadence", async () => {
  const cases = [
    { nodes: null, hours: 30, told: [], next: "D2" },
    { nodes: null, hours: 50, told: ["D+2"], next: "D3" },
    { nodes: ["D1", "D3"], hours: 30, told: ["D+1"], next: "D2" },
    { nodes: ["W1"], hours: 50, told: [], next: "D3" },
    { nodes: [], hours: 200, told: [], next: "W2" },
    { nodes: null, hours: 9000, told: ["Y+1"], next: undefined },
  ];
  const authors = await Promise.all(
    cases.map(async ({ nodes, hours }) => {
      const author = await createUser();
      const post = { user_id: author.id, platform: "youtube", external_id: randomUUID() };
      const preferences = { user_id: author.id, publish_report_schedule: nodes && { nodes } };
      await author.client.from("user_preferences").upsert(preferences).throwOnError();
      await sql`insert into private.outside_posts ${sql(post)}`;
      await sql`insert into publish_tracking ${sql({ ...post, published_at: hoursAgo(hours) })}`;
      return author;
    }),
  );

  await runTwice();

  const outcomes = authors.map(async (author) => {
    const { data } = await author.client.from("publish_tracking").select().eq("status", "active");
    const told = (await toldTo(author)).map((text) => text?.match(/report (\S+) · Youtube\nViews \d+/)?.[1]);
    return { told, next: data?.[0]?.current_node };
  });
  expect(await Promise.all(outcomes)).toEqual(cases.map(({ told, next }) => ({ told, next })));
});

test("a post whose figures cannot be read is tried five times at a node, and not after the last", async () => {
  const author = await createUser();
  const post = { user_id: author.id, platform: "youtube", external_id: randomUUID() };

  // Unseen by the job that other tests run, which would read the stand-in's figures.
  await inRolledBackTransaction(async (tx) => {
    await tx`insert into private.outside_posts ${tx(post)}`;
    const [{ id }] = await tx<[{ id: string }]>`
      insert into publish_tracking ${tx({ ...post, published_at: hoursAgo(9000) })} returning id`;

    const statuses = [];
    for (let attempt = 0; attempt < 5; attempt++) {
      await tx`update publish_tracking set next_poll_at = now() where id = ${id}`;
      await tx`select private.put_off_publish_poll(${id})`;
      statuses.push((await tx`select status from publish_tracking where id = ${id}`)[0]?.status);
    }
    expect(statuses).toEqual(["active", "active", "active", "active", "completed"]);
    expect(await tx`select from chat_messages where sender_id = ${author.id}`).toHaveLength(0);
  });
});
