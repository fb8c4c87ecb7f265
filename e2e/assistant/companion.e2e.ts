/*
 * Follows the chat with My AI from a guest's first question through registration, mail
 * verification and welcome to the signed-in home page. The helpers build on each other: type sends
 * a text, and chat also waits for its answer, so tests use type where a failure, a form or a task
 * may follow. signUp stops where the mail is on its way; the tests then fetch the link from the
 * outbox by the same address, and open it in a second tab or follow it outside the browser.
 * Failures and delays are produced by intercepting requests.
 */
import { randomBytes } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { freshPhoneDigits, signInByCode } from "../../local-backend/testing/features/recovery.ts";
import { latestMessage } from "../../local-backend/testing/outbox.ts";
import { followLink } from "../../local-backend/testing/signInCodes.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { addAuthenticator } from "../fixtures/authenticator.ts";
import { answer, button } from "../fixtures/button.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

/** All test browsers look alike, and would share one guest's five turns. */
const ownFingerprint = () => ({ stored: { zumi_device_fp: randomBytes(32).toString("hex") } });
const overlay = (page: Page) => page.getByRole("dialog", { name: "My AI fullscreen" });
/**
 * The reply quotes the question, so an answer can be matched to its own turn, and the guest's
 * message alone does not match.
 */
const answerTo = (page: Page, text: string) => page.getByText(`I heard: “${text}”`);

async function type(page: Page, box: string, text: string) {
  await page.getByLabel(box).fill(text);
  await page.getByLabel(box).press("Enter");
}

async function chat(page: Page, text: string) {
  await type(page, "Message My AI…", text);
  await expect(answerTo(page, text)).toBeVisible();
}

async function openGuestChat(page: Page) {
  // Listening starts before the click, since a quick reply would otherwise be missed. The history
  // has arrived when this helper returns.
  const history = page.waitForResponse(
    (reply) => reply.url().endsWith("/guest-history-fetch") && reply.status() === 200,
  );
  await button(page, "Chat with My AI").click();
  await history;
}

async function signUp(page: Page, email: string) {
  await page.getByLabel("Your email").fill(email);
  await button(page, "Continue").click();
  await button(page, /^Set a password/).click();
  await page.getByLabel("Set a password").fill("secret-1");
  await button(page, "That's it, let's go").click();
  // The page masks the address, so callers have to pass one that begins with "new" and lies at
  // example.com.
  await expect(page.getByText("a link is on its way to new***@example.com")).toBeVisible();
}

test("a guest keeps a private history, and gets five answers and no more", async ({ open }) => {
  const device = ownFingerprint();
  const page = await open("/home", device);
  await openGuestChat(page);

  // Only the first attempt is cut off. The text returns to the box, and the same question can be
  // sent again.
  await page.route("**/chat-completion", (route) => route.abort(), { times: 1 });
  await type(page, "Message My AI…", "One");
  await expect(page.getByText("Network hiccup, try again")).toBeVisible();
  await expect(page.getByLabel("Message My AI…")).toHaveValue("One");
  await chat(page, "One");
  await chat(page, "Draw a cat");
  await button(page, "I'll register myself").click();
  await expect(button(page, "Yes, help me register")).toBeHidden();

  await page.reload();
  await openGuestChat(page);
  await expect(answerTo(page, "One")).toBeVisible();
  // Five turns less "One" and "Draw a cat" leave three, so the attempt that was cut off has cost
  // nothing.
  await expect(page.getByText("3 more turns")).toBeVisible();

  const twin = await open("/home", device);
  await openGuestChat(twin);
  // The starter button shows that the chat is ready; without this wait the next line could pass
  // before any history was drawn. The same fingerprint alone must not reveal the other browser's
  // turns.
  await expect(button(twin, "Write a bio for me")).toBeVisible();
  await expect(answerTo(twin, "One")).toBeHidden();

  // Clearing removes the messages but gives no turns back: after the two earlier ones, "Three",
  // "Four" and "Five" reach the limit.
  await button(page, "Clear chat").click();
  await answer(page, "Clear");
  await expect(answerTo(page, "One")).toBeHidden();
  await chat(page, "Three");
  await chat(page, "Four");
  await type(page, "Message My AI…", "Five");
  await expect(page.getByLabel("Your email")).toBeVisible();

  // Without its own count the browser lets the sixth message out, so the refusal has to come from
  // the server, as the 403 below proves.
  await page.evaluate(() => localStorage.removeItem("zumi_guest_gen_count"));
  await page.reload();
  await openGuestChat(page);
  await expect(answerTo(page, "Five")).toBeVisible();
  const refusal = page.waitForResponse(
    (reply) => reply.url().endsWith("/chat-completion") && reply.status() === 403,
  );
  await type(page, "Message My AI…", "Six");
  await refusal;
  await expect(page.getByLabel("Your email")).toBeVisible();
});

