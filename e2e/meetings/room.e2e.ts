import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { liveMeeting } from "../../local-backend/testing/features/meetings.ts";
import { feedSpeech, spokenWith } from "../../local-backend/testing/features/speech.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { enlargeText } from "../fixtures/largeText.ts";
import { withProbes } from "../fixtures/media.ts";
import { test } from "../fixtures/test.ts";

/** A guest learns of a change only by a poll. */
const POLLED = { timeout: 15_000 };

const heading = (page: Page, name: string) => page.getByRole("heading", { name });

test("a meeting is scheduled, joined from its card and by number, and ended for everyone", async ({
  newPage,
}) => {
  test.slow();
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [host, member, guest] = await Promise.all([
    newPage({ user: ann }).then(withProbes),
    newPage({ user: ben }).then(withProbes),
    newPage().then(withProbes),
  ]);
  const engines: string[] = [];
  member.page.on(
    "request",
    (request) => /standInEngine|agora/i.test(request.url()) && engines.push(request.url()),
  );

  await host.page.goto("/home/meeting");
  await host.page.getByRole("link", { name: "New meeting" }).click();
  await host.page.getByLabel("Title").fill("Launch review");
  await host.page.getByLabel("Meeting time").fill("2020-01-01T10:00");
  await press(host.page, "📅 Schedule");
  await expect(host.page.getByText("This time has passed")).toBeVisible();
  await host.page.getByLabel("Meeting time").fill("2099-01-01T10:00");
  await press(host.page, "📅 Schedule");
  await press(host.page, /Invite Zumi/);
  await host.page.getByLabel("Zumi numbers").fill(`${ben.zumiNumber}, 99999999`);
  await press(host.page, "📤 Send (2)");
  await expect(host.page.getByRole("dialog")).toContainText(/1 sent.*1 failed.*99999999 · User not found/);
  await press(host.page, "Done");

  await member.page.goto("/home/messages");
  await member.page.getByRole("link", { name: ann.displayName }).click();
  await press(member.page, "🎥 Join meeting");
  await expect(heading(member.page, "Meeting hasn't started")).toBeVisible();
  expect(engines).toEqual([]);

  await host.page.getByRole("link", { name: "Start now" }).click();
  await press(host.page, "🎥 Start meeting");
  for (const side of [host, member]) {
    await expect(side.page.getByText("2/100")).toBeVisible(POLLED);
    await expect.poll(side.picturesPlaying).toBe(2);
  }
  expect(engines).not.toEqual([]);

  const [{ number, password, at }] = await sql<[{ number: string; password: string; at: Date }]>`
    select meeting_number as number, meeting_password as password, scheduled_at as at
    from act_sessions where host_id = ${ann.id}`;
  expect(at).toEqual(new Date("2099-01-01T10:00+08:00"));
  await guest.page.goto("/home/activity/join");
  await guest.page
    .getByLabel("Meeting #")
    .fill(`${ann.zumiNumber} invites you. Meeting #: ${number}Password:`);
  await guest.page.getByLabel("Password").fill(password === "0000" ? "1111" : "0000");
  await press(guest.page, "Join");
  await expect(guest.page.getByText("Wrong password")).toBeVisible();
  await guest.page.getByLabel("Password").fill(password);
  await press(guest.page, "Join");
  await press(guest.page, /no signup/);
  await expect.poll(guest.picturesPlaying).toBe(2);
  await expect(host.page.getByRole("status").filter({ hasText: "3/100" })).toBeVisible();
  expect([await guest.openDevices(), await host.picturesPlaying()]).toEqual([0, 2]);
  await expect(guest.page.getByRole("link", { name: "Sign in to speak" })).toBeVisible();

  await host.page.route("**/activity-session-end", (route) => route.abort(), { times: 1 });
  await press(host.page, "End");
  await press(host.page, "End for everyone");
  await expect(host.page.getByText("The meeting could not be ended")).toBeVisible();
  await press(host.page, "End");
  await expect(heading(member.page, "Meeting ended")).toBeVisible();
  await expect(guest.page.getByRole("dialog", { name: "You just tried" })).toBeVisible(POLLED);
  await expect(host.page.getByText("Meeting ended")).toBeVisible();
  for (const side of [host, member, guest]) {
    expect([await side.openDevices(), await side.openConnections()]).toEqual([0, 0]);
  }
});

