/*
 * Drives the assistant through a real browser with requests in English and Chinese, and checks
 * what the chat draws and what the app then does. The tests seed users, chats and money through
 * the local backend, open a page as one of those users, and mostly talk through a shared helper
 * that sends a text and waits for its answer in the message log. Reloads, failed requests and
 * direct reads of the database then separate what is stored from what is worked out when a message
 * is shown.
 */
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { makeAdminWithPassword } from "../../local-backend/testing/features/admins.ts";
import { addMessage, createDirectChat, createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { addDirectMembers } from "../../local-backend/testing/features/circles.ts";
import { createUserWithQuon, fund } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

const history = (page: Page) => page.getByRole("log");

/**
 * Without a composer placeholder the page must have exactly one textbox, or Playwright refuses the
 * ambiguous locator. The answer is looked for in the whole log, not just in the newest message, so
 * a text that is already on show passes at once. Give an answer that nothing earlier in the log
 * contains.
 */
async function ask(page: Page, text: string, answer: string | RegExp, composer?: string) {
  await (composer ? page.getByPlaceholder(composer) : page.getByRole("textbox")).fill(text);
  await page.keyboard.press("Control+Enter");
  await expect(history(page)).toContainText(answer);
}

test("questions get the account's real figures at every showing, and small talk a streamed reply", async ({
  open,
}) => {
  const user = await createUserWithQuon(120);
  await addDirectMembers(user, 2, "none");
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });

  // The Chinese answer has a full-width colon, so it can't satisfy the English check that follows.
  await ask(page, "我的余额是多少？", "• Quon：120.00");
  await ask(page, "What's my balance?", "• Quon: 120.00");
  await ask(page, "What is my VIP level?", "To Qualified: 98 more");
  await ask(page, "Show my nominations", "No nominations found.");
  await ask(page, "I want to buy Quon", "Open recharge");
  await ask(page, "Make a video call", "Open dial pad");
  await ask(page, "Open my wallet, and who nominated me?", "You also asked:");
  // The second half of a double request is offered as a button. "Open wallet" can't be matched by
  // the words "Open my wallet", so it has to come from the result of the click.
  await page.getByRole("button", { name: "Open my wallet" }).click();
  await expect(history(page)).toContainText("Open wallet");
  // Mentioning a wallet is not a request, so this must reach the streamed reply and not open
  // anything.
  await ask(page, "I lost my wallet yesterday", /I heard.*really answer\./);

  // No new question is asked after the reload. The old answers must now read 120 + 5 = 125, which
  // shows that the figure is fetched on showing and not saved with the message.
  await fund(user, 5);
  await page.reload();
  await expect(history(page)).toContainText("• Quon: 125.00");

  // The route outlives the reload below. The allow-origin header lets a page on another origin see
  // the status 500; without it the browser would report a network failure instead.
  await page.route(/rest\/v1\/(quon_wallets|vip_nominations)/, (route) =>
    route.fulfill({
      status: 500,
      json: { message: "down" },
      headers: { "access-control-allow-origin": "*" },
    }),
  );
  await page.reload();
  await expect(history(page)).toContainText("Failed to read your balance.");
  await expect(history(page)).toContainText("查询 VIP 推荐记录");
});

