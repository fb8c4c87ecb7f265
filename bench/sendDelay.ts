import assert from "node:assert/strict";
import { EventEmitter, once } from "node:events";
import type { Page } from "@playwright/test";
import { history, send } from "../e2e/fixtures/chat.ts";
import { createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 30;

let sent = 0;
const nextText = () => `See you at gate ${++sent}.`;

async function twoInAChat() {
  const [sender, peer] = await Promise.all([createUser(), createUser()]);
  return { sender, peer, chatId: await createDirectChat(sender, peer) };
}

/** From the click to the frame that draws the text. The pages read the clock themselves: it is one machine's. */
async function sendOnScreen(from: Page, to: Page) {
  const text = nextText();
  const pressed = await from.evaluateHandle(() => ({
    at: new Promise<number>((resolve) => {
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
  await send(from, text);
  return (await drawn.evaluate(({ at }) => at)) - (await pressed.evaluate(({ at }) => at));
}

/** The same check, insert and event between two clients without an app around them. */
async function connectBareClients() {
  const { sender, peer, chatId } = await twoInAChat();
  const heard = new EventEmitter();
  const source = { schema: "public", table: "chat_messages", filter: `conversation_id=eq.${chatId}` };
  await peer.client.realtime.setAuth();
  peer.client
    .channel(`chat:${chatId}`)
    .on("postgres_changes", { ...source, event: "INSERT" }, () => heard.emit("row"))
    .subscribe((status) => heard.emit(status));
  await once(heard, "SUBSCRIBED");

  async function send() {
    const text = nextText();
    const body = { text, conversation_id: chatId, entry_point: "direct_chat", language: "en" };
    const { data: decision } = await sender.client.functions.invoke("compliance-check", { body });
    assert.equal(decision?.data.allow, true);
    const row = { conversation_id: chatId, sender_id: sender.id, content: text };
    await Promise.all([once(heard, "row"), sender.client.from("chat_messages").insert(row).throwOnError()]);
  }
  return { send, [Symbol.asyncDispose]: async () => void (await peer.client.removeAllChannels()) };
}

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  await using bareClients = await connectBareClients();
  const { sender, peer, chatId } = await twoInAChat();
  const [from, to] = await Promise.all([browser.newPage({ user: sender }), browser.newPage({ user: peer })]);
  await Promise.all([from, to].map((page) => page.goto(`/chat/${chatId}`)));

  const [app, bare] = await compare(() => sendOnScreen(from, to), timed(bareClients.send), ROUNDS);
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