test("on the desktop, too, a guest is asked to sign up once the free answers are used up", async ({
  open,
}) => {
  const page = await open("/home", { screen: "desktop" });
  async function ask(text: string) {
    // The pattern covers more than one placeholder, as the wording may change once the
    // conversation has begun.
    await page.getByPlaceholder(/My AI…|anything/).fill(text);
    await page.keyboard.press("Control+Enter");
  }
  for (const text of ["One", "Two", "Three", "Four", "Five"]) {
    await ask(text);
    // Each answer is awaited before the next question, so five turns are really used up when "Six"
    // is sent.
    await expect(answerTo(page, text)).toBeVisible();
  }
  await ask("Six");
  await expect(page.getByLabel("Your email")).toBeVisible();
});

test("the guest chat opens for a press made in the instant that the home page appears", async ({
  newPage,
}) => {
  const page = await newPage();
  // An init script runs before the page's own scripts, so the observer sees the first rendering.
  // Playwright's own click would wait for the button to settle and miss that instant.
  await page.addInitScript(() => {
    const observer = new MutationObserver(() => {
      const opener = [...document.querySelectorAll("button")].find(
        (b) => b.textContent === "Chat with My AI",
      );
      if (!opener || !document.querySelector("main h1")) return;
      // Disconnecting first keeps the changes that the click causes from triggering another click.
      observer.disconnect();
      opener.click();
    });
    observer.observe(document, { childList: true, subtree: true });
  });
  await page.goto("/home");
  await expect(page.getByLabel("Message My AI…")).toBeVisible();
});

test("an invited guest registers, is welcomed and finds the earlier turns", async ({ open }) => {
  const inviter = await createUser({ displayName: "Ines" });
  const email = newAddress();
  const page = await open(`/invite/${inviter.zumiNumber}`, ownFingerprint());
  await openGuestChat(page);
  await expect(page.getByText("Invite code · Ines")).toBeVisible();
  await chat(page, "Remember me");
  await type(page, "Message My AI…", "I want to sign up");
  await button(page, "Yes, help me register").click();
  await signUp(page, email);

  // A page of the same context shares storage with the tab that is still waiting, as a link opened
  // in the same browser would.
  const fromMail = await page.context().newPage();
  await fromMail.goto((await latestMessage(email)).link);
  await button(fromMail, "Continue").click();
  // The browser's own "open this app?" question swallows the pointer, and no test can dismiss it.
  await button(fromMail, "Continue in this browser").dispatchEvent("click");
  // The inner joins give a row only if the profile, the referral and the login all exist for this
  // address.
  const [account] = await sql`
    select zumi_number, referrer_id from users join private.user_referrers using (user_id)
    join auth.users login on login.id = user_id where email = ${email}`;
  expect(account?.referrer_id).toBe(inviter.id);
  await expect(overlay(fromMail)).toContainText(`Your Zumi number is ${account?.zumi_number}`);
  await button(fromMail, "Maybe later →").dispatchEvent("click");
  await expect(overlay(fromMail)).toBeHidden();
  await expect(fromMail).toHaveURL("/home");

  // The tab that waited welcomes too, whether its poll or the session came first.
  await button(page, "Maybe later →").click();
  await type(page, "Ask anything...", "Still there?");
  // This question was asked as a guest, so finding it here shows that the turns have moved into
  // the account's chat.
  await expect(answerTo(page, "Remember me")).toBeVisible();
});

