/*
 * Exercises how the app starts and finds its way: redirects, late or missing code, lost
 * connections, permissions, plugin events, sign-in links and shares. The browser tests provoke
 * failures by intercepting requests or cutting the connection. The phone tests call runAsPhoneApp
 * before the first navigation, then steer the app through phone.answers and phone.emit and read
 * what it did from phone.calls. Results are checked on screen and, where they must outlive the
 * page, in local storage or the database.
 */
import { randomUUID } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import { addMessage, createDirectChat, newsChannelOf } from "../../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { answer } from "../fixtures/button.ts";
import { chooseFromMenu, message } from "../fixtures/chat.ts";
import { contextOptions } from "../fixtures/device.ts";
import { runAsPhoneApp } from "../fixtures/phoneApp.ts";
import { readRouteTable } from "../fixtures/routeTable.ts";
import { stored } from "../fixtures/stored.ts";
import { test } from "../fixtures/test.ts";

const notFound = (page: Page) => page.getByRole("heading", { name: "404" });

test.describe("in a browser", () => {
  test("an invitation link keeps its code, and former addresses lead to their pages", async ({ open }) => {
    const page = await open("/join?ref=21150001234");
    await expect(page).toHaveURL("/home?ref=21150001234");
    expect(await stored(page, "zumi_ref_code")).toBe("21150001234");

    // Each pair is an address and the one it must end at. For example, /activity/x?y=1#z keeps its
    // segment and its query but loses the fragment, while /admin/feedback-alerts leads to the
    // login page, with the wanted path percent-encoded in redirect.
    for (const [from, to] of [
      ["/", "/home"],
      ["/activity/x?y=1#z", "/home/activity/x?y=1"],
      ["/home/admin/treasury", "/home/admin/platform"],
      ["/home/admin/enterprise/billing", "/home/admin/org/p/billing"],
      ["/home/admin/enterprise/arena", "/home/admin/org/arena"],
      ["/feature/video-conference", "/home/activity/new?type=meeting"],
      ["/admin/feedback-alerts", "/login?redirect=%2Fadmin%2Ffeedback-alerts"],
      ["/admin/arena/create", "/arena"],
    ] as const) {
      await page.goto(from);
      await expect(page).toHaveURL(to);
    }
  });

  test("every redirect of the route table ends at a declared page", async () => {
    const table = await readRouteTable();
    // Entries without a redirect yield an empty array, which flatMap drops, so only the
    // destinations remain.
    const targets = Object.values(table).flatMap((entry) => ("redirect" in entry ? [entry.redirect] : []));
    // The table may hold further keys; the test fails only if /login or a destination is not
    // itself a key.
    expect(Object.keys(table)).toEqual(expect.arrayContaining(["/login", ...targets]));
  });

  for (const [path, title] of [
    ["/home/invite", "Invite Friends"],
    ["/home/wallet/quon-recharge", "Quon Token Purchase Agreement"],
  ] as const) {
    test(`a user whose session is slow to renew stays on ${path}`, async ({ newPage }) => {
      const { session } = await createUser();
      // The expiry counts seconds from 1970, so 1 is long past and the app has to renew the
      // session at its start.
      const page = await newPage({ user: { session: { ...session, expires_at: 1 } } });
      // The renewal is held until the app has given up waiting and drawn its shell.
      await page.route("**/auth/v1/token*", async (route) => {
        await page.getByRole("navigation", { name: "Main navigation" }).waitFor();
        await route.continue();
      });
      // Registered before the navigation, so that the response cannot slip by unnoticed.
      const renewed = page.waitForResponse("**/auth/v1/token*");
      await page.goto(path);
      await expect(page.getByRole("heading", { name: title }).first()).toBeVisible();
      await renewed;
      // Checked again after the renewal, as the answer must not move the user elsewhere either.
      await expect(page).toHaveURL(path);
    });
  }

  test("an unknown path shows the 404 page, and going offline the banner", async ({ open }) => {
    const page = await open("/home/nowhere");
    await expect(notFound(page)).toBeVisible();

    const banner = page.getByText("Offline — waiting to reconnect…");
    await page.context().setOffline(true);
    await expect(banner).toBeVisible();
    await page.context().setOffline(false);
    await expect(banner).toBeHidden();

    await page.getByRole("link", { name: "Home" }).click();
    await expect(page).toHaveURL("/home");
  });

  test("contest administration opens with a platform grant for contests, until it is revoked", async ({
    open,
  }) => {
    const user = await createUser();
    await makePlatformAdmin(user, { scope_module: "contest" });
    const page = await open("/admin/arena", { user });
    await expect(page.getByRole("heading", { level: 1 })).toBeVisible();
    await expect(page).toHaveURL("/admin/arena");

    // Revoked behind the back of the open page; the reload makes the app look at the grant again.
    await sql`update admin_roles set revoked_at = now() where user_id = ${user.id}`;
    await page.reload();
    await expect(page).toHaveURL("/arena");
  });

  // Their own contexts: the journey fixture would fail on the very errors that these provoke.
  test("a tab that was not loaded before the connection went opens in its place once it is back", async ({
    browser,
  }) => {
    const context = await browser.newContext(contextOptions({}));
    const page = await context.newPage();
    await page.goto("/home/messages");
    const tabs = page.getByRole("navigation", { name: "Main navigation" });
    const openTab = (name: string) => tabs.getByRole("link", { name, exact: true }).click();
    const notice = page.getByRole("main").getByText("You're offline");
    const title = page.getByRole("main").getByRole("heading", { level: 1 });
    // The navigation has to be there before the connection is cut, or there would be no tabs to
    // tap.
    await tabs.waitFor();

    await context.setOffline(true);
    // Both start together, since the error may come before the click returns. Waiting for it makes
    // sure that one load has already failed when the tabs are tried.
    await Promise.all([
      context.waitForEvent("weberror"),
      page.getByRole("button", { name: "Scan QR" }).click(),
    ]);
    await openTab("Apps");
    await expect(notice).toBeVisible();
    // Between two tabs that cannot open, one that needs no connection must still work.
    await openTab("Home");
    await expect(page.getByRole("main").getByRole("textbox")).toBeVisible();
    await openTab("Create");
    await expect(notice).toBeVisible();

    // Nothing is tapped after this: Create, which showed the notice, has to open by itself.
    await context.setOffline(false);
    await expect(title).toHaveText("Create");
    await openTab("Apps");
    await expect(title).toHaveText("Zumi Apps Hub");
    await context.close();
  });

  test("code that could not be fetched ahead is fetched on the tap", async ({ newPage }) => {
    const page = await newPage();
    await page.route("**/assets/routeTable-*", (route) => route.abort());
    // Waiting for the failed request proves that fetching ahead was tried and lost before the tap.
    await Promise.all([page.waitForEvent("requestfailed"), page.goto("/home/messages")]);
    // Lifts the block, so that the request made by the tap can succeed.
    await page.unrouteAll();

    await page.getByRole("link", { name: "Apps", exact: true }).click();
    await expect(page.getByRole("heading", { name: "Zumi Apps Hub" })).toBeVisible();
  });

  test("on a desktop such a page comes back with the bar that belongs to it", async ({ browser }) => {
    const context = await browser.newContext(contextOptions({ screen: "desktop" }));
    const page = await context.newPage();
    await page.goto("/home/messages");
    const create = page.getByRole("navigation").getByRole("button", { name: "Create", exact: true });
    await create.waitFor();

    await context.setOffline(true);
    await create.click();
    await expect(page.getByRole("main").getByText("You're offline")).toBeVisible();
    await context.setOffline(false);
    // The bar has to come with the page once the connection is back, without a second click.
    await expect(page.getByRole("region", { name: "Publish" })).toBeVisible();
    await context.close();
  });

  test("code that a bad connection holds back costs only its own part of a page", async ({ browser }) => {
    const [user, friend] = await Promise.all([createUser(), createUser()]);
    const chat = await createDirectChat(user, friend);
    await addMessage(chat, friend, "Hello");
    const context = await browser.newContext(contextOptions({ user }));
    const page = await context.newPage();
    // These two pieces stay blocked for the whole test, while the rest of the chat loads.
    await page.route(/EmojiPanel|ConfirmDialog/, (route) => route.abort());
    await page.goto(`/chat/${chat}`);
    const field = page.getByRole("textbox", { name: "Message" });
    // The unsent draft is the witness: it would be lost if a failed piece took the whole page with
    // it.
    await field.fill("Dear Ben");

    const emoji = page.getByRole("button", { name: "Emoji" });
    await emoji.click();
    await expect(page.getByText("This couldn't be opened.")).toBeVisible();
    await expect(emoji).toBeVisible();

    // The browser asks in place of the dialog.
    page.once("dialog", (dialog) => dialog.accept());
    await page.getByRole("button", { name: "More" }).first().click();
    await page.getByRole("menuitem", { name: "Clear messages" }).click();
    await expect(page.getByText("Hello")).toBeHidden();
    // Both failures are over by now, and the draft has outlasted them.
    await expect(field).toHaveValue("Dear Ben");
    await context.close();
  });

  test("a sheet whose code does not arrive says so at each press", async ({ browser }) => {
    const context = await browser.newContext(contextOptions({ user: await createUser() }));
    const page = await context.newPage();
    await page.route(/NewConversationSheet/, (route) => route.abort());
    await page.goto("/home/messages");
    const notice = page.getByText("This couldn't be opened.");
    // The notices add up, one after the first press and two after the second. A count still at one
    // would mean that the second press failed silently.
    for (const count of [1, 2]) {
      await page.getByRole("button", { name: "New Conversation" }).click();
      await expect(notice).toHaveCount(count);
    }
    await context.close();
  });

  test("a page whose code does not arrive offers a reload, and its report leads nobody there", async ({
    browser,
  }) => {
    // A user agent of its own lets the query below pick out this visitor's reports from those of
    // other tests.
    const userAgent = `Visitor ${randomUUID().slice(0, 8)}`;
    // The stored path, the referrer, the query and the fragment all carry the word secret, so one
    // search of the reports covers them all.
    const lastPath = { "zumi:last-path": "/home/activity/secret/details" };
    const context = await browser.newContext({ ...contextOptions({ stored: lastPath }), userAgent });
    const page = await context.newPage();
    // Blocks the code of this page only, so that the rest of the app can start and report the
    // failure.
    await page.route("**/assets/FeaturePage-*", (route) => route.abort());
    await page.goto("/feature/short-video?refresh_token=secret#secret", {
      referer: `${backend.appUrl}/home/activity/secret`,
    });
    await expect(page.getByRole("alert")).toContainText("This page couldn't be shown");

    // Sorting by event_type puts boot_start before window_error, whichever was written first.
    const reports = () =>
      sql`select * from mobile_diagnostics where user_agent = ${userAgent} order by event_type`;
    // Addresses are reported as route patterns: /home/activity/secret becomes
    // /home/activity/:sessionId, and the query and the fragment are gone.
    const about = {
      href: `${backend.appUrl}/feature/:name`,
      referrer: `${backend.appUrl}/home/activity/:sessionId`,
      storage: { lastPath: "/home/activity/:sessionId/details" },
    };
    // Polled, because the reports arrive some time after the alert. The match ignores columns that
    // it does not name, but an extra row fails it.
    await expect.poll(reports).toMatchObject([
      { event_type: "boot_start", severity: "info", user_id: null, context: about },
      { event_type: "window_error", severity: "fatal", route: "/feature/:name", context: about },
    ]);
    // Searches the complete rows, including the columns that the match above passes over.
    expect(JSON.stringify(await reports())).not.toContain("secret");

    // The block has to go first, or the reload would end at the same alert.
    await page.unrouteAll();
    await page.getByRole("button", { name: "Reload" }).click();
    await expect(page.getByRole("heading", { name: "Short Video", level: 1 })).toBeVisible();
    await context.close();
  });
});

