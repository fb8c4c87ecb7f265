import { expect, test } from "vitest";
import { REPLY, refuseNextPost, socialPosts } from "../../../local-backend/stand-ins/socialPosting.ts";
import { backend, runJob, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createMyAIChat,
} from "../../../local-backend/testing/features/chats.ts";
import { storeClip, storePicture, storeSound } from "../../../local-backend/testing/features/publishing.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { inspectVideo } from "../../../local-backend/testing/media.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

test("the app's own target posts a video once, and only for the task's owner", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  async function queue(as = user) {
    const task = {
      user_id: user.id,
      source_video_url: "https://files.example/a.webm",
      title: "Rome",
      languages: ["en"],
      targets: ["zumi"],
    };
    const { data } = await user.client
      .from("video_publish_tasks")
      .insert(task)
      .select("id")
      .single()
      .throwOnError();
    return as.client.from("video_publish_outputs").insert({
      task_id: data.id,
      language: "en",
      target: "zumi",
      status: "queued",
      description: "Day one\n\n📱 Zumi Chat: https://app.example/join?ref=1",
    });
  }
  expect((await queue(other)).error?.code).toBe("42501");
  await Promise.all([queue(), queue(), queue()]);
  expect(await sql`select type, title, description from posts where user_id = ${user.id}`).toEqual([
    { type: "video", title: "Rome", description: "Day one" },
  ]);
});

const record = {
  title: "Tea",
  description: null,
  thumbnail_url: null,
  intent: "gratitude",
  source: "myai_oneclick",
  referral_link: "https://app.example/join?ref=1&utm_source=tiktok&utm_medium=share",
};

async function publish({ id, client }: TestUser, videoUrl: string, platforms: string[], more = {}) {
  const post = { videoUrl, caption: id, platforms, idempotency_key: crypto.randomUUID(), ...more };
  return (await callFunction(client, "ayrshare-publish", post)).body;
}

test("a video that went to several platforms is one post, whose deletion takes all of them back", async () => {
  const [user, stranger] = await Promise.all([createUser(), createUser()]);
  const platformsTold = async ({ client }: typeof user) => {
    const [{ id }] = await sql<[{ id: string }]>`select id from posts where user_id = ${user.id}`;
    return (await client.rpc("outside_platforms", { p_post_id: id })).data?.toSorted();
  };
  const post = (media_url: string) =>
    user.client.from("posts").insert({ user_id: user.id, type: "video", media_url });
  expect(await publish(user, "https://elsewhere.example/a.mp4", ["tiktok"])).toEqual({ error: "FORBIDDEN" });

  const [made, recorded] = await Promise.all([storeClip(user), storeClip(user)]);
  expect(await publish(stranger, made, ["tiktok"])).toEqual({ error: "publication_deleted" });
  await refuseNextPost(sql, "tiktok", user.id);
  await publish(user, made, ["youtube", "tiktok"], { record });
  await publish(user, made, ["tiktok"], { record });
  expect(await sql`select from posts where user_id = ${user.id}`).toHaveLength(1);
  expect(await Promise.all([user, stranger].map(platformsTold))).toEqual([["tiktok", "youtube"], []]);
  const shared = await sql`
    select ref_zumi_number, source_platform from referral_events join publish_tracking on post_id = source_post_id
      and platform = source_platform and referral_events.metadata ->> 'ref_url' like '%utm_source=' || platform || '&%'
    where user_id = ${user.id} order by platform`;
  expect([...shared]).toEqual(
    ["tiktok", "youtube"].map((source_platform) => ({ ref_zumi_number: user.zumiNumber, source_platform })),
  );
  // The app's own post may come last.
  await publish(user, recorded, ["facebook"]);
  await post(recorded).throwOnError();
  expect(await sql`select from posts where user_id = ${user.id}`).toHaveLength(2);

  await user.client.from("posts").delete().eq("user_id", user.id).throwOnError();
  expect(await sql`select from publish_tracking where user_id = ${user.id}`).toHaveLength(0);
  const unknown = `gone-${user.id}`;
  await sql`insert into private.outside_removals values (${unknown})`;
  await runJob("take-back-outside-posts");
  expect((await socialPosts(sql, user.id)).map(({ deleted }) => deleted)).toEqual([true, true, true]);
  expect([...(await sql`select tries from private.outside_removals where service_id = ${unknown}`)]).toEqual([
    { tries: 1 },
  ]);

  // Two publications have counted so far, and one short video.
  const seven = Array.from({ length: 7 }, () => ({ user_id: user.id, type: "moment" }));
  await user.client.from("posts").insert(seven).throwOnError();
  for (const more of [{ record }, {}])
    expect(await publish(user, await storeClip(user), ["youtube"], more)).toEqual({ error: "RATE_LIMITED" });
  expect(await socialPosts(sql, user.id)).toHaveLength(3);
});