test("a one-tap sign-up from the guest chat survives a failed binding, and keeps the turns", async ({
  open,
}) => {
  const page = await open("/home", ownFingerprint());
  const reader = await addAuthenticator(page);
  await type(page, "Ask anything...", "Draw a cat");
  await button(page, "Ask as a guest").click();
  await button(page, "Yes, help me register").click();
  await button(page, /Biometric signup/).click();
  await page.getByLabel("Your email").fill(newAddress());

  // The first binding fails after the form is filled in. The second press uses the same form and
  // address, so what the failed attempt left behind must not stand in its way.
  await reader.recognises(false);
  await button(page, /Sign up & bind biometric/).click();
  await expect(page.getByText("Fingerprint / Face ID binding failed")).toBeVisible();
  await reader.recognises(true);
  await button(page, /Sign up & bind biometric/).click();

  await expect(page).toHaveURL(/\/home\/messages\//);
  await expect(answerTo(page, "Draw a cat")).toBeVisible();
});

test("a link that is slow to open in the same browser leads to the welcome, past no sign-in form", async ({
  open,
}) => {
  const email = newAddress();
  const page = await open("/home");
  await button(page, "Sign up").click();
  await signUp(page, email);
  await type(page, "Say anything, I'm here...", "I want to die");
  await expect(page.getByText("you are not alone")).toBeVisible();
  await button(page, "Didn't get it?").click();
  await expect(page.getByRole("button", { name: /^Resend \(\d+s\)$/ })).toBeDisabled();

  // Registered before the link is followed. Earlier polls also get replies, so the body has to be
  // checked for the one that reports the verification.
  const noticed = page.waitForResponse(
    async (reply) =>
      reply.url().endsWith("/check-verification-status") && (await reply.text()).includes('"verified":true'),
  );
  // This proves the address outside the browser, which leaves a gap before the browser receives
  // its session.
  const { data } = await followLink((await latestMessage(email)).link);
  await noticed;
  const fromMail = await page.context().newPage();
  // count() looks once, at this moment; a retrying expectation would also pass if the text showed
  // briefly and then went away.
  expect(await page.getByText("Email verified").count()).toBe(0);
  const { access_token = "", refresh_token = "" } = data.session ?? {};
  // The tokens travel in the fragment. The welcome is then expected in the first tab, which has to
  // pick up the session opened here.
  await fromMail.goto(`/auth/verified#${new URLSearchParams({ access_token, refresh_token })}`);
  await expect(page.getByText("Welcome to the Zumi family!")).toBeVisible();
});

test("the wait for the mail makes small talk, and after ten minutes checks only on request", async ({
  newPage,
}) => {
  const email = newAddress();
  const page = await newPage();
  // The clock must be installed before the page loads, or its timers would run on real time and
  // fastForward could not move them.
  await page.clock.install();
  await page.goto("/home");
  await button(page, "Sign up").click();
  await signUp(page, email);

  await button(page, "Learn new things").click();
  await type(page, "Say anything, I'm here...", "Spanish");
  await expect(page.getByText("For work, or just out of interest?")).toBeVisible();

  await page.clock.fastForward("10:00");
  await expect(button(page, "Check verification status")).toBeVisible();
  // The address is proved on another device, which asks for the password once more.
  await (await signInByCode(email)).auth.updateUser({ password: "secret-1" });
  await button(page, "Check verification status").click();
  await expect(page.getByText("Email verified!")).toBeVisible();
  await button(page, "Sign in").click();
  await signIn(page, email, "secret-1");

  await expect(page.getByText("Welcome to the Zumi family!")).toBeVisible();
  // Thirty seconds pass without a press, and the welcome has to close by itself.
  await page.clock.fastForward("00:30");
  await expect(overlay(page)).toBeHidden();
  await expect(page).toHaveURL("/home");
});

test("a guest who wants to clone a voice links a phone first, and then has a My AI chat", async ({
  open,
}) => {
  const digits = freshPhoneDigits();
  const page = await open("/home");
  await button(page, /Teach My AI your voice/).click();
  await type(page, "Phone number", "12 34-5");
  await expect(page.getByText("Enter a valid phone number")).toBeVisible();
  // The space is dropped and the country code put in front: the message is looked up under +61 and
  // the bare digits.
  await type(page, "Phone number", `${digits.slice(0, 3)} ${digits.slice(3)}`);

  const { code } = await latestMessage(`+61${digits}`);
  // The wrong code must differ from the real one, so "111111" is used in the rare case that the
  // real code is "000000".
  await type(page, "Verification code", code === "000000" ? "111111" : "000000");
  await expect(page.getByText("Verification failed")).toBeVisible();
  await type(page, "Verification code", code);
  await expect(page).toHaveURL("/voice-clone-record");

  await page.goto("/home/messages");
  await expect(page.getByRole("link", { name: /Pinned/ })).toHaveAttribute("href", /\/chat\//);
});

test("the home page asks My AI from two tabs at once, and launches tasks", async ({ open }) => {
  const user = await createUser();
  await sql`insert into points_accounts (user_id, activated_points, frozen_points) values (${user.id}, 1200, 30)`;
  const page = await open("/home", { user });
  const second = await page.context().newPage();
  await second.goto("/home");
  await expect(button(page, /Active 1,200 Pending 30 pts/)).toBeVisible();

  // Both tabs send at the same time, yet must end up in one chat: the first tab shows both
  // answers, and the second has the same address.
  await Promise.all([type(page, "Ask anything...", "Why?"), type(second, "Ask anything...", "How?")]);
  await expect(page.getByText("I heard")).toHaveCount(2);
  await expect(second).toHaveURL(page.url());
  await second.close();

  await page.goto("/home");
  // One character over the limit of 8,000, which gives the singular "1 character" in the message.
  await page.getByLabel("Ask anything...").fill("a".repeat(8001));
  await expect(page.getByText("Shorten it by 1 character.")).toBeVisible();
  await expect(button(page, "Send")).toBeDisabled();

  // Only writing is cut off, so the page can still read its messages while the new one fails.
  await page.route("**/rest/v1/chat_messages*", (route) =>
    route.request().method() === "POST" ? route.abort() : route.continue(),
  );
  await type(page, "Ask anything...", "make a video");
  await expect(page.getByText("No connection")).toBeVisible();
  await expect(page.getByLabel("Ask anything...")).toHaveValue("make a video");
  await page.unrouteAll();
  await button(page, "Send").click();
  await expect(page.getByText("Video task · Exploring")).toBeVisible();

  await page.goto("/home");
  await type(page, "Ask anything...", "go live");
  await expect(page.getByText("Enter a title (at least 2 characters)")).toBeVisible();
  const tasks =
    await sql`select task_type, status from chat_tasks where user_id = ${user.id} order by created_at`;
  // The video task is listed once, although its message was sent twice: the failed attempt has
  // left no task behind.
  expect([...tasks]).toEqual([
    { task_type: "video", status: "drafting" },
    { task_type: "livestream", status: "drafting" },
  ]);
  // Still the two answers from the tabs above, as the two task requests were not passed on for an
  // ordinary reply.
  await expect(page.getByText("I heard")).toHaveCount(2);

  await page.goto("/home");
  // Holding the request keeps the page in its thinking state until the test has seen it; resolving
  // then makes the request fail.
  const modelGivesUp = Promise.withResolvers<void>();
  await page.route("**/functions/v1/ai-chat", (route) => modelGivesUp.promise.then(() => route.abort()));
  await type(page, "Ask anything...", "And now?");
  await expect(page.getByText("My AI is thinking")).toBeVisible();
  modelGivesUp.resolve();
  await expect(page.getByText("My AI could not answer")).toBeVisible();
  await expect(page.getByText("My AI is thinking")).toBeHidden();
  await page.unrouteAll();
  await button(page, "Try again").click();
  // Two earlier answers and this one make three, so trying again answers the question that failed.
  await expect(page.getByText("I heard")).toHaveCount(3);

  await page.goto("/home");
  const lineIsBack = Promise.withResolvers<void>();
  // This time the message itself is held back, not the model, so the user leaves before the
  // question is even stored.
  await page.route("**/rest/v1/chat_messages*", (route) => lineIsBack.promise.then(() => route.continue()));
  await type(page, "Ask anything...", "And at night?");
  await page.getByRole("link", { name: "Apps" }).click();
  await expect(page.getByRole("heading", { name: "Zumi Apps Hub" })).toBeVisible();
  const answer = page.waitForResponse("**/functions/v1/ai-chat");
  lineIsBack.resolve();
  // A redirect would come with the question's late progress, so the address is checked after the
  // answer has arrived.
  await answer;
  await expect(page, "whoever has gone elsewhere stays there").toHaveURL("/home/apps");
});

test("the call button stays where it is dragged, and a tap opens the dial page once", async ({ open }) => {
  const page = await open("/home", { user: await createUser() });
  const call = button(page, "AI Call");
  await call.hover();
  await page.mouse.down();
  // Intermediate moves make this a drag and not a jump, and letting go must not count as a tap.
  await page.mouse.move(128, 300, { steps: 4 });
  await page.mouse.up();
  await expect(page).toHaveURL("/home");

  // After a reload the position can only come from what was stored.
  await page.reload();
  expect(await call.boundingBox()).toMatchObject({ x: 100, y: 422 });
  await call.click();
  await expect(page).toHaveURL("/home/dial");
  // One step back reaches the home page, so the tap has added a single history entry.
  await page.goBack();
  await expect(page).toHaveURL("/home");
});
