import { expect } from "@playwright/test";
import { buyQuon } from "../../local-backend/testing/features/checkout.ts";
import { addDirectMembers, bindReferrer } from "../../local-backend/testing/features/circles.ts";
import { createUser, passIdentityCheck } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { composer, message, send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

test("an owner follows a member from the sign-up to the points and the ladder", async ({ open }) => {
  const [a, b, c] = await Promise.all([createUser(), createUser(), createUser()]);
  await addDirectMembers(a, 24, "none", "pending");
  await bindReferrer(b, a);
  await bindReferrer(c, b);
  const page = await open("/home/profile/circle", { user: a });
  const firstCircle = page.getByRole("region", { name: "B · 1st Circle · 25 · I earn 30%" });
  const rowOfB = button(firstCircle, new RegExp(`Zumi:${b.zumiNumber}`));

  await expect(rowOfB).toContainText("Pending KYC");
  await expect(button(page, new RegExp(c.displayName))).toContainText(
    `Zumi:2115******${c.zumiNumber.slice(-2)}via ${b.displayName}`,
  );
  await press(firstCircle, /load more/i);
  await expect(button(firstCircle, /Zumi:/)).toHaveCount(25);

  await passIdentityCheck(b);
  await page.reload();
  await expect(rowOfB).toContainText("Awaiting Purchase");
  await buyQuon(b);
  await page.reload();
  await expect(rowOfB).toContainText("✓ Activated");

  await page.goto("/home/profile/team");
  await press(page, "Active");
  await expect(page.getByText(/^\w{3}\*{4}\w{4}$/)).toHaveText([`${b.id.slice(0, 3)}****${b.id.slice(-4)}`]);

  await page.goto("/home/profile/points");
  await expect(page.getByText("B 1st-Circle Referral")).toBeVisible();
  await press(page, "C Circle");
  await expect(page).toHaveURL(/circle=c$/);
  await expect(page.getByText("No transactions yet")).toBeVisible();

  await page.goto("/home/vip");
  await expect(page.getByText("1/100")).toBeVisible();
});

test("the member card opens a chat, and its block holds until it is lifted", async ({ open }) => {
  const [a, b] = await Promise.all([createUser(), createUser()]);
  await bindReferrer(b, a);
  const page = await open("/home/profile/circle", { user: a });
  const openCard = () => press(page, new RegExp(b.displayName));
  const card = page.getByRole("dialog");

  await openCard();
  await press(card, "Chat");
  await expect(composer(page)).toBeVisible();
  const pageOfB = await open(page.url(), { user: b });

  await page.goto("/home/profile/circle");
  await openCard();
  await press(card, "Block");
  await expect(button(card, "Video Call")).toBeDisabled();
  await page.reload();
  await openCard();
  await expect(card).toContainText("You blocked this user");

  await send(pageOfB, "Hello?");
  await expect(pageOfB.getByText("This person is not accepting contact from you.")).toBeVisible();

  await press(card, "Unblock");
  await expect(button(card, "Chat")).toBeEnabled();
  await send(pageOfB, "Hello again");
  await press(card, "Chat");
  await expect(message(page, "Hello again")).toBeVisible();
});

test("a video call from the member card rings the member", async ({ open }) => {
  const [a, b] = await Promise.all([createUser(), createUser()]);
  await bindReferrer(b, a);
  const page = await open("/home/profile/circle", { user: a, permissions: ["microphone", "camera"] });
  await press(page, new RegExp(b.displayName));
  await press(page, "Video Call");

  await expect(button(page, "Video Call")).toBeHidden();
  const calls = async () => (await b.client.from("active_calls").select("call_mode, status")).data;
  await expect.poll(calls).toEqual([{ call_mode: "video", status: "ringing" }]);
});