test.describe("in the phone app", () => {
  // Puts both tokens of an existing session into the query, so that opening the link signs its
  // user in.
  const handOffLink = ({ session }: TestUser) =>
    `zephachat://auth/callback?access_token=${session.access_token}&refresh_token=${session.refresh_token}`;

  test("the first start asks for permissions, once", async ({ newPage }) => {
    const page = await newPage({ permissions: ["microphone"] });
    const phone = await runAsPhoneApp(page, {
      firstStart: true,
      answers: { "Camera.requestPermissions": { camera: "denied" } },
    });
    // Granting the request also changes the later status answer. The battery row therefore offers
    // Enable until the request is made and reads Granted afterwards.
    phone.answers["BatteryOpt.requestIgnore"] = () => {
      phone.answers["BatteryOpt.isIgnoringBatteryOptimizations"] = { value: true };
      return { value: true };
    };
    await page.goto("/join?ref=21150001234");
    await expect(page).toHaveURL("/welcome-permissions");

    // Matches only the start of the name, because the button's accessible name ends with its
    // state, such as Granted or Denied.
    const row = (name: string) => page.getByRole("button", { name: new RegExp(`^${name}`) });
    await expect(row("Battery")).toContainText("Enable");
    await page.getByRole("button", { name: "Allow all" }).click();
    await expect(row("Battery")).toHaveAccessibleName(/Granted$/);
    // The refused camera must not keep the other permissions from being granted.
    await expect(row("Camera")).toHaveAccessibleName(/Denied$/);
    for (const name of ["Microphone", "Notifications", "Location", "Contacts"]) {
      await expect(row(name)).toHaveAccessibleName(/Granted$/);
    }

    // The invitation that opened the app is not lost.
    await page.getByRole("button", { name: "Continue to app" }).click();
    await expect(page).toHaveURL("/home?ref=21150001234");
    expect(await stored(page, "zumi_ref_code")).toBe("21150001234");
    // Once the permissions have been asked for, their page leads home, and an unknown path gets
    // its 404 page instead of the questions.
    await page.goto("/welcome-permissions");
    await expect(page).toHaveURL("/home");
    await page.goto("/nowhere");
    await expect(notFound(page)).toBeVisible();
  });

  test("notifications, links, shares and the network reach the app, also when a plugin fails", async ({
    newPage,
  }) => {
    const page = await newPage();
    // The rejected keyboard call is the failing plugin; everything that follows has to work in
    // spite of it.
    const phone = await runAsPhoneApp(page, {
      platform: "ios",
      answers: { "Keyboard.setAccessoryBarVisible": () => Promise.reject(new Error("refused")) },
    });
    const tap = (path: string) =>
      phone.emit("PushNotifications.pushNotificationActionPerformed", { notification: { data: { path } } });
    await page.goto("/nowhere");
    // The splash screen must go even on a path that does not exist. Waiting for it also keeps the
    // events below from being sent before the app has got that far.
    await expect.poll(() => phone.calls).toContain("SplashScreen.hide");

    await phone.emit("Network.networkStatusChange", { connected: false });
    await expect(page.getByText("Offline — waiting to reconnect…")).toBeVisible();

    // A path that starts with two slashes names another host, so the app must not follow it. The
    // back button below proves that the tap left no history entry: one step back from Short Video
    // is the 404 page of /nowhere.
    await tap("//evil.example");
    await phone.emit("App.appUrlOpen", { url: "https://zumi.example/feature/short-video" });
    await expect(page.getByRole("heading", { name: "Short Video", level: 1 })).toBeVisible();
    await phone.emit("App.backButton", { canGoBack: true });
    await expect(notFound(page)).toBeVisible();

    await tap("/feature/myai-meeting");
    await expect(page).toHaveURL("/feature/myai-meeting");

    const share = { text: "Look", files: [{ name: "a.txt", mime: "text/plain", base64: btoa("hello") }] };
    // Set before the event is emitted, so that the app finds the payload whenever it asks for it.
    phone.answers["ShareReceiver.getSharedPayload"] = { payload: share };
    // An init script runs only in documents loaded from now on, so the listener exists once the
    // share has loaded the page anew. It writes the path, the text and the file's content to local
    // storage, where the test can poll for them.
    await page.addInitScript(() => {
      addEventListener("zumi:shared", async (event) => {
        if (!(event instanceof CustomEvent)) return;
        localStorage.setItem(
          "shared",
          `${location.pathname} ${event.detail.text} ${await event.detail.files[0].text()}`,
        );
      });
    });
    await phone.emit("ShareReceiver.shared", share);
    await expect(page).toHaveURL("/share-in");
    // The file's content was given in base64 and must arrive decoded, as hello.
    await expect.poll(() => stored(page, "shared")).toBe("/share-in Look hello");
  });

  test("the push token moves to the user whom a verification link signs in", async ({ newPage }) => {
    const [first, second] = await Promise.all([createUser(), createUser()]);
    const page = await newPage({ user: first });
    const phone = await runAsPhoneApp(page);
    // Looks the token up whoever holds it, so a row left behind for the first user would show as a
    // second row.
    const holders = () => sql`select user_id, platform from device_tokens where token = ${phone.pushToken}`;
    const visited: string[] = [];
    // Listens from before the first navigation, so that addresses the page merely passes through
    // are recorded too.
    page.on("framenavigated", (frame) => visited.push(frame.url()));

    await page.goto("/home");
    await expect.poll(holders).toEqual([{ user_id: first.id, platform: "android" }]);

    await phone.emit("App.appUrlOpen", { url: handOffLink(second) });
    // Someone else is already signed in, so the app asks before it switches.
    await page.getByRole("button", { name: "Switch account" }).click();
    await expect.poll(holders).toEqual([{ user_id: second.id, platform: "android" }]);
    // The address has to end right after callback, without the query that the link carried.
    await expect.poll(() => visited).toContainEqual(expect.stringMatching(/\/auth\/callback$/));
    // Both parameters of the link have token in their names, so this one word finds either of them
    // in any visited address.
    expect(visited.join()).not.toContain("token");
  });

  for (const network of ["with", "without"]) {
    test(`a phone on which a user signs out ${network} a network gets no more of their notifications`, async ({
      newPage,
    }) => {
      const page = await newPage({ user: await createUser() });
      const phone = await runAsPhoneApp(page);
      // Selects no columns, since only the number of rows counts.
      const saved = () => sql`select from device_tokens where token = ${phone.pushToken}`;
      await page.goto("/home/settings");
      await expect.poll(saved).toHaveLength(1);

      phone.answers["PushNotifications.register"] = {};
      await page.reload();
      await page.getByRole("button", { name: "Log Out" }).click();
      // The first registration belongs to the first load, the second to the reload. Waiting for
      // both keeps a late registration from overlapping with the sign-out.
      await expect
        .poll(() => phone.calls.filter((call) => call === "PushNotifications.register"))
        .toHaveLength(2);
      // Cut only now, when the page and its logout dialog have loaded; in the other run the
      // connection simply stays on.
      await page.context().setOffline(network === "without");
      await page.getByRole("button", { name: "Logout" }).click();
      await expect(page).not.toHaveURL("/home/settings");
      // The phone itself must unregister in both runs, even when the server is out of reach.
      await expect.poll(() => phone.calls).toContain("PushNotifications.unregister");

      // Without a network the row cannot be deleted yet and is still there. The sign-out has to be
      // made good at the next start with a connection.
      if (network === "without") {
        expect(await saved()).toHaveLength(1);
        await page.context().setOffline(false);
        await page.reload();
      }
      await expect.poll(saved).toHaveLength(0);
    });
  }

  test("only someone else's message in a chat that is not muted makes a sound, also for a user who signed in after the start", async ({
    newPage,
  }) => {
    const [user, friend] = await Promise.all([createUser(), createUser()]);
    const chat = await createDirectChat(user, friend);
    const page = await newPage();
    const phone = await runAsPhoneApp(page);
    // Keeps the received frames, so that the test can tell that a message has arrived even when it
    // causes no sound.
    const frames: string[] = [];
    page.on("websocket", (socket) =>
      socket.on("framereceived", ({ payload }) => frames.push(String(payload))),
    );
    // The channel and the text have to occur in the same frame, so that traffic on other channels
    // does not count.
    const heard = (text: string) =>
      frames.some((frame) => frame.includes(newsChannelOf(user)) && frame.includes(text));
    // Wraps play to note a sound only once its promise resolves, which does not happen when the
    // browser blocks playback. Each sound adds one ♪, so two sounds would read ♪♪.
    await page.addInitScript(() => {
      const { play } = HTMLMediaElement.prototype;
      HTMLMediaElement.prototype.play = function () {
        return play
          .call(this)
          .then(() => localStorage.setItem("played", `${localStorage.getItem("played") ?? ""}♪`));
      };
    });
    await page.goto("/login");
    // Makes sure that the phone's start has reached the push permissions while nobody is signed
    // in.
    await expect.poll(() => phone.calls).toContain("PushNotifications.checkPermissions");
    await phone.emit("App.appUrlOpen", { url: handOffLink(user) });
    await answer(page, "Sign in");
    await expect(page).toHaveURL("/home");
    // The reply on the user's channel shows that the subscription is answered; a message sent
    // earlier could be missed.
    await expect.poll(() => heard("phx_reply")).toBe(true);
    // No sound plays before the first touch.
    await page.keyboard.press("a");

    await addMessage(chat, user, "Mine");
    // Silence proves something only after the message has arrived, so its frame is awaited before
    // the notes are read.
    await expect.poll(() => heard("sender_id")).toBe(true);
    expect(await stored(page, "played")).toBeNull();
    await addMessage(chat, friend, "Theirs");
    await expect.poll(() => stored(page, "played")).toBe("♪");

    await page.getByRole("link", { name: "Messages" }).click();
    await page.getByRole("link", { name: friend.displayName }).click();
    await chooseFromMenu(page, "Mute notifications");
    await addMessage(chat, friend, "Quietly");
    // Again the arrival comes first; the single ♪ after it then means that the muted chat stayed
    // silent.
    await expect(message(page, "Quietly")).toBeVisible();
    expect(await stored(page, "played")).toBe("♪");
  });
});

