import { expect, type Page } from "@playwright/test";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

/** The names of the controls on the screen over which the call button or a toast lies. */
const coveredControls = (page: Page) =>
  page.evaluate(() => {
    const floating = [...document.querySelectorAll("[aria-label='AI Call'].fixed, [data-sonner-toast]")];
    const overlaps = (a: DOMRect, b: DOMRect) =>
      a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
    return [...document.querySelectorAll("button, a, input, textarea")]
      .filter((control) => control.checkVisibility() && !floating.some((cover) => cover.contains(control)))
      .filter((control) => {
        const place = control.getBoundingClientRect();
        return floating.some((cover) => overlaps(place, cover.getBoundingClientRect()));
      })
      .map((control) => control.getAttribute("aria-label") ?? control.textContent);
  });

test("on a phone neither the call button nor a toast covers a control", async ({ open }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser({ displayName: "Ben" })]);
  const page = await open("/home/wallet", { user: ann });
  for (const path of ["/home/wallet", "/home/messages", "/home/create", "/home/profile"]) {
    await page.goto(path);
    await expect(button(page, "AI Call").last()).toBeVisible();
    await expect.poll(() => coveredControls(page)).toEqual([]);
  }

  await page.goto(`/home/messages/chat/${await createDirectChat(ann, ben)}`);
  await page.route("**/rest/v1/chat_messages?select=*", (route) =>
    route.request().method() === "POST" ? route.abort() : route.fallback(),
  );
  await send(page, "Hello");
  await expect(page.getByText("Message not sent")).toBeVisible();
  await expect.poll(() => coveredControls(page)).toEqual([]);

  // Once the user has left the chat, the toast says to whom, and leads back.
  const failure = Promise.withResolvers<void>();
  await page.route("**/rest/v1/chat_messages?select=*", async (route) => {
    if (route.request().method() !== "POST") return route.fallback();
    await failure.promise;
    await route.abort();
  });
  await send(page, "Are you there?");
  await button(page, "Back").click();
  const chats = page.getByRole("list", { name: "Conversations" });
  await chats.waitFor();
  failure.resolve();
  await expect(page.getByText("Not sent to Ben")).toBeVisible();
  await expect(chats).toContainText("Message not sent");
  await expect.poll(() => coveredControls(page)).toEqual([]);
  await button(page, "Open chat").click();
  await expect(button(page, "Try again")).toHaveCount(2);
});

for (const screen of ["phone", "desktop"] as const) {
  test(`the offline banner covers no control of the ${screen}'s header`, async ({ open }) => {
    const page = await open("/home/wallet", { user: await createUser(), screen });
    const callButton = button(page, "AI Call").last();
    await callButton.waitFor();
    await page.context().setOffline(true);
    const banner = await page.getByText("Offline — waiting to reconnect…").boundingBox();
    await expect
      .poll(async () => (await callButton.boundingBox())?.y)
      .toBeGreaterThanOrEqual(banner?.height ?? Number.NaN);
  });
}
