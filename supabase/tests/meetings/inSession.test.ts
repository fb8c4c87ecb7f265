import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { liveMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { ask, join } from "./calls.ts";

async function meetingOfThree() {
  const [host, ann, bo, stranger] = await Promise.all([
    createUser(),
    createUser(),
    createUser(),
    createUser(),
  ]);
  const meeting = await liveMeeting(host);
  const [annSeat] = await Promise.all([join(ann, meeting), join(bo, meeting)]);
  return { host, ann, bo, stranger, annSeat, session_id: meeting.id };
}

test("a phrase is translated and spoken once a language, however many listen, on an allowance of the room's own", async () => {
  const [host, stranger, ...listeners] = await Promise.all(Array.from({ length: 7 }, () => createUser()));
  if (!host || !stranger) throw new Error("Nobody came");
  const meeting = await liveMeeting(host);
  const languages = ["en-US", "en-US", "en-US", "ja-JP", "zh-TW"];
  await Promise.all(listeners.map((user, index) => join(user, meeting, { language: languages[index] })));
  const voice_id = `voice-${host.id}`;
  await sql`update users set voice_id = ${voice_id} where user_id = ${host.id}`;
  const source_text = `大家好 ${host.zumiNumber}`;
  const say = async (who: TestUser) => {
    const phrase = { session_id: meeting.id, source_lang: "zh-CN", source_text };
    const reply = await ask(who, "activity-session-say", phrase);
    return reply.is_translated ?? reply;
  };
  const [pupil] = listeners as [TestUser];
  const heard = async (who: TestUser) =>
    (await who.client.from("act_subtitles").select().order("created_at")).data;

  expect([await say(pupil), await say(stranger), await say(host)]).toEqual(["FORBIDDEN", "FORBIDDEN", true]);
  expect(await heard(stranger)).toEqual([]);
  const [phrase] = (await heard(pupil)) ?? [];
  const translations = {
    "en-US": `[en-US] ${source_text}`,
    "ja-JP": `[ja-JP] ${source_text}`,
    "zh-TW": source_text,
  };
  const voices = { "en-US": expect.any(String), "ja-JP": expect.any(String) };
  expect(phrase).toMatchObject({ speaker_name: host.displayName, translations, voices });
  const asked = await sql<{ port: string }[]>`
    select port from stand_ins.records where strpos(request ->> 'text', ${source_text}) > 0 order by port`;
  expect(asked.map(({ port }) => port)).toEqual(["speech", "speech", "translation", "translation"]);
  const recording = () => fetch(Object.values(phrase?.voices ?? {})[0]);
  expect((await recording()).headers.get("content-type")).toBe("audio/mpeg");

  let isSaid: Promise<unknown> | undefined;
  await sql.begin(async (held) => {
    await held`select private.count_call(${`budget:translation:room:${meeting.id}`}, '1 day', 2000000)`;
    isSaid = say(host);
    // Its translation has to wait, and the words do not.
    await expect.poll(() => heard(pupil), { timeout: 4000 }).toHaveLength(2);
  });
  expect(await isSaid).toBe(false);
  expect((await heard(pupil))?.[1]).toMatchObject({
    translations: { "zh-TW": source_text },
    is_exhausted: true,
  });
  expect(await ask(host, "translate", { text: "Hi", from_lang: "en", to_lang: "fr" })).toHaveProperty(
    "translated",
  );

  await sql`update private.act_seats set held_until = now() where user_id = ${pupil.id}`;
  expect(await heard(pupil)).toEqual([]);

  await ask(host, "activity-session-end", { session_id: meeting.id });
  expect(await say(host)).toBe("SESSION_NOT_AVAILABLE");
  await sql`update act_subtitles set created_at = now() - interval '11 minutes' where session_id = ${meeting.id}`;
  await runJob("forget-subtitles");
  expect(await sql`select from act_subtitles where session_id = ${meeting.id}`).toEqual([]);
  await runJob("remove-unused-files");
  expect((await recording()).ok).toBe(false);
});

test("whom the host blocks is out at once: no seat, no subtitle, no way back", async () => {
  const { host, ann, annSeat, stranger, session_id } = await meetingOfThree();
  const room = async () => (await host.client.from("act_sessions").select("vendor_room_id").single()).data;
  const block = (target: TestUser) =>
    sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${host.id}, ${target.id})`;
  const oldRoom = await room();
  await block(stranger);
  expect(await room()).toEqual(oldRoom);
  const own = await join(host, { id: session_id });
  const blockInSeat = (by: TestUser, uid: number) =>
    ask(by, "user-block-toggle", { seat: { key: own.seat_key, uid }, action: "block" });
  expect(await blockInSeat(stranger, annSeat.uid)).toBe("NOT_FOUND");
  await blockInSeat(host, annSeat.uid);
  // Ann's token still opens the old one.
  expect(await room()).not.toEqual(oldRoom);
  await ask(host, "activity-session-say", { session_id, source_lang: "en", source_text: "Gone?" });

  const renewal = await ann.client.rpc("renew_activity_seat", { p_seat_key: annSeat.seat_key });
  expect(renewal.error?.message).toBe("blocked_by_recipient");
  expect((await ann.client.from("act_subtitles").select()).data).toEqual([]);
  expect((await ann.client.from("act_sessions").select()).data).toEqual([]);
  expect(await join(ann, { id: session_id })).toBe("blocked_by_recipient");
  expect((await host.client.from("act_sessions").select("current_audience")).data).toEqual([
    { current_audience: 2 },
  ]);
});

test("alike questions count people, and others read them only once promoted, without the asker", async () => {
  const { host, ann, bo, stranger, session_id } = await meetingOfThree();
  const submit = (who: TestUser, question: string) => ask(who, "qa-submit", { session_id, question });
  const readBy = async ({ client }: TestUser) =>
    (await client.from("act_qa_pool").select("question_text").order("created_at")).data?.map(
      (row) => row.question_text,
    );

  expect(await submit(stranger, "Hello?")).toBe("FORBIDDEN");
  expect(await submit(ann, "When do we ship?")).toEqual({ cluster_count: 1 });
  expect(await submit(ann, "When do we ship??")).toEqual({ cluster_count: 1 });
  expect(await submit(bo, "when  do WE ship！")).toEqual({ cluster_count: 2 });
  await submit(ann, "Is there a recording?");
  expect(await readBy(bo)).toEqual(["when  do WE ship！"]);
  expect(await readBy(host)).toHaveLength(3);
  expect((await host.client.from("act_qa_pool").select("asker_id")).error?.code).toBe("42501");

  const { data: cluster } = await host.client
    .from("act_qa_clusters")
    .select("id")
    .eq("question_count", 1)
    .single();
  expect(await ask(bo, "qa-promote", { cluster_id: cluster?.id })).toBe("FORBIDDEN");
  await ask(host, "qa-promote", { cluster_id: cluster?.id });
  expect([await readBy(bo), await readBy(stranger)]).toEqual([
    ["when  do WE ship！", "Is there a recording?"],
    [],
  ]);
});

test("texts sent at once land in one knowledge base, in order, and only the host reads or adds any", async () => {
  const { host, ann, session_id } = await meetingOfThree();
  const paragraphs = ["a", "b", "c"].map((letter) => letter.repeat(900));
  const ingest = (who: TestUser, source_label: string) =>
    ask(who, "kb-ingest-text", { session_id, source_label, text: paragraphs.join("\n\n") });
  const readBy = ({ client }: TestUser) => client.from("act_knowledge_items").select().order("position");

  expect(await Promise.all([ingest(host, "One"), ingest(host, "Two"), ingest(ann, "Mine")])).toEqual([
    { chunks: 3 },
    { chunks: 3 },
    "FORBIDDEN",
  ]);
  const items = (await readBy(host)).data ?? [];
  expect(items.map((item) => item.content_text)).toEqual([...paragraphs, ...paragraphs]);
  expect(new Set(items.map((item) => item.knowledge_base_id)).size).toBe(1);
  expect((await readBy(ann)).data).toEqual([]);
});
