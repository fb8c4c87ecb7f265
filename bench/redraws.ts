/*
 * Counts which message rows a long chat draws again while the user types and while a reply streams
 * in. `takeDraws` is read after each stage: first the arrival of the rows, then the typing, then
 * the answer. That order matters, since each reading is taken to cover its own stage.
 */
import assert from "node:assert/strict";
import { button } from "../e2e/fixtures/button.ts";
import { composer, message } from "../e2e/fixtures/chat.ts";
import { sql } from "../local-backend/testing/backend.ts";
import { createMyAIChat, storedMessages } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { watchRowDraws } from "./tools/rowDraws.ts";

const MESSAGES = 200;
const TYPED = "Why is the sky blue by day, and red in the evening?";

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await browser.newPage({ user });
  const takeDraws = await watchRowDraws(page);
  await page.goto(`/chat/${chatId}`);
  await page.getByText(`Zumi: ${user.zumiNumber}*`).waitFor();

  // Written while the chat is open, since opening one lists only its newest page.
  await sql`
    insert into chat_messages (conversation_id, sender_id, content_type, content)
    select ${chatId}, ${user.id}, case when n % 2 = 0 then 'ai' else 'text' end, 'Line ' || n
    from generate_series(1, ${MESSAGES}::integer) as n`;
  // The last index is 199, so this waits until all 200 lines are there.
  await message(page, /^Line \d+$/)
    .nth(MESSAGES - 1)
    .waitFor();
  // The set counts a row once even if it was drawn twice on arrival. Without this check, a watcher
  // that saw nothing would yield a perfect zero below. The reading also keeps these first draws
  // out of the typing stage.
  assert.equal(new Set(await takeDraws()).size, MESSAGES, "Every row's first draw must be seen");

  // Goes key by key; setting the text at once would hide redraws caused by single keys.
  await composer(page).pressSequentially(TYPED);
  const whileTyping = await takeDraws();

  await button(page, "Send").click();
  // The pattern covers the reply's beginning and end, so a half-streamed reply doesn't match.
  await message(page, /^I heard.*really answer\.$/).waitFor();
  const whileAnswering = await takeDraws();
  const stored = (await storedMessages(chatId)).map(({ id }) => id);
  // An id that is missing from the stored messages counts as zero draws, so a missing reply fails
  // the assertion below.
  const drawsOf = (id: string | undefined) => whileAnswering.filter((drawn) => drawn === id).length;
  // Relies on stored order: the 200 lines first, then the question, then the reply.
  const [question, reply] = stored.slice(MESSAGES);
  assert(drawsOf(reply) > 1, "The reply must be seen to grow");
  // Redraws are summed, not rows: one line drawn three times adds 3. For the question two draws
  // are allowed, so three add 1.
  const ofEarlierRows = stored.slice(0, MESSAGES).reduce((sum, id) => sum + drawsOf(id), 0);
  // It is drawn as soon as it is sent, and again once it has been stored.
  const ofQuestion = Math.max(drawsOf(question) - 2, 0);

  return [
    {
      name: `Rows drawn again while typing in a chat of ${MESSAGES} messages`,
      value: whileTyping.length,
      atMost: 0,
      note: `${TYPED.length} keys`,
    },
    {
      name: "Other rows drawn again while a reply streams there",
      value: ofEarlierRows + ofQuestion,
      atMost: 0,
      note: `the growing row was drawn ${drawsOf(reply)} times`,
    },
  ];
}