test("what went to outside platforms alone is listed for its author, followed, and taken back there", async () => {
  const [user, stranger] = await Promise.all([createUser(), createUser()]);
  await publish(user, await storePicture(user), ["twitter"]);
  expect((await user.client.from("publish_tracking").select("platform")).data).toEqual([
    { platform: "twitter" },
  ]);
  const listed = async ({ client }: TestUser) =>
    (await client.from("posts").select("type, title").eq("user_id", user.id)).data;
  expect(await Promise.all([user, stranger].map(listed))).toEqual([
    [{ type: "outside", title: user.id }],
    [],
  ]);
  await user.client.from("posts").delete().eq("user_id", user.id).throwOnError();
  await runJob("take-back-outside-posts");
  expect(await socialPosts(sql, user.id)).toMatchObject([{ deleted: true }]);
});

test.for(["post", "account"])(
  "a video whose %s is deleted while it goes out is taken back",
  async (deleted) => {
    const user = await createUser();
    const video = await storeClip(user);
    await publish(user, video, ["youtube"], { record });
    await refuseNextPost(sql, "none", user.id);
    const { reply } = await sql.begin(async (tx) => {
      // Holds up the service's answer.
      await tx`select from stand_ins.posting_refusals where caption = ${user.id} for update`;
      const reply = publish(user, video, ["facebook"], { record });
      await expect.poll(() => socialPosts(sql, user.id)).toHaveLength(2);
      if (deleted === "post") await user.client.from("posts").delete().eq("user_id", user.id).throwOnError();
      else await sql`delete from auth.users where id = ${user.id}`;
      return { reply };
    });
    expect(await reply).toEqual({ error: "publication_deleted" });
    expect(await sql`select from posts where user_id = ${user.id}`).toHaveLength(0);
    await runJob("take-back-outside-posts");
    expect((await socialPosts(sql, user.id)).map((post) => post.deleted)).toEqual([true, true]);
  },
);

test("a publication of which nobody heard is found, not repeated by another window, and does not return once deleted", async () => {
  const user = await createUser();
  const video = await storeClip(user, "webm");
  const send = (idempotency_key: string) => publish(user, video, ["youtube"], { record, idempotency_key });
  const posts = () => sql`select from posts where user_id = ${user.id}`;
  await refuseNextPost(sql, REPLY, user.id);
  expect(await send("first")).toEqual({ error: "UPSTREAM_ERROR" });
  expect(await send("second")).toEqual({ error: "deed_in_progress" });

  await sql`update private.publications_under_way set next_look_at = now() where user_id = ${user.id}`;
  await runJob("find-lost-publications");
  expect(await posts()).toHaveLength(1);
  expect(await send("second")).toMatchObject({ postIds: [{ platform: "youtube" }] });
  // Most platforms take no WebM.
  expect(await socialPosts(sql, user.id)).toEqual([
    expect.objectContaining({ mediaUrl: expect.stringMatching(/mp4$/) }),
  ]);

  await user.client.from("posts").delete().eq("user_id", user.id).throwOnError();
  expect(await send("first")).toEqual({ error: "publication_deleted" });
  expect(await posts()).toHaveLength(0);
});