test("a setting or a jump acts on arrival, and never when the chat is opened again", async ({ open }) => {
  const user = await createUser();
  const chat = `/chat/${await createMyAIChat(user)}`;
  const page = await open(chat, { user });
  const root = page.locator("html");

  await ask(page, "Switch to the light theme", "Switched to light mode");
  await expect(root).toHaveClass(/light-theme/);
  await ask(page, "切换到深色模式", "Switched to dark mode");
  await ask(page, "Switch to Chinese", "已切换为中文");
  await expect(root).toHaveAttribute("lang", /^zh/);
  // Sent by hand and not through the helper, because this request leaves the chat and there is no
  // log left to wait for.
  await page.getByRole("textbox").fill("Manage our contests");
  await page.keyboard.press("Control+Enter");
  await expect(page).toHaveURL("/home/admin/org/arena");

  // Puts the stored language back to English, so that a Chinese page after reopening could only
  // come from the old request being carried out again.
  await sql`update user_profiles set language = 'en' where user_id = ${user.id}`;
  // An init script runs on each later page load before the page's own scripts, so the observer
  // misses no early change. It watches the document because the html element may not exist yet.
  // Session storage keeps the mark for the test to read.
  await page.addInitScript(() => {
    // The device's copy of the profile is in Chinese still.
    localStorage.removeItem("cached_user");
    new MutationObserver(() => {
      if (document.documentElement.classList.contains("light-theme"))
        sessionStorage.setItem("flashed", "yes");
    }).observe(document, { subtree: true, attributeFilter: ["class"] });
  });
  await page.goto(chat);
  // The s flag lets the dots cross line breaks, and the pattern also fixes the order of the old
  // results.
  await expect(history(page)).toContainText(/to light mode.*to dark mode.*已切换为中文/s);
  await expect(page.getByRole("link", { name: "Open the page" })).toBeVisible();
  await expect(root).toHaveAttribute("lang", "en");
  await expect(page).toHaveURL(new RegExp(`${chat}$`));
  // The last request chose the dark theme, so looking at the final class would not reveal a light
  // theme that was applied for a moment. The mark does.
  expect(await page.evaluate(() => sessionStorage.getItem("flashed"))).toBeNull();
});

test("a request typed on the home page is carried out too", async ({ open }) => {
  const page = await open("/home", { user: await createUser() });
  async function askAtHome(text: string) {
    await page.getByLabel("Ask anything...").fill(text);
    await page.keyboard.press("Enter");
  }

  await askAtHome("Light mode please");
  await expect(page.locator("html")).toHaveClass(/light-theme/);
  // The first request led away from the home page, so its composer has to be fetched back before
  // the second one.
  await page.goBack();
  await askAtHome("How do I verify my identity?");
  await page.getByRole("link", { name: "Open the page" }).click();
  await expect(page).toHaveURL("/home/me/kyc");
});

test("another member's result is not drawn, and no result leads out of the app", async ({ open }) => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const [direct, own] = await Promise.all([createDirectChat(user, other), createMyAIChat(user)]);
  // A route that starts with two slashes looks like a path, but a browser resolves it to another
  // host.
  const jump = JSON.stringify({
    result_type: "jump_to_ui",
    result: { name_cn: "Prize", target_route: "//evil.example" },
  });
  await addMessage(direct, other, jump, { content_type: "intent" });
  // Comes after the jump so that its arrival shows the messages are drawn. Without it, the check
  // that "Prize" is absent would pass on a log that is still empty.
  await addMessage(direct, other, "Hello");
  await addMessage(own, user, jump, { content_type: "intent" });

  const page = await open(`/chat/${direct}`, { user });
  await expect(history(page)).toContainText("Hello");
  await expect(history(page)).not.toContainText("Prize");
  await page.goto(`/chat/${own}`);
  await expect(history(page)).toContainText("Prize");
  // The user's own result is drawn with its title but without a link, as its target lies outside
  // the app.
  await expect(history(page).getByRole("link")).toHaveCount(0);
});

