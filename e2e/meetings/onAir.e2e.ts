import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { ring } from "../../local-backend/testing/features/calls.ts";
import { liveMeeting, scheduleMeeting } from "../../local-backend/testing/features/meetings.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { withProbes } from "../fixtures/media.ts";
import { sleepForAnHour } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";

const heading = (page: Page, name: string) => page.getByRole("heading", { name });

test("a link takes nobody on air, and what is switched off stays off after a call and a reload", async ({
  newPage,
}) => {
  test.slow();
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const { id } = await liveMeeting(ann);
  const [host, member] = await Promise.all([
    newPage({ user: ann }).then(withProbes),
    newPage({ user: ben }).then(withProbes),
  ]);
  await host.page.goto(`/activity/${id}`);
  await member.page.goto(`/home/activity/${id}/details`);
  await member.page.getByRole("link", { name: "Join meeting" }).click();
  await expect.poll(host.picturesPlaying).toBe(1);
  await expect.poll(host.hearsPeer).toBe(true);
  expect(await host.openDevices()).toBe(0);
  await press(host.page, "Unmute");
  await expect.poll(member.hearsPeer).toBe(true);
  expect(await member.picturesPlaying()).toBe(1);

  await press(member.page, "Mute");
  await expect.poll(host.hearsPeer).toBe(false);
  async function isBackMuted() {
    await expect.poll(host.picturesPlaying).toBe(1);
    await expect(button(member.page, "Unmute")).toBeVisible();
    expect([await member.openDevices(), await host.hearsPeer()]).toEqual([1, false]);
  }
  await ring(cat, ben);
  await press(member.page, "Accept");
  await expect.poll(host.picturesPlaying).toBe(0);
  await press(member.page, "End call");
  await isBackMuted();
  await member.page.reload();
  await isBackMuted();

  // A second tab starts with whatever the first one has stored.
  const [copy] = await Promise.all([
    member.page.waitForEvent("popup"),
    member.page.evaluate(() => void window.open(location.href)),
  ]);
  await expect(heading(copy, "You are in another conversation")).toBeVisible();
  await isBackMuted();
});

