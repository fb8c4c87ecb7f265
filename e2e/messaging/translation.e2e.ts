import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button } from "../fixtures/button.ts";
import { message, send } from "../fixtures/chat.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { turnAway } from "../fixtures/sleep.ts";
import { slowDown } from "../fixtures/slowLine.ts";
import { test } from "../fixtures/test.ts";

/** What the device keeps of translations, for whichever account. */
const keptTranslations = (page: Page) =>
  page.evaluate(() => {
    const kept = Object.entries(localStorage).filter(([name]) => name.startsWith("zumi_cache:translations:"));
    return kept.map(([, value]) => value).join();
  });

test("a chat is translated once: it opens in the reader's language, and what goes takes its translation along", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const id = await createDirectChat(ann, ben);
  await sql`
    insert into chat_messages (conversation_id, sender_id, content)
    select ${id}, ${ben.id}, '第' || n || '天' from generate_series(1, 49) as n`;
  const changed = await addMessage(id, ben, "明天见");

  const page = await newPage({ user: ann });
  let asked = 0;
  page.on("request", (request) => {
    if (request.url().endsWith("/translate")) asked++;
  });
  // Any text that is drawn in the foreign language leaves a mark. Unseen ones stay so for as long as the test takes.
  await page.addInitScript(() => {
    new MutationObserver(() => {
      for (const text of document.querySelectorAll<HTMLElement>("[role=log] [dir=auto]")) {
        text.style.animationDelay = "3600s";
        if (!/^第/.test(text.textContent ?? "")) continue;
        performance.mark(getComputedStyle(text).color === "rgba(0, 0, 0, 0)" ? "unseen" : "seen");
      }
    }).observe(document, { childList: true, characterData: true, subtree: true });
  });
  const foreign = () =>
    page.evaluate(() => ["seen", "unseen"].filter((mark) => performance.getEntriesByName(mark).length > 0));

  await page.goto("/home/messages");
  await page.getByRole("link", { name: ben.displayName }).click();
  await expect(message(page, /^\[en\] /)).toHaveCount(50);
  expect(await foreign()).toEqual(["unseen"]);

  asked = 0;
  await page.evaluate(() => performance.clearMarks());
  await button(page, "Back").click();
  await page.getByRole("link", { name: ben.displayName }).click();
  await expect(message(page, /^\[en\] /)).toHaveCount(50);
  expect(await foreign()).toEqual([]);
  await slowDown(page);
  await page.reload();
  await expect(message(page, /^\[en\] /)).toHaveCount(50);
  expect(await foreign()).toEqual([]);
  expect(asked).toBe(0);

  const benPage = await newPage({ user: ben });
  await benPage.goto(`/chat/${id}`);
  await turnAway(page, true);
  const question = "https://menu.test/1，晚上吃什么";
  await send(benPage, question);
  await expect(message(page, question)).toBeAttached();
  expect(asked).toBe(0);
  await turnAway(page, false);
  await expect(message(page, `[en] ${question}`)).toBeVisible();
  expect(asked).toBe(1);

  await sql`update chat_messages set content = '后天见' where id = ${changed}`;
  await expect(message(page, "[en] 后天见")).toBeVisible();
  expect(asked).toBe(2);
  expect(await keptTranslations(page)).not.toContain("明天见");

  await button(page, "More").first().click();
  await page.getByRole("menuitem", { name: "Clear messages" }).click();
  await answer(page, "Clear");
  await expect(page.getByText("Messages cleared")).toBeVisible();
  expect(await keptTranslations(page)).not.toContain("第");
});

test("what cannot be translated shows as it was written, and is not asked for again with each new message", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const id = await createDirectChat(ann, ben);
  const page = await newPage({ user: ann });
  let asked = 0;
  await page.route("**/translate", (route) => {
    asked++;
    return route.fulfill({ status: 429, json: { error: { code: "BUDGET_EXHAUSTED" } } });
  });
  await page.goto(`/chat/${id}`);
  const days = ["周一", "周二", "周三", "周四", "周五"];
  for (const day of days) {
    await addMessage(id, ben, day);
    await expect(message(page, day)).toBeVisible();
  }
  // Once more when the chat's channel has come up.
  expect(asked).toBeLessThan(2 * days.length);
});

test("a burn message in a foreign script waits for its translation, and leaves time to read it", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const id = await createDirectChat(ann, ben);
  const page = await open(`/chat/${id}`, { user: ann });
  const translate = await holdBack(page, "**/translate");
  await addMessage(id, ben, "钥匙在花盆下", { burn: true });
  const sealed = button(page, "Tap to view · burns after read");
  await sealed.waitFor();
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 20_000);
  await sealed.click();
  await expect(message(page, "钥匙在花盆下")).toBeAttached();
  await page.clock.fastForward(6000);
  await translate();
  await page.clock.runFor(200);
  const translated = message(page, "[en] 钥匙在花盆下");
  await expect(translated).toBeVisible();
  await page.clock.fastForward(4000);
  await expect(translated).toBeVisible();
  await page.clock.fastForward(1000);
  await expect(translated).toBeHidden();
});

test("whoever reads Spanish gets texts in Spanish, and not in English", async ({ open }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const id = await createDirectChat(ann, ben);
  await addMessage(id, ben, "明天见");
  const page = await open(`/chat/${id}`, { user: ann, locale: "es-ES" });
  await expect(message(page, "[es] 明天见")).toBeVisible();
});