test("an administrator changes an ads value, but only with the right secondary password", async ({
  open,
}) => {
  const user = await createUser();
  await makeAdminWithPassword(user, "second secret");
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  const dialog = page.getByRole("dialog", { name: "二级认证" });
  const password = dialog.getByPlaceholder("输入密码");
  // No other test reads this setting.
  const stored = async () =>
    (await sql`select value_num from admin_config where key = 'ads.click.dwell_seconds'`)[0];

  await ask(page, "把广告停留时长改成 8 秒", "ads.click.dwell_seconds → 8");
  await button(page, "✅ 确认执行").click();
  await expect(button(dialog, "确认")).toBeDisabled();
  await password.fill("a guess");
  await password.press("Enter");
  await expect(dialog.getByRole("alert")).toHaveText("Wrong secondary password.");
  // A wrong guess empties the field but keeps the dialog open, so the next attempt starts afresh.
  await expect(password).toHaveValue("");
  expect(await stored()).toEqual({ value_num: "5" });

  await password.fill("second secret");
  await button(dialog, "确认").click();
  await expect(history(page)).toContainText("✅ 已更新：ads.click.dwell_seconds 从 5 → 8");
  expect(await stored()).toEqual({ value_num: "8" });

  // The range is checked after the confirmation, not when the request is typed: the card still
  // offers 9999, and the refusal leaves it ready for a retry.
  await ask(page, "Set the dwell time to 9999", "→ 9999");
  await button(page, "✅ 确认执行").click();
  await expect(history(page)).toContainText("新值超出允许范围（点「确认执行」重试）");
});

test("on the desktop's home page, every text is tried as a request, and a failure is told", async ({
  open,
}) => {
  const user = await createUserWithQuon(120);
  const page = await open("/home/profile/points", { screen: "desktop", user });
  await page.getByPlaceholder("Message My AI…").fill("What's my balance?");
  await page.keyboard.press("Control+Enter");
  await expect(page).toHaveURL("/home");
  // Names the composer, because the desktop home page can also show the "Message My AI…" one and a
  // bare textbox lookup could match both.
  const say = (text: string, answer: string | RegExp) => ask(page, text, answer, "Ask me anything...");
  await expect(history(page)).toContainText("• Quon: 120.00");

  await say("Light mode please", "Switched to light mode");
  await expect(page.locator("html")).toHaveClass(/light-theme/);
  await say("Why is the sky blue?", /I heard.*really answer/);

  await page.route("**/my-avatar-chat", (route) => route.abort());
  // No answer can come while the route aborts, so the helper just waits for the question itself to
  // appear.
  await say("And at sunset?", "And at sunset?");
  await expect(page.getByText("My AI could not answer")).toBeVisible();
  await page.unroute("**/my-avatar-chat");
  await button(page, "Try again").click();
  // The words must occur twice, once in the question and once in the reply that quotes it.
  await expect(history(page)).toContainText(/at sunset.*at sunset/s);

  await page.getByPlaceholder("Ask me anything...").fill("Open my wallet");
  await page.keyboard.press("Control+Enter");
  await page.getByRole("link", { name: "Open the page" }).click();
  await expect(page).toHaveURL("/home/wallet");
});

test("a plain wish starts its task, wherever it is typed", async ({ open }) => {
  // One user for each place, so that a task started in one can't show up in another.
  const [inChat, atHome, onDesktop] = await Promise.all([createUser(), createUser(), createUser()]);
  const chat = await open(`/chat/${await createMyAIChat(inChat)}`, { user: inChat });
  await ask(chat, "Make a short film about my grandpa", "Microfilm task");
  await expect(chat.getByRole("textbox", { name: "Story" })).toBeVisible();

  const home = await open("/home", { user: atHome });
  await home.getByLabel("Ask anything...").fill("Draw a cat");
  await home.keyboard.press("Enter");
  await expect(home.getByRole("textbox", { name: /What to draw/ })).toBeVisible();

  const desktop = await open("/home", { user: onDesktop, screen: "desktop" });
  await desktop.getByPlaceholder("Message My AI…").fill("帮我做个PPT");
  await desktop.keyboard.press("Control+Enter");
  await expect(desktop.getByRole("textbox", { name: /^Topic/ })).toBeVisible();
  // The form must come back after a reload, so a started task can't live in the page's memory
  // alone.
  await desktop.reload();
  await expect(desktop.getByRole("textbox", { name: /^Topic/ })).toBeVisible();
  await expect(history(desktop)).toContainText("Task in progress");
});
