import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  issueGuestInvite,
  liveMeeting,
  scheduleMeeting,
} from "../../local-backend/testing/features/meetings.ts";
import { linkAccount } from "../../local-backend/testing/features/messengers.ts";
import { latestMessage } from "../../local-backend/testing/outbox.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { runAsPhoneApp } from "../fixtures/phoneApp.ts";
import { slowDown } from "../fixtures/slowLine.ts";
import { test } from "../fixtures/test.ts";

test("the hub ends a forgotten meeting, and a file imported into another is there after a reload", async ({
  open,
}) => {
  const host = await createUser();
  const forgotten = await scheduleMeeting(host, { title: "Forgotten", scheduled_at: new Date(0) });
  await scheduleMeeting(host);
  const page = await open("/home/meeting", { user: host });
  await expect(page.getByRole("link", { name: "Scheduled" })).toHaveCount(1);
  await expect
    .poll(async () => (await sql`select status from act_sessions where id = ${forgotten.id}`)[0])
    .toEqual({ status: "ended" });

  await page.getByRole("link", { name: "Weekly sync" }).click();
  const knowledgeTab = page.getByRole("radio", { name: "Knowledge" });
  await knowledgeTab.click();
  const upload = (name: string, text: string) =>
    page
      .locator("input[type=file]")
      .setInputFiles({ name, mimeType: "text/plain", buffer: Buffer.from(text) });
  await upload("plan.pdf", "Not a text");
  await expect(page.getByText("Only .txt / .md")).toBeVisible();
  await upload("Plan.MD", `# First\n${"word ".repeat(150)}\n\n# Second\n${"word ".repeat(150)}`);
  await expect(page.getByText("Imported 2 chunks")).toBeVisible();

  await page.reload();
  await knowledgeTab.click();
  await expect(page.getByRole("main")).toContainText(/Plan\.MD · 2.*# First.*# Second/s);
});

for (const [path, session_type] of [
  ["/home/meeting", "meeting"],
  ["/home/classroom", "education"],
  ["/home/livestream", "livestream"],
] as const) {
  test(`a host who looks at ${path} ends nothing that others are in`, async ({ newPage }) => {
    const [host, member] = await Promise.all([createUser(), createUser()]);
    const { id } = await liveMeeting(host, {
      title: "Overtime",
      session_type,
      scheduled_at: new Date(Date.now() - 5 * 3_600_000),
    });
    const [hostPage, memberPage] = await Promise.all([newPage({ user: host }), newPage({ user: member })]);
    if (session_type === "education") await Promise.all([hostPage, memberPage].map((page) => slowDown(page)));
    await memberPage.goto(`/activity/${id}`);
    await button(memberPage, "Leave").waitFor();

    const looked = hostPage.waitForResponse(/end_forgotten_sessions/);
    await hostPage.goto(path);
    await looked;
    await hostPage.getByRole("link", { name: "Overtime" }).click();
    await hostPage.getByRole("link", { name: "Enter meeting" }).click();
    await expect(hostPage.getByText(member.displayName)).toBeVisible();
    await expect(memberPage.getByText(host.displayName)).toBeVisible();
  });
}

test("a planned meeting is called off, and whoever has only its link reads so", async ({ open }) => {
  const ann = await createUser();
  const { id } = await scheduleMeeting(ann);
  const guest = await open(`/activity/${id}`);
  await press(guest, /no signup/);
  const host = await open(`/home/activity/${id}/details`, { user: ann });
  await press(host, "Call off");
  await answer(host, "Call off");

  const latecomer = await open(`/activity/${id}`);
  for (const page of [guest, latecomer])
    await expect(page.getByText("The host has called it off")).toBeVisible();
});

test("a visitor of a details link is sent to sign in, and the way back is kept", async ({ open }) => {
  const { id } = await scheduleMeeting(await createUser());
  const page = await open(`/activity/${id}/details`);
  await expect(page).toHaveURL(`/login?redirect=${encodeURIComponent(`/home/activity/${id}/details`)}`);
});

test("an invited guest proves an address, tries the demonstration room, and keeps a waiting invite code", async ({
  open,
}) => {
  const host = await createUser();
  const email = newAddress();
  const page = await open(`/g/${await issueGuestInvite(host)}`, {
    stored: { zumi_ref_code: host.zumiNumber },
  });
  await page.getByLabel("您的名字").fill("小林");
  await page.getByLabel("您的邮箱").fill(email.toUpperCase().replace("@", "＠"));
  await press(page, "发送验证码");
  const { code } = await latestMessage(email);

  const codeBox = page.getByRole("textbox", { name: "验证码" });
  await codeBox.fill(code === "000000" ? "111111" : "000000");
  await press(page, "验证并加入");
  await expect(page.getByText("验证码错误或已过期")).toBeVisible();
  await page.reload();
  await codeBox.fill(code);
  await press(page, "验证并加入");
  const join = page.getByRole("link", { name: "加入会议" });
  await join.waitFor();
  await page.reload();
  await join.click();

  await expect(page.getByRole("heading", { name: `${host.displayName} 的会议` })).toBeVisible();
  await expect(page.getByText("访客 · 小林")).toBeVisible();
  await press(page, "结束");
  await expect(page).toHaveURL(/\/welcome\?from=guest&meeting_id=./);
  // The room has such a link, too.
  await expect(page.getByRole("heading", { name: "感谢体验" })).toBeVisible();
  await page.getByRole("link", { name: "立即注册" }).click();
  await expect(page.getByRole("heading", { name: "感谢体验" })).toBeHidden();
  await expect(page).toHaveURL(/\/home\?ref=guest_meeting&from_meeting=./);
  expect(await page.evaluate(() => localStorage.getItem("zumi_ref_code"))).toBe(host.zumiNumber);
});

test("whoever chooses numbers and a contact on another messenger is led on to those not invited yet", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [{ id }, telegram] = await Promise.all([scheduleMeeting(ann), linkAccount(ann, "telegram")]);
  await telegram.receive("4711", "Hi");
  const page = await open(`/home/activity/${id}/details`, { user: ann });
  await press(page, /Invite Zumi/);
  await page.getByLabel("Zumi numbers").fill(ben.zumiNumber);
  await page.getByRole("radio", { name: "Other" }).click();
  await page.getByRole("checkbox").click();
  await press(page, "🌐 Send link (1)");
  await press(page, "Next: 1 not invited yet");
  await press(page, "📤 Send (1)");
  await press(page, "Done");
  expect(await sql`select invitee_id from act_invitations where session_id = ${id}`).toEqual([
    { invitee_id: ben.id },
  ]);
});

test("the link of another invitation replaces the number that waits on an open page", async ({ newPage }) => {
  const page = await newPage({ user: await createUser() });
  const phone = await runAsPhoneApp(page);
  await page.goto("/home/activity/join?n=123456789");
  const number = page.getByLabel("Meeting #");
  await expect(number).toHaveValue("123 456 789");

  await phone.emit("App.appUrlOpen", { url: "https://zumi.example/home/activity/join?n=987654321" });
  await expect(number).toHaveValue("987 654 321");
});