test("a picture and a long text that another app shares with the installed web app reach the share page", async ({
  open,
}) => {
  const page = await open("/feature/any");
  // Nine characters repeated 400 times make 3,600. At nine characters each when percent-encoded,
  // they would take 32,400 in an address.
  const recipe = "媽媽的滷肉飯食譜。".repeat(400);
  await page.evaluate(async (text) => {
    await navigator.serviceWorker.register("/share-target.js");
    // The worker has to control the page before the form is sent, or the POST would go past it to
    // the server.
    await new Promise((resolve) => navigator.serviceWorker.addEventListener("controllerchange", resolve));

    const form = document.createElement("form");
    Object.assign(form, { method: "POST", action: "/share-in", enctype: "multipart/form-data" });
    form.innerHTML = `<input name="text" value="${text}"><input type="file" name="files">`;
    // A script cannot give a file input a path, but it can assign it the FileList of a
    // DataTransfer.
    const files = new DataTransfer();
    files.items.add(
      new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], "海.svg", { type: "image/svg+xml" }),
    );
    // The markup ends without whitespace, so lastChild is the file input.
    Object.assign(form.lastChild ?? {}, { files: files.files });
    // A form that is not part of the document cannot be submitted.
    document.body.append(form);
    form.submit();
  }, recipe);
  await expect(page.getByLabel("Caption")).toHaveValue(recipe);
  await expect(page.locator('img[src^="blob:"]')).toBeAttached();
});
