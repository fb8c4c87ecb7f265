import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createDirectChat, storedMessages } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { composer, history, send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

test("outside pictures stay unloaded, a long text is folded, and one that cannot be sent is kept", async ({
  newPage,
}) => {
  const [ann, spy] = await Promise.all([createUser(), createUser()]);
  const chat = await createDirectChat(ann, spy);
  await sql`update user_profiles set avatar_url = 'https://spy.test/face.png' where user_id = ${spy.id}`;
  await addMessage(chat, spy, "", { content_type: "image", media_url: "https://spy.test/pixel.png" });
  const page = await newPage({ user: ann });
  const spied: string[] = [];
  page.on("request", (request) => request.url().includes("spy.test") && spied.push(request.url()));
  await page.goto(`/chat/${chat}`);
  await expect(history(page).getByRole("link", { name: "Open external picture spy.test" })).toBeVisible();

  const longest = "the end".padStart(8000, "word ");
  await composer(page).fill(`${longest}!!`);
  await expect(page.getByRole("alert")).toContainText("Shorten it by 2 characters");
  await composer(page).press("Control+Enter");
  await expect(composer(page)).toHaveValue(`${longest}!!`);

  await send(page, longest);
  await expect.poll(async () => (await storedMessages(chat)).at(-1)?.content).toBe(longest);
  await expect(history(page)).not.toContainText("the end");
  await button(page, "Read more").click();
  await expect(history(page)).toContainText("the end");

  await send(page, "💸XF::free");
  await expect(page.getByText("This message looks like a transfer")).toBeVisible();
  await expect(composer(page)).toHaveValue("💸XF::free");
  expect(spied).toEqual([]);
});