test("a third person finds a session for two full, and gets in after the second has left", async ({
  open,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const { id } = await liveMeeting(ann, { max_audience: 2 });
  await sql`select private.take_seat(${id}, ${ann.id}, null, '', gen_random_uuid(), false)`;
  const second = await open(`/activity/${id}`, { user: ben });
  await expect(button(second, "Leave")).toBeVisible();
  const third = await open(`/activity/${id}`, { user: cat });
  await expect(third.getByRole("main")).toContainText(/Meeting full.*Reached capacity of 2/);

  await Promise.all([second.waitForResponse(/leave_activity_seat/), press(second, "Leave")]);
  await button(third, "Back").last().click();
  await third.getByRole("link", { name: "Join meeting" }).click();
  await expect(button(third, "Leave")).toBeVisible();
});

test("in a full room a second device takes the first one's place, a reload keeps it, and a guest makes way", async ({
  open,
}) => {
  test.slow();
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const { id } = await liveMeeting(ann, { max_audience: 2 });
  const path = `/activity/${id}`;
  const host = await open(path, { user: ann });
  const guest = await open(path);
  await guest.getByLabel("Nickname").fill("Gus");
  await press(guest, /no signup/);
  await expect(host.getByText("Gus · Guest")).toBeVisible();

  const laptop = await open(path, { user: ben, screen: "desktop" });
  await expect(host.getByText(ben.displayName)).toBeVisible();
  await expect(laptop.getByText(ann.displayName)).toBeVisible();
  await laptop.reload();
  await expect(button(laptop, "Leave")).toBeVisible();

  const phone = await open(path, { user: ben });
  await expect(heading(phone, "You are in this meeting on another device")).toBeVisible();
  await expect(button(laptop, "Leave")).toBeVisible();
  await press(phone, "Join here");
  await expect(button(phone, "Leave")).toBeVisible();
  await expect(heading(laptop, "You are in this meeting on another device")).toBeVisible();

  await button(laptop, "Back").last().click();
  await expect(laptop).toHaveURL(/details$/);
  await expect(host.getByText(ben.displayName)).toHaveCount(1);
  await expect(guest.getByText("Meeting full")).toBeVisible({ timeout: 45_000 });
  expect(
    await sql`select from private.act_seats where session_id = ${id} and held_until > now()`,
  ).toHaveLength(2);
});

test("whoever is put out neither sees the others any more nor is seen, and the others stay together", async ({
  newPage,
}) => {
  test.slow();
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const { id } = await liveMeeting(ann);
  const sides = await Promise.all([ann, ben, cat].map((user) => newPage({ user }).then(withProbes)));
  const [host, member, unwanted] = sides as [(typeof sides)[0], (typeof sides)[0], (typeof sides)[0]];
  // This client holds on to the media room, whatever becomes of its seat.
  await unwanted.page.route("**/rpc/renew_activity_seat", (route) => route.fulfill({ status: 204 }));
  for (const { page } of sides) {
    await page.goto(`/activity/${id}`);
    await press(page, "Unmute");
  }
  for (const { page } of sides) await expect(page.getByText("3/100")).toBeVisible();

  await press(host.page, cat.displayName);
  await press(host.page.getByRole("dialog", { name: cat.displayName }), "Block");
  for (const side of [host, member]) {
    await expect(side.page.getByText("2/100")).toBeVisible();
    await expect.poll(side.hearsPeer).toBe(true);
  }
  await expect.poll(unwanted.hearsPeer).toBe(false);
});

test("whoever leaves or ends a meeting is off the air at once, though the next page and the reply are slow", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const { id } = await liveMeeting(ann);
  const [host, member] = await Promise.all([
    newPage({ user: ann }).then(withProbes),
    newPage({ user: ben }).then(withProbes),
  ]);
  /** Nothing more arrives until the returned function is called. */
  async function stall({ page }: typeof host) {
    const held = Promise.withResolvers<void>();
    await page.route(/\/assets\/|activity-session-end/, async (route) => {
      await held.promise;
      await route.continue();
    });
    return held.resolve;
  }
  const offAir = (side: typeof host) =>
    expect.poll(side.openDevices, { timeout: 2000, intervals: [100] }).toBe(0);

  async function goOnAir({ page }: typeof host) {
    await page.goto(`/activity/${id}`);
    await press(page, "Unmute");
    await press(page, "Start video");
  }

  async function leaveBy(leave: () => Promise<unknown>) {
    await expect.poll(member.openDevices).toBe(2);
    const goOn = await stall(member);
    await leave();
    await offAir(member);
    return goOn;
  }

  await goOnAir(member);
  const goToDetails = await leaveBy(() => press(member.page, "Leave"));
  await expect(heading(member.page, "You have left the meeting")).toBeVisible();
  goToDetails();
  await member.page.getByRole("link", { name: "Join meeting" }).click();
  await leaveBy(() => member.page.goBack());

  await goOnAir(host);
  await expect.poll(host.openDevices).toBe(2);
  await expect(host.page.getByText("1/100")).toBeVisible();
  const goOn = await stall(host);
  await press(host.page, "End");
  await offAir(host);
  goOn();
  // Nobody else is there, and the meeting is planned for later.
  await press(host.page, "Keep it planned");
  await host.page.getByRole("link", { name: "Start now" }).click();
  await press(host.page, "🎥 Start meeting");
  await press(host.page, "End");
  await press(host.page, "End for good");
  await expect(host.page.getByText("Meeting ended")).toBeVisible();
});

