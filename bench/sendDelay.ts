/*
 * Measures how much time the app adds to the delivery of a chat message. One task sends from one
 * browser page to another, the other does comparable backend work with two bare clients, and the
 * figure is the difference between their times. `compare` gets both tasks, and both draw their
 * texts from one counter.
 */
import assert from "node:assert/strict";
import { randomUUID } from "node:crypto";
import type { Page } from "@playwright/test";
import { history, send } from "../e2e/fixtures/chat.ts";
import { createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { openBareChat } from "./tools/bareChat.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 30;

type BareChat = Awaited<ReturnType<typeof openBareChat>>;

/**
 * Keeps each text different, so an earlier message cannot be taken for the awaited one. The
 * closing full stop matters too: "gate 1." is not found within "gate 11."
 */
let sent = 0;
const nextText = () => `See you at gate ${++sent}.`;

/** From the click to the frame that draws the text. The pages read the clock themselves: it is one machine's. */
async function sendOnScreen(from: Page, to: Page) {
  const text = nextText();
  // The promise is wrapped in an object because `evaluateHandle` would otherwise wait for it, and
  // the click comes later.
  const pressed = await from.evaluateHandle(() => ({
    at: new Promise<number>((resolve) => {
      // The capture phase on the window comes before the handlers of the button itself, so their
      // work is part of the time.
      addEventListener("click", () => resolve(Date.now()), { capture: true, once: true });
    }),
  }));
  const drawn = await history(to).evaluateHandle(
    (list, wanted) => ({
      at: new Promise<number>((resolve) => {
        new MutationObserver((_, observer) => {
          if (!list.textContent.includes(wanted)) return;
          observer.disconnect();
          requestAnimationFrame(() => resolve(Date.now()));
        }).observe(list, { childList: true, subtree: true });
      }),
    }),
    text,
  );
  // Both listeners are in place by now. Sent any earlier, the click or the drawing could be
  // missed.
  await send(from, text);
  return (await drawn.evaluate(({ at }) => at)) - (await pressed.evaluate(({ at }) => at));
}

/** The same check, insert, news and read between two clients without an app around them. */
async function sendBetweenBareClients({ users, chatId, sides }: BareChat) {
  const text = nextText();
  const body = { text, conversation_id: chatId, entry_point: "direct_chat", language: "en" };
  const { data: decision } = await users[0].client.functions.invoke("compliance-check", { body });
  assert.equal(decision?.data.allow, true);
  const id = randomUUID();
  // The peer starts to listen without waiting for the insert to return, as the news may come
  // first.
  await Promise.all([sides[0].send(text, id), sides[1].receive(id)]);
}

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  await using bareChat = await openBareChat();
  const [sender, peer] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(sender, peer);
  const [from, to] = await Promise.all([browser.newPage({ user: sender }), browser.newPage({ user: peer })]);
  await Promise.all([from, to].map((page) => page.goto(`/chat/${chatId}`)));

  const [app, bare] = await compare(
    () => sendOnScreen(from, to),
    timed(() => sendBetweenBareClients(bareChat)),
    ROUNDS,
  );
  // With 180 ms in the app and 150 ms between bare clients, the value is 30 and meets the target.
  return [
    {
      name: "From pressing send to the text on the peer's screen, beyond what a bare client needs",
      value: app - bare,
      atMost: 35,
      unit: "ms",
      note: `${app.toFixed(0)} ms against ${bare.toFixed(0)} ms`,
    },
  ];
}
