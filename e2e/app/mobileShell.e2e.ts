/*
 * Checks what surrounds the pages on a small screen: announcements, the room left by a keyboard or
 * large text, double taps, the QR scanner and the unread badge. The tests put their data straight
 * into the local backend, mostly for users made on the spot, and then watch what a browser page
 * shows. Several imitate a device by resizing the window or replacing browser functions. Where a
 * test expects something to be absent, it often waits first for something else to appear, since an
 * empty page would pass too.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { announce } from "../../local-backend/testing/features/announcements.ts";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, tapTwice } from "../fixtures/button.ts";
import { holdUpQrCode } from "../fixtures/camera.ts";
import { composer } from "../fixtures/chat.ts";
import { enlargeText } from "../fixtures/largeText.ts";
import { comeBack } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";

test("the banner shows what is live and meant for the user, and remembers their dismissal", async ({
  open,
}) => {
  const [user, neighbour] = await Promise.all([createUser({ countryCode: "AU" }), createUser()]);
  // Aims the announcements at these two users by id, so that users of other tests do not see them.
  const target_filter = { user_ids: [user.id, neighbour.id] };
  // The first two are live. Each of the others fails one condition: it starts in 2999, ended in
  // 2001, is revoked, or is meant for a country that is not the user's.
  await Promise.all([
    announce({ title: "New stickers", target_filter }),
    announce({ title: "Outage tonight", severity: "urgent", target_filter }),
    announce({ title: "Not yet", starts_at: "2999-01-01", target_filter }),
    announce({ title: "Long over", ends_at: "2001-01-01", target_filter }),
    announce({ title: "Withdrawn", status: "revoked", target_filter }),
    announce({ title: "Only abroad", target_filter: { country_codes: ["NR"] } }),
  ]);

  const page = await open("/home/create", { user });
  const card = (title: string | RegExp) => page.getByRole("article").filter({ hasText: title });
  await expect(card("Outage tonight")).toBeVisible();
  await expect(card("Outage tonight").getByRole("button")).toHaveCount(0);
  // This says something only because the urgent card is up by now; before the announcements
  // arrive, the count would be 0 anyway.
  await expect(card(/Not yet|Long over|Withdrawn|Only abroad/)).toHaveCount(0);

  // The wait starts before the click, since a quick response would otherwise be missed. It is
  // awaited before the reload, which could cut the request off.
  const saved = page.waitForResponse(
    (response) =>
      response.request().method() === "POST" && response.url().includes("user_announcement_states"),
  );
  await card("New stickers").getByRole("button", { name: "dismiss" }).click();
  await expect(card("New stickers")).toBeHidden();
  await saved;
  await page.reload();
  // Once this card is back the announcements have been read again, so the other's absence comes
  // from the saved dismissal.
  await expect(card("Outage tonight")).toBeVisible();
  await expect(card("New stickers")).toBeHidden();

  // The dismissal belongs to one user: the neighbour, to whom the same announcement was sent,
  // still gets it.
  const neighbourPage = await open("/home/mall/about", { user: neighbour });
  const notice = neighbourPage.getByText("New stickers");
  await expect(notice).toBeVisible();

  // The cards make way while the page is scrolled.
  const body = neighbourPage.getByRole("main").locator(".overscroll-contain");
  await body.evaluate((element) => element.scrollTo(0, 200));
  await expect(notice).toBeHidden();
  await body.evaluate((element) => element.scrollTo(0, 0));
  await expect(notice).toBeVisible();

  // In a chat they are one line.
  await neighbourPage.goto(`/home/messages/chat/${await createDirectChat(user, neighbour)}`);
  // The button's name ends with the number of announcements. The neighbour has dismissed none, so
  // both live ones count.
  const line = neighbourPage
    .getByRole("region", { name: "Announcements" })
    .getByRole("button", { name: /2$/ });
  await expect(line).toBeVisible();
  await expect(neighbourPage.getByRole("article")).toHaveCount(0);
  await line.click();
  await expect(neighbourPage.getByRole("article")).toHaveCount(2);
});

test("an announcement and an invitation that the device knows push nothing away when they are read again", async ({
  open,
}) => {
  const user = await createUser();
  await announce({ title: "New stickers", target_filter: { user_ids: [user.id] } });
  const page = await open("/home", { user });
  const known = [page.getByText("New stickers"), button(page, /Teach My AI your voice/)];
  // Both rows must have been shown once, so that the device has something to keep for the next
  // load.
  for (const row of known) await expect(row).toBeVisible();
  // The handler neither answers nor aborts, so these requests stay open. After the reload the rows
  // can come only from what the device has kept.
  await page.route("**/rest/v1/{platform_announcements,users}?*", () => {});
  await page.reload();
  for (const row of known) await expect(row).toBeVisible();
});