test("after a lost reply, a recorded video is not posted again under the address of a new copy", async () => {
  const user = await createUser();
  const video = await storeClip(user, "webm");
  const send = () => publish(user, video, ["youtube"], { idempotency_key: "once" });
  await refuseNextPost(sql, REPLY, user.id);
  expect(await send()).toEqual({ error: "UPSTREAM_ERROR" });
  await sql`delete from private.made_files where user_id = ${user.id}`;
  expect(await send()).toMatchObject({ postIds: [{ platform: "youtube" }] });
  expect(await socialPosts(sql, user.id)).toHaveLength(1);
});

test("a publication of which nobody heard is taken back once its account is gone", async () => {
  const user = await createUser();
  await refuseNextPost(sql, REPLY, user.id);
  await publish(user, await storeClip(user, "webm"), ["youtube"]);
  await sql`delete from auth.users where id = ${user.id}`;
  await sql`update private.publications_under_way set next_look_at = now() where user_id = ${user.id}`;
  for (const job of ["find-lost-publications", "take-back-outside-posts"]) await runJob(job);
  expect(await socialPosts(sql, user.id)).toMatchObject([{ deleted: true }]);
});

test("after a lost reply, a platform on which the video stood already has not failed", async () => {
  const user = await createUser();
  const video = await storeClip(user);
  await publish(user, video, ["youtube"], { record });
  const send = () => publish(user, video, ["youtube", "tiktok"], { record, idempotency_key: "both" });
  await refuseNextPost(sql, REPLY, user.id);
  expect(await send()).toEqual({ error: "UPSTREAM_ERROR" });
  expect(await send()).toMatchObject({
    postIds: [{ platform: "tiktok" }, { platform: "youtube" }],
    failed: [],
  });
});

test("a post that a stopped process left behind is looked up at the service, not posted again", async () => {
  const user = await createUser();
  const post = {
    videoUrl: await storePicture(user),
    caption: user.id,
    platforms: ["twitter"],
    idempotency_key: "once",
  };
  const send = async () => (await callFunction(user.client, "ayrshare-publish", post)).body;
  await send();
  const leave = (since: string) => sql`
    update private.deeds set status = 'under_way', reply = null, started_at = now() - ${since}::interval
    where user_id = ${user.id}`;

  await leave("1 minute");
  expect(await send()).toEqual({ error: "deed_under_way" });
  await leave("1 hour");
  expect(await send()).toMatchObject({ postIds: [{ platform: "twitter" }] });
  expect(await socialPosts(sql, user.id)).toHaveLength(1);

  await leave("1 hour");
  await sql`delete from stand_ins.records where strpos(request::text, ${user.id}) > 0`;
  await user.client.rpc("settle_deed", { p_key: "once" }).throwOnError();
  for (const _ of "ab") expect(await send()).toEqual({ error: "deed_given_up" });
  expect(await socialPosts(sql, user.id)).toHaveLength(0);
});

test("mixing stores a video that holds the sound, and falls back to the plain one for a foreign address", async () => {
  const user = await createUser();
  const [video_url, music_url] = await Promise.all([storeClip(user), storeSound(user)]);
  const { body } = await callFunction(user.client, "mux-av", { video_url, music_url });
  expect(body.muxedUrl).toContain(`/published-media/${user.id}/`);
  const { loudness } = await inspectVideo(await (await fetch(body.muxedUrl)).blob());
  expect(Math.max(...loudness)).toBeGreaterThan(-60);

  const foreign = await callFunction(user.client, "mux-av", {
    video_url,
    music_url: `${backend.url}/outbox`,
  });
  expect(foreign.body).toEqual({ muxedUrl: video_url, fallback: true, reason: "FORBIDDEN" });
});

