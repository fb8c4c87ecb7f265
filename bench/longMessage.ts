/*
 * Measures how long the page freezes when a message of the greatest length arrives in an open
 * chat. For each kind of difficult text a new sender writes two short messages, the reader's page
 * opens the chat and settles, and `longestStall` then watches while the long message is added and
 * drawn. The worst kind becomes the one figure.
 */
import type { Page } from "@playwright/test";
import { history, message } from "../e2e/fixtures/chat.ts";
import { addMessage, createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { LONGEST } from "../supabase/functions/_shared/catalogues/textLimits.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";

const LONGEST_MESSAGE = LONGEST.chat_messages.content;

/** Each is repeated to the greatest length. */
const HARD_TO_DRAW = {
  "one word": "a",
  "open emphasis": " **a *a",
  "many spans": "*a* `b` ",
  rules: "---\n",
  "line breaks": "a\n",
  "stacked accents": "\u0301\u0316",
  "joined emoji": "👩‍",
  emoji: "😀🇨🇳",
  "both directions": "aم1\u202eب\u2067",
  "many scripts": "中กक한𒐫﷽",
};

/** The longest time for which the page does not answer while `draw` runs. */
async function longestStall(page: Page, draw: () => Promise<void>) {
  // A timer in the page notes the gap between its own ticks; while the page is busy no tick runs,
  // so the next one sees the whole pause. The handle refers to the live object, which lets the
  // last line read the value reached by then.
  const watch = await page.evaluateHandle(() => {
    const stall = { longest: 0, last: performance.now() };
    setInterval(() => {
      stall.longest = Math.max(stall.longest, performance.now() - stall.last);
      stall.last = performance.now();
    });
    return stall;
  });
  await draw();
  // Leaves time for a late tick, without which a pause still going on would go unrecorded.
  await page.waitForTimeout(200);
  return watch.evaluate(({ longest }) => longest);
}

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const reader = await createUser();
  const page = await browser.newPage({ user: reader });
  const stalls = [];
  for (const [kind, piece] of Object.entries(HARD_TO_DRAW)) {
    // A sender per kind gives each kind a chat of its own, with no earlier long message in it.
    const sender = await createUser();
    const chatId = await createDirectChat(sender, reader);
    // Loads the piece's fonts, which any short message would pay for too.
    await addMessage(chatId, sender, piece);
    await addMessage(chatId, sender, "Ready");
    await page.goto(`/chat/${chatId}`);
    await message(page, "Ready").waitFor();
    // Lets the work of opening the chat end, or it would count as part of the stall.
    await page.waitForTimeout(500);

    const ms = await longestStall(page, async () => {
      // Spreading cuts by code point, so no surrogate pair is split. The "emoji" piece has three
      // code points; a limit of 4 would keep it whole plus one more face.
      await addMessage(chatId, sender, [...piece.repeat(LONGEST_MESSAGE)].slice(0, LONGEST_MESSAGE).join(""));
      // Counted from zero, this is the third `time`, after those of the two short messages.
      await history(page).locator("time").nth(2).waitFor({ state: "attached" });
    });
    stalls.push({ kind, ms });
  }
  const worst = stalls.reduce((one, other) => (other.ms > one.ms ? other : one));
  const name = "Drawing a message of the greatest length";
  return [{ name, value: worst.ms, atMost: 100, unit: "ms", note: `the slowest kind: ${worst.kind}` }];
}