test("a long announcement that cannot be dismissed leaves the page in sight, and goes once it is revoked", async ({
  open,
}) => {
  const user = await createUser();
  const target_filter = { user_ids: [user.id] };
  // The sentence has 16 characters with its space, so the body runs to 3,200, far more than a
  // phone's screen holds.
  await announce({
    title: "New terms",
    body: "Who sells here. ".repeat(200),
    severity: "legal",
    target_filter,
  });
  const page = await open("/home/wallet", { user });
  await expect(page.getByText("New terms")).toBeVisible();
  await expect(page.getByRole("heading", { level: 1 })).toBeInViewport();
  // The rest, perhaps a second announcement, would not be missed.
  await button(page, "Show all announcements").click();

  // The filter holds the id of a user made for this test, so no other test's announcement is
  // revoked. The page is not reloaded; coming back to it has to be enough.
  await sql`update platform_announcements set status = 'revoked' where target_filter = ${sql.json(target_filter)}`;
  await comeBack(page);
  await expect(page.getByText("New terms")).toBeHidden();
});

test("an open keyboard leaves in sight what one writes in", async ({ open }) => {
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const page = await open("/home/feedback", { user });
  const description = page.getByLabel("Description");
  // The field gets the focus before the window shrinks, as it does when a tap brings up a
  // keyboard.
  await description.click();
  await page.setViewportSize({ width: 390, height: 360 });
  // A ratio of 0.9 asks for nine tenths of the field's area to be in view.
  await expect(description).toBeInViewport({ ratio: 0.9 });
  const messages = page.getByRole("link", { name: "Messages" });
  await expect(messages).toBeHidden();

  // A page at a high zoom is as low, also after one has written in it.
  await page.setViewportSize({ width: 260, height: 443 });
  // The click waits for the link to be visible, so it fails if the low window alone still hides
  // the navigation. A width of 260 is what 390 becomes at a zoom of 150%.
  await messages.click();
  await expect(page).toHaveURL("/home/messages");

  await page.goto(`/home/messages/chat/${await createDirectChat(user, friend)}`);
  // The window is still 260 by 443 here, and the composer must fit in it whole.
  await expect(composer(page)).toBeInViewport({ ratio: 1 });
});

test("a sheet above an iPhone's keyboard shows the field that is written in", async ({ open }) => {
  const page = await open("/home/wallet", { user: await createUser() });
  await button(page, "Transfer").click();
  const amount = page.getByLabel("Amount (Quon)");
  await amount.click();
  // It lies over the page, whose own height stays.
  await page.evaluate(() => {
    // An own property hides the browser's getter: in a window 800 high, the visible part now reads
    // as 400. Setting it fires no event, so the resize is sent by hand, and afterwards, for
    // listeners to read the new height.
    Object.defineProperty(visualViewport, "height", { value: innerHeight / 2 });
    visualViewport?.dispatchEvent(new Event("resize"));
  });
  await expect(amount).toBeInViewport({ ratio: 0.9 });
});

test("large text leaves a dialog's fields and buttons within reach", async ({ open }) => {
  const page = await open("/home/wallet", { user: await createUser() });
  await enlargeText(page);
  await button(page, "Transfer").click();
  for (const control of [page.getByLabel("Amount (Quon)"), button(page, "Next")]) {
    // Scrolling is allowed: the controls need not be in sight at once, but a dialog that cannot
    // scroll to them fails.
    await control.scrollIntoViewIfNeeded();
    await expect(control).toBeInViewport({ ratio: 0.9 });
  }
});

test("large text and an open keyboard leave room to sign up on the home page", async ({ open }) => {
  const page = await open("/home");
  await enlargeText(page);
  await button(page, "Sign up").click();
  const email = page.getByLabel("Your email");
  await email.click();
  await page.setViewportSize({ width: 390, height: 380 });
  await email.scrollIntoViewIfNeeded();
  await expect(email).toBeInViewport({ ratio: 0.9 });
});

test("large text leaves a number beside a button, a country code or a unit in sight", async ({ open }) => {
  const page = await open("/home/me/kyc/phone", { user: await createUser() });
  async function expectRoom(label: string, digits = "21150000000") {
    // Enlarged here and not once for the test, because the page.goto between the fields loads a
    // new document.
    await enlargeText(page);
    const field = page.getByLabel(label);
    await field.fill(digits);
    // The share is 1 when the whole number fits. A field 160 wide whose text needs 200 gives 0.8,
    // which is just too little to pass.
    const shownShare = await field.evaluate(({ clientWidth, scrollWidth }) => clientWidth / scrollWidth);
    expect(shownShare).toBeGreaterThan(0.8);
  }
  await expectRoom("Phone number");
  await page.goto("/home/wallet/transfer");
  await expectRoom("Recipient Zumi number (11 digits)");
  await expectRoom("Amount (Quon)", "1000.25");
});