test("what is published is a copy, which goes with its last post and leaves the original to the chat", async () => {
  const [user, stranger] = await Promise.all([createUser(), createUser()]);
  const original = await storeClip(user);
  const chat = await createMyAIChat(user);
  await addMessage(chat, user, `📎 clip.mp4\n${original}`);
  const copy = async (url = original, by = user) =>
    (await callFunction(by.client, "copy-media", { url })).body.url as string;
  const isThere = async (address: string) => (await fetch(address)).ok;
  const post = (media_url: string) =>
    user.client.from("posts").insert({ user_id: user.id, type: "video", media_url }).throwOnError();

  const media_url = await copy();
  expect([await copy(), media_url === original]).toEqual([media_url, false]);
  await post(media_url);
  expect(await copy()).toBe(media_url);
  await user.client.from("posts").delete().eq("user_id", user.id).throwOnError();
  // Before the file is gone, and after.
  const next = await copy();
  await runJob("remove-unused-files");
  expect(await Promise.all([original, media_url, next].map(isThere))).toEqual([true, false, true]);
  expect(await copy()).toBe(next);

  expect(await copy(original, stranger)).toBe(original);
  const secret = `${user.id}/licence.pdf`;
  await user.client.storage
    .from("kyc-documents")
    .upload(secret, "%PDF-1.4", { contentType: "application/pdf" });
  const guessed = `${backend.url}/storage/v1/object/public/kyc-documents/${secret}`;
  expect((await callFunction(user.client, "copy-media", { url: guessed })).status).toBe(404);
});

test("a submission becomes a post when it is approved, its author hears of each decision, and no file outlives it", async () => {
  const user = await createUser();
  async function submit(channel: string) {
    const content_url = await storeClip(user);
    const draft = { user_id: user.id, channel, content_type: "video", title: "Tea 100%", content_url };
    const { data } = await user.client
      .from("publish_drafts")
      .insert(draft)
      .select("id")
      .single()
      .throwOnError();
    return { id: data.id, content_url };
  }
  const [news, goods, refused] = await Promise.all([submit("news"), submit("mall"), submit("news")]);
  for (const { id } of [news, goods]) await sql`select private.approve_submission(${id})`;
  await sql`select private.refuse_submission(${refused.id}, '50% is an advertisement')`;
  const types = async () =>
    (await sql<{ type: string }[]>`select type from posts where user_id = ${user.id} order by type`).map(
      ({ type }) => type,
    );
  expect(await types()).toEqual(["news", "product"]);
  await expect(sql`select private.approve_submission(${refused.id})`).rejects.toThrow("submission_not_open");

  await sql`select private.withdraw_submission(${goods.id})`;
  expect(await types()).toEqual(["news"]);
  await runJob("remove-unused-files");
  const files = [news, goods, refused].map(async ({ content_url }) => (await fetch(content_url)).ok);
  expect(await Promise.all(files)).toEqual([true, false, false]);
  const told = await sql<{ content: string }[]>`
    select content from chat_messages where sender_id = ${user.id} and content_type = 'ai' order by created_at, content`;
  expect(told.map(({ content }) => content)).toContain(
    "❌ “Tea 100%” was not accepted for News. 50% is an advertisement",
  );
  expect(told).toHaveLength(4);
});

test("contacts are confirmed friends and chat partners, each once", async () => {
  const [user, friend, partner, asked] = await Promise.all([
    createUser(),
    createUser(),
    createUser(),
    createUser(),
  ]);
  for (const { id } of [friend, asked]) {
    await sql`
      insert into friendships (user_a_id, user_b_id, a_confirmed, b_confirmed)
      values (least(${user.id}::uuid, ${id}), greatest(${user.id}::uuid, ${id}), true, ${id === friend.id})`;
  }
  await Promise.all([createDirectChat(user, friend), createDirectChat(user, partner)]);
  expect((await user.client.from("my_contacts").select("user_id, source").order("source")).data).toEqual([
    { user_id: friend.id, source: "friend" },
    { user_id: partner.id, source: "recent" },
  ]);
});
