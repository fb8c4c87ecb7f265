/*
 * Keeps a caller's and a callee's page open through repeated calls and compares what both hold at
 * rest before and after. `visit` takes the caller from the list into the chat, has the callee
 * answer, ends the call and goes back. Nothing in it reloads a page, so whatever one visit fails
 * to release is still there after the next. Two visits run before the baseline is taken, and
 * `growthOf` then compares the two readings side by side.
 */
import assert from "node:assert/strict";
import { button } from "../e2e/fixtures/button.ts";
import { attach, history } from "../e2e/fixtures/chat.ts";
import { addMessage, createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { watchHeldResources } from "./tools/heldResources.ts";

const VISITS = 50;
/**
 * Of visits 1 to 50, those divisible by 5 use video: ten video calls and forty voice calls.
 */
const VIDEO_EVERY = 5;

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  await addMessage(await createDirectChat(ann, ben), ben, "Call me");

  async function openList(user: TestUser) {
    const page = await browser.newPage({ user });
    // Comes before the navigation, so that what the page opens while loading can be counted too.
    const held = await watchHeldResources(page);
    await page.goto("/home/messages");
    return { page, held };
  }
  const [caller, callee] = await Promise.all([openList(ann), openList(ben)]);
  const sides = [caller, callee];

  /** From the list into the chat, through an answered call and back, without loading a page. */
  async function visit(withVideo: boolean) {
    await caller.page.getByRole("listitem").getByText(ben.displayName).click();
    await history(caller.page).getByText("Call me").waitFor();
    await attach(caller.page, withVideo ? "Video Call" : "Voice Call");
    if (withVideo) await button(caller.page, "Normal video call").click();
    await button(callee.page, "Accept").click();
    // Both sides must be connected before anything hangs up. The media check also gives the final
    // zero its meaning: a watcher that saw no media at all would report zero as well.
    for (const { page, held } of sides) {
      await page.getByRole("dialog").getByText("Connected").waitFor();
      assert((await held.media()) > 0, "A running call must be seen to hold media");
    }
    // The callee ends video calls and the caller ends voice calls, so hanging up and being hung up
    // on are both run on either side.
    await button((withVideo ? callee : caller).page, "End call").click();
    for (const { page } of sides) await page.getByRole("dialog").waitFor({ state: "hidden" });
    await button(caller.page, "Back").click();
  }

  // The first visits fetch and compile the code, which stays.
  await visit(true);
  await visit(false);
  // `sides` fixes the order of both readings, so index 0 is the caller and index 1 the callee in
  // `before` and `after`.
  const before = await Promise.all(sides.map(({ held }) => held.atRest()));
  assert(
    before.every(({ channels, timers }) => channels > 0 && timers > 0),
    "The list's own must be seen",
  );
  for (let count = 1; count <= VISITS; count++) await visit(count % VIDEO_EVERY === 0);
  const after = await Promise.all(sides.map(({ held }) => held.atRest()));

  function growthOf(kind: "channels" | "timers" | "megabytes") {
    // Growth is taken per side and the larger one reported, so that a drop on one side can't hide
    // a leak on the other: from 4 and 5 to 3 and 7 gives -1 and 2, hence 2.
    const growth = after.map((held, side) => held[kind] - (before[side]?.[kind] ?? 0));
    const totals = (counts: typeof after) =>
      counts.map((held) => Number(held[kind].toFixed(1))).join(" and ");
    return {
      value: Math.max(...growth),
      note: `caller and callee: from ${totals(before)} to ${totals(after)}`,
    };
  }
  // Media is judged by its absolute count, since none should remain once the calls are over; the
  // other three are judged by growth, because the open list keeps some of its own.
  return [
    {
      name: `Channels left by opening and leaving a chat and a call ${VISITS} times`,
      ...growthOf("channels"),
      atMost: 0,
    },
    { name: "Timers left", ...growthOf("timers"), atMost: 0 },
    {
      name: "Media tracks and peer connections left",
      value: Math.max(...after.map(({ media }) => media)),
      atMost: 0,
    },
    { name: "Growth of the heap after collection", ...growthOf("megabytes"), atMost: 5, unit: "MB" },
  ];
}