test("whoever taps everything twice does it once, opens menus, and types a digit as often as they tap it", async ({
  open,
}) => {
  const page = await open("/home/settings", { user: await createUserWithQuon(1) });
  const bubble = page.getByRole("switch", { name: "Show My AI Bubble" });
  await expect(bubble).toBeChecked();
  // A switch that took both taps would be on again, so being off shows that one of them counted.
  await tapTwice(bubble);
  await expect(bubble).not.toBeChecked();
  const callButton = page.getByRole("switch", { name: "Show AI Call Button" });
  await callButton.dblclick();
  await expect(callButton).not.toBeChecked();

  await page.goto("/home/dial");
  // Digits are the exception: both taps count, so 5 has to give 55.
  await tapTwice(button(page, "5"));
  await expect(page.getByText("Zumi:55")).toBeVisible();

  await page.goto("/home/wallet/main/history");
  await expect(button(page, "Export")).toBeEnabled();
  // If the second tap counted as well, it could close the menu that the first had opened.
  await tapTwice(button(page, "Export"));
  await expect(page.getByRole("menu")).toBeVisible();
});

test("a scanned code adds a friend, asks before a link, and never runs a script", async ({ open }) => {
  const page = await open("/home/create", { user: await createUser() });
  // The route is set on the context, since the link opens in a page of its own that a route on
  // this page would not reach. The shop is answered here, without the network.
  await page.context().route("https://shop.example/**", (route) => route.fulfill({ body: "A shop" }));
  async function scan(text: string) {
    // The code is held up before the scanner opens. The function handed back tells later whether
    // the camera still runs.
    const cameraRuns = await holdUpQrCode(page, text);
    await page.getByRole("button", { name: "Scan QR" }).click();
    return cameraRuns;
  }

  await scan("javascript:alert(1)");
  await expect(page.getByText("Unrecognized QR")).toBeVisible();
  // One page means that the script's address opened no tab either.
  expect(page.context().pages()).toHaveLength(1);
  // Starts afresh, so that the next scan does not meet the scanner or message of this one.
  await page.reload();

  await scan("https://shop.example/sale");
  const question = page.getByRole("alertdialog", { name: "Open link?" });
  await expect(question).toContainText("https://shop.example/sale");
  // Listens before the click, or the new page could open unnoticed.
  const opened = page.context().waitForEvent("page");
  await question.getByRole("button").last().click();
  const shop = await opened;
  await expect(shop).toHaveURL("https://shop.example/sale");
  // Without an opener the shop's page has no handle with which to steer this one.
  expect(await shop.evaluate(() => window.opener)).toBeNull();
  await shop.close();

  // A friend's code leads on without a question: its number goes into the address as u, and the
  // camera must have stopped.
  const cameraRuns = await scan("Zumi:21150001234");
  await expect(page).toHaveURL("/home/add-friend?u=21150001234");
  expect(await cameraRuns()).toBe(false);
});

test("a refused camera is explained, and the scanner stays until it is closed", async ({ open }) => {
  const page = await open("/home/create", { user: await createUser() });
  // Replaced after the page has loaded and before the scanner asks. NotAllowedError is the name
  // browsers give to a refusal.
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException("", "NotAllowedError"));
  });
  await page.getByRole("button", { name: "Scan QR" }).click();
  const scanner = page.getByRole("dialog", { name: "Scan QR" });
  await expect(scanner).toContainText("Allow the camera");
  await scanner.getByRole("button", { name: "Close" }).click();

  // The click also shows that the closed scanner no longer lies over the navigation.
  await page.getByRole("link", { name: "Apps" }).click();
  await expect(page.getByRole("link", { name: "Apps" })).toHaveAttribute("aria-current", "page");
  await expect(page.getByRole("link", { name: "Home", exact: true })).not.toHaveAttribute("aria-current");
});

test("the unread badge adds up the user's threads and My AI's news, and is gone after a sign-out", async ({
  newPage,
}) => {
  const user = await createUser();
  const addThread = (unread: number) =>
    sql`insert into conversations (user_id, type, title, unread_count) values (${user.id}, 'ai_call', 'Call', ${unread})`;
  await Promise.all([addThread(4), addThread(5)]);
  const page = await newPage({ user });
  // The clock has to be in place before the page sets its timers, which is why the page is opened
  // by hand below.
  await page.clock.install();
  await page.goto("/home/create");
  const messages = page.getByRole("navigation").getByRole("link", { name: "Messages" });
  // The badge's text stands before the link's own: 4 and 5 unread make 9.
  await expect(messages).toHaveText("9Messages");

  // 3 more make 12, which the badge shortens to "9+". The clock jumps ten seconds so that the
  // page's timers fall due without a real wait.
  await addThread(3);
  await page.clock.fastForward(10_000);
  await expect(messages).toHaveText("9+Messages");
  // With the threads gone, the 1 that is left can come only from My AI's message.
  await sql`delete from conversations where user_id = ${user.id}`;
  await sql`select private.tell_as_my_ai(${user.id}, 'A call was missed', '有未接来电')`;
  await page.clock.fastForward(10_000);
  await expect(messages).toHaveText("1Messages");

  // A page of the same context shares its cookies and storage. The sign-out happens here, and the
  // badge must vanish in the first tab, which nobody touches.
  const otherTab = await page.context().newPage();
  await otherTab.setViewportSize({ width: 1440, height: 900 });
  await otherTab.goto("/home?shell=desktop");
  await otherTab.getByRole("button", { name: "Sign out" }).click();
  await expect(otherTab).toHaveURL("/login");
  await expect(messages).toHaveText("Messages");
});