test("the host's words reach a member translated unless muted, and alike questions reach the host as one", async ({
  open,
}) => {
  test.slow();
  const [wei, ann, ben] = await Promise.all([
    createUser({ language: "zh" }),
    createUser({ language: "en" }),
    createUser(),
  ]);
  const voiceId = `voice-${wei.id}`;
  await sql`update users set voice_id = ${voiceId} where user_id = ${wei.id}`;
  const { id } = await liveMeeting(wei, { translation_enabled: true });
  const [host, member] = await Promise.all([
    open(`/activity/${id}`, { user: wei, locale: "zh-CN" }),
    open(`/activity/${id}`, { user: ann }),
  ]);
  await expect(member.getByText("2/100")).toBeVisible();
  await press(host, "取消静音");
  await expect(button(host, "翻译")).toContainText("·●");

  const phrase = `请看第 ${wei.zumiNumber} 页`;
  await feedSpeech(wei, phrase);
  await expect.poll(() => spokenWith(wei.zumiNumber)).toMatchObject([{ voiceId, language: "en-US" }]);
  const [spoken] = await spokenWith(wei.zumiNumber);
  expect(spoken?.text).not.toBe(phrase);
  await expect(member.getByRole("log")).toHaveText(`${wei.displayName}${spoken?.text}${phrase}`);
  await expect(host.getByRole("log")).toBeEmpty();

  // The last words before the mute are still meant for the others.
  await feedSpeech(wei, `再看第 ${wei.zumiNumber} 页…`);
  await press(host, "静音");
  await expect.poll(() => spokenWith(wei.zumiNumber)).toHaveLength(2);
  await expect(button(host, "翻译")).toContainText("·on");
  await feedSpeech(wei, "悄悄话");

  await press(member, "Q&A");
  const asker = await ben.client.functions.invoke("activity-session-join", { body: { session_id: id } });
  expect(asker.error).toBeNull();
  await ben.client.functions.invoke("qa-submit", { body: { session_id: id, question: "When do we ship?" } });
  await member.getByPlaceholder("Ask the host...").fill("when do we ship");
  await member.keyboard.press("Enter");
  await expect(member.getByText("Submitted, 2 people asked too")).toBeVisible();

  await press(host, "Q&A");
  await expect(host.getByText("× 2")).toBeVisible();
  await press(host, "公开（通知所有人）");
  await expect(host.getByRole("dialog").getByText("已公开")).toBeVisible();
  await expect(member.getByText("The host shared a question")).toBeVisible();
  expect(await sql`select from act_subtitles where session_id = ${id}`).toHaveLength(2);
});

test("a question that comes under the host's finger is not shared by that press", async ({ open }) => {
  const [host, ann, ben] = await Promise.all([createUser(), createUser(), createUser()]);
  const { id: session_id } = await liveMeeting(host);
  for (const { client } of [ann, ben])
    await client.functions.invoke("activity-session-join", { body: { session_id } });
  const submit = ({ client }: typeof ann, question: string) =>
    client.functions.invoke("qa-submit", { body: { session_id, question } });
  await submit(ann, "When do we ship?");
  await submit(ann, "Who is to blame?");

  const page = await open(`/activity/${session_id}`, { user: host });
  await press(page, "Q&A");
  const share = button(page, "Promote (notify all)");
  await expect(share).toHaveCount(2);
  const pressesAtOnce = share.first().evaluate(
    (first) =>
      new Promise<void>((resolve) => {
        const { x, bottom } = first.getBoundingClientRect();
        new MutationObserver((_changes, observer) => {
          if (!/blame.*ship/.test(document.body.textContent)) return;
          observer.disconnect();
          const pressed = document.elementFromPoint(x + 9, bottom - 2);
          if (pressed instanceof HTMLElement) pressed.click();
          resolve();
        }).observe(document.body, { childList: true, subtree: true });
      }),
  );
  await submit(ben, "Who is to blame?");
  await pressesAtOnce;
  await share.last().click();
  await expect(page.getByRole("dialog").getByText("Promoted")).toBeVisible();
  expect(
    await sql`select representative_question from act_qa_clusters where session_id = ${session_id} and is_public`,
  ).toEqual([{ representative_question: "When do we ship?" }]);
});

test("large text leaves all buttons of a meeting in sight", async ({ open }) => {
  const host = await createUser();
  const page = await open(`/home/activity/${(await liveMeeting(host)).id}`, { user: host });
  await enlargeText(page);
  for (const name of ["Q&A", "Unmute", "Start video", "End"])
    await expect(button(page, name)).toBeInViewport({ ratio: 0.95 });
});
