/*
 * Checks that floating things, namely the call button, toasts and the offline banner, leave the
 * controls beneath them free. coveredControls probes the live page and returns the names of
 * covered controls, so an empty list is a pass and a failure says which control is hidden.
 * controlPlaces records positions, to be compared before and after a toast. Polls are used where
 * the layout may still settle; where a toast is on show, a single look is taken, since a poll
 * could pass once it has left.
 */
import { expect, type Page } from "@playwright/test";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

/** The names of the controls on the screen over which the call button or a toast lies. */
const coveredControls = (page: Page) =>
  page.evaluate(() => {
    // Looks upwards from the element, so an icon or text inside the button or toast counts as the
    // cover too.
    const isCover = (element: Element) =>
      element.closest("[aria-label='AI Call'].fixed, [data-sonner-toast]");
    return [...document.querySelectorAll("button, a, input, textarea")]
      .filter((control) => {
        const { left, right, top, bottom } = control.getBoundingClientRect();
        // Nine points are tried, and one hit is enough. The outer ones lie a pixel inside the
        // edges: a control from 10 to 110 is probed at 11, 60 and 109.
        return [left + 1, (left + right) / 2, right - 1].some((x) =>
          [top + 1, (top + bottom) / 2, bottom - 1].some((y) => {
            // What a scroller cuts off is not among them.
            const layers = document.elementsFromPoint(x, y);
            // The layers run from top to bottom. The control must be among them, must not belong
            // to a cover itself, and must have a cover as the topmost layer.
            return layers.includes(control) && !isCover(control) && isCover(layers[0] ?? control);
          }),
        );
      })
      .map((control) => control.getAttribute("aria-label") ?? control.textContent);
  });

/** Where the controls stand. */
const controlPlaces = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll("main button, main a, main input, main textarea, nav a")].map((control) => {
      const { x, y } = control.getBoundingClientRect();
      // Whole pixels, so that a tiny difference in layout does not count as a move.
      return [control.getAttribute("aria-label") ?? control.textContent, Math.round(x), Math.round(y)];
    }),
  );

test("on a phone neither the call button nor a toast covers a control", async ({ open }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser({ displayName: "Ben" })]);
  const page = await open("/home/wallet", { user: ann });
  for (const path of ["/home/wallet", "/home/messages", "/home/create", "/home/profile"]) {
    await page.goto(path);
    await expect(button(page, "AI Call").last()).toBeVisible();
    await expect.poll(() => coveredControls(page)).toEqual([]);
  }

  await page.goto(`/home/messages/chat/${await createDirectChat(ann, ben)}`);
  // Only sending fails; reading messages goes on to the backend.
  await page.route("**/rest/v1/chat_messages?select=*", (route) =>
    route.request().method() === "POST" ? route.abort() : route.fallback(),
  );
  await send(page, "Hello");
  await expect(page.getByText("Message not sent")).toBeVisible();
  await expect.poll(() => coveredControls(page)).toEqual([]);

  // Once the user has left the chat, the toast says to whom, and leads back.
  const failure = Promise.withResolvers<void>();
  // The route added last is asked first, so this one takes over sending. Other requests fall back
  // to the earlier route and from there to the network.
  await page.route("**/rest/v1/chat_messages?select=*", async (route) => {
    if (route.request().method() !== "POST") return route.fallback();
    await failure.promise;
    await route.abort();
  });
  await send(page, "Are you there?");
  await button(page, "Back").click();
  const chats = page.getByRole("list", { name: "Conversations" });
  // The message may fail only once the list is up; if it failed sooner, the chat would still be
  // open to show it.
  await chats.waitFor();
  failure.resolve();
  await expect(page.getByText("Not sent to Ben")).toBeVisible();
  await expect(chats).toContainText("Message not sent");
  await expect.poll(() => coveredControls(page)).toEqual([]);
  await button(page, "Open chat").click();
  // Both messages are still there to be sent again: "Hello" and "Are you there?".
  await expect(button(page, "Try again")).toHaveCount(2);
});

test("a toast that came before the code that places it gives way once that is there", async ({ newPage }) => {
  const page = await newPage({ user: await createUser() });
  const code = Promise.withResolvers<void>();
  // Holds back the code that places toasts until the toast is on show, to force the late arrival.
  await page.route(/placeToasts/, async (route) => {
    await code.promise;
    await route.fallback();
  });
  await page.goto("/share-in");
  // The pointer stays where the toast appears, which keeps that from leaving.
  await page.getByRole("button", { name: "Share", exact: true }).click();
  await expect(page.getByText("Nothing to share")).toBeVisible();
  code.resolve();
  await expect.poll(() => coveredControls(page)).toEqual([]);
});

for (const screen of ["phone", "desktop"] as const) {
  test(`a toast covers no control of the ${screen}'s pages and panels, and moves none`, async ({ open }) => {
    const page = await open("/home/profile", { user: await createUser(), screen });
    await expect(page.getByText("Add biometric in 30s")).toBeVisible();
    // What loads late could shift the controls, so the places are taken once the network is quiet.
    await page.waitForLoadState("networkidle");
    const resting = await controlPlaces(page);
    await button(page, "Copy number").click();
    await expect(page.getByText("Copied ✓")).toBeVisible();
    expect(await coveredControls(page)).toEqual([]);
    expect(await controlPlaces(page)).toEqual(resting);

    // It gives way to a panel that opens below it.
    await button(page, "Account & Verification").click();
    const panel = page.getByRole("dialog");
    const lowerEdgeOfToast = () =>
      page.locator("[data-sonner-toast]").evaluate((toast) => toast.getBoundingClientRect().bottom);
    // The toast's lower edge must end above the panel's top. Without a box the limit is 0, which a
    // toast on the screen cannot pass.
    await expect.poll(lowerEdgeOfToast).toBeLessThan((await panel.boundingBox())?.y ?? 0);

    // Over an empty page it takes no room, which would move what stands in the middle.
    await page.goto("/home/messages/chat/00000000-0000-4000-8000-000000000000");
    const toast = page.getByText("Conversation not found");
    const notice = page.getByText(/^No conversations yet/);
    await expect(toast).toBeVisible();
    // Measured while the toast is up and again once it has gone; a toast that took room would make
    // the two differ.
    const place = await notice.boundingBox();
    await expect(toast).toBeHidden();
    expect(await notice.boundingBox()).toEqual(place);
  });

  test(`the offline banner covers no control of the ${screen}'s header`, async ({ open }) => {
    const page = await open("/home/wallet", { user: await createUser(), screen });
    const callButton = button(page, "AI Call").last();
    await callButton.waitFor();
    await page.context().setOffline(true);
    const banner = await page.getByText("Offline — waiting to reconnect…").boundingBox();
    // The button must start no higher than the banner is tall: under a banner of 32 pixels, at 32
    // or lower. A missing box gives NaN, which no number satisfies.
    await expect
      .poll(async () => (await callButton.boundingBox())?.y)
      .toBeGreaterThanOrEqual(banner?.height ?? Number.NaN);
  });
}