test("after a call, a meeting hears its member again only if they were in it and have hung up themselves", async ({
  newPage,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const { id, meeting_number, meeting_password } = await scheduleMeeting(ann);
  const { page, openDevices } = await newPage({ user: ben }).then(withProbes);
  async function isBackMuted() {
    // The call has no such button, while the note of the last time may still stand over it.
    await expect(button(page, "Unmute")).toBeVisible();
    await expect(page.getByText("You came in muted").last()).toBeVisible();
    expect(await openDevices()).toBe(0);
  }
  await page.goto(`/home/activity/join?n=${meeting_number}`);
  await page.getByLabel("Password").fill(meeting_password);
  await press(page, "Join");
  await expect(page.getByText("with your microphone and camera on")).toBeVisible();
  await ring(cat, ben);
  await press(page, "Accept");
  await button(page, "End call").waitFor();
  await sql`select private.start_session(${ann.id}, ${id})`;
  await press(page, "End call");
  await isBackMuted();

  await press(page, "Unmute");
  await press(page, "Start video");
  await expect.poll(openDevices).toBe(2);
  const { id: callId } = await ring(cat, ben);
  await press(page, "Accept");
  await button(page, "End call").waitFor();
  await sql`update active_calls set status = 'ended', ended_at = now() where id = ${callId}`;
  await isBackMuted();

  await press(page, "Unmute");
  await expect.poll(openDevices).toBe(1);
  await ring(cat, ben);
  await press(page, "Accept");
  await press(page, "End call");
  await expect(button(page, "Mute")).toBeVisible();
  await expect.poll(openDevices).toBe(1);

  const phone = await newPage({ user: ben });
  await phone.goto(`/activity/${id}`);
  await press(phone, "Join here");
  await expect(heading(page, "You are in this meeting on another device")).toBeVisible();
  await press(phone, "Leave");
  await phone.close();
  await ring(cat, ben);
  await press(page, "Accept");
  await press(page, "End call");
  await isBackMuted();
});

for (const [what, stalled] of [
  ["the meeting's page is still loading", "**/ActivitySessionPage-*"],
  ["the meeting is still opening", "**/activity-session-join"],
] as const) {
  test(`whoever takes a call while ${what} comes in muted after it`, async ({ newPage }) => {
    const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
    const { id } = await liveMeeting(ann);
    const { page, openDevices } = await newPage({ user: ben }).then(withProbes);
    await page.goto(`/home/activity/${id}/details`);
    const arrival = Promise.withResolvers<void>();
    await page.route(stalled, (route) => arrival.promise.then(() => route.continue()));
    const asked = page.waitForRequest(stalled);
    await page.getByRole("link", { name: "Join meeting" }).click();
    await asked;
    await ring(cat, ben);
    await press(page, "Accept");
    await button(page, "End call").waitFor();
    arrival.resolve();
    await press(page, "End call");
    await expect(page.getByText("You came in muted")).toBeVisible();
    expect(await openDevices()).toBe(0);
  });
}

test("whoever goes back before their meeting is found is not taken there", async ({ newPage }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const { meeting_number, meeting_password } = await liveMeeting(ann);
  const { page, openDevices } = await newPage({ user: ben }).then(withProbes);
  await page.goto(`/home/activity/join?n=${meeting_number}`);
  await page.getByLabel("Password").fill(meeting_password);
  const found = await holdBack(page, "**/activity-session-resolve-by-number");
  await press(page, "Join");
  await press(page, "Back");
  await expect(page).toHaveURL("/home");
  await found();
  await expect(page).toHaveURL("/home");
  expect(await openDevices()).toBe(0);
});

test("a host who goes on while their meeting is being ended is not called back", async ({ open }) => {
  const ann = await createUser();
  const { id } = await liveMeeting(ann, { scheduled_at: new Date(Date.now() - 60_000) });
  const page = await open(`/home/activity/${id}/details`, { user: ann });
  await page.getByRole("link", { name: "Enter meeting" }).click();
  await button(page, "Mute").waitFor();
  const ended = await holdBack(page, "**/activity-session-end");
  await press(page, "End");
  await page.goBack();
  await press(page, "Back");
  await expect(page).toHaveURL("/home/messages");
  await ended();
  await expect
    .poll(() => sql`select status from act_sessions where id = ${id}`)
    .toEqual([{ status: "ended" }]);
  await expect(page).toHaveURL("/home/messages");
});

test("a laptop that wakes up in a meeting, or after its start, sends nothing unasked", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const { id, meeting_number, meeting_password } = await scheduleMeeting(ann);
  const { page, openDevices } = await newPage({ user: ben }).then(withProbes);
  await page.goto(`/home/activity/join?n=${meeting_number}`);
  await page.getByLabel("Password").fill(meeting_password);
  await press(page, "Join");
  await expect(page.getByText("with your microphone and camera on")).toBeVisible();

  await sleepForAnHour(page);
  await expect(page.getByText("with your microphone and camera on")).toBeHidden();
  await sql`select private.start_session(${ann.id}, ${id})`;
  await expect(page.getByText("You came in muted")).toBeVisible();
  expect(await openDevices()).toBe(0);
  await press(page, "Unmute");
  await expect.poll(openDevices).toBe(1);

  await sleepForAnHour(page);
  await expect(button(page, "Unmute")).toBeVisible();
  await expect.poll(openDevices).toBe(0);
});

for (const [what, crowd, session_type] of [
  ["a crowded meeting", 17, "meeting"],
  ["a scheduled livestream", 0, "livestream"],
] as const) {
  test(`whoever joins ${what} listens until they press to speak, and goes on speaking after a reload`, async ({
    newPage,
  }) => {
    const [ann, ben] = await Promise.all([createUser(), createUser()]);
    const { id } = await liveMeeting(ann, { session_type });
    await sql`
      insert into private.act_seats (key, session_id, name, home, held_until)
      select gen_random_uuid(), ${id}, 'Guest ' || n, n, now() + interval '1 hour' from generate_series(1, ${crowd}::int) n`;
    const { page, openDevices } = await newPage({ user: ben }).then(withProbes);
    await page.goto(`/home/activity/${id}/details`);
    await page.getByRole("link", { name: "Join meeting" }).click();
    await expect(page.getByText("you came in muted")).toBeVisible();
    expect(await openDevices()).toBe(0);
    await press(page, "Unmute");
    await expect.poll(openDevices).toBe(1);
    await page.reload();
    await expect(button(page, "Mute")).toBeVisible();
    await expect.poll(openDevices).toBe(1);
  });
}
