/*
 * Plays a new release under pages that are already open, and checks that calls and navigation
 * survive it. openEarlier loads a page and waits until the code for calls has arrived; release
 * then makes the old files vanish until the page is loaded anew, so it has to come second. Both
 * find files through the build's list of modules, since file names differ between builds. The last
 * test checks the build itself: the call libraries must stand in files that the app's own code
 * does not touch.
 */
import { expect, type Page } from "@playwright/test";
import { z } from "zod";
import { createMyAIChat, storedMessages } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import type { Device } from "../fixtures/device.ts";
import { test } from "../fixtures/test.ts";

/**
 * Named by its module, as the build's list has it; fileWith turns this into the file to look for.
 */
const CALL_CODE = "src/calls/signalling/placeCall.ts";
const MEDIA_LIBRARY = /agora-rtc-sdk-ng/;
const RECOGNITION_LIBRARY = /@elevenlabs/;
/** Plays the media library here, which stays where it is. */
const STAND_IN = "src/core/rtc/standInEngine.ts";

/** The files of the build, with the modules that each holds. */
async function filesOf(page: Page) {
  const reply = await page.request.get("/modules.json");
  // The parse throws if the list is not a record of string arrays, so a changed format shows up
  // here.
  return Object.entries(z.record(z.string(), z.array(z.string())).parse(await reply.json()));
}

async function fileWith(page: Page, module: string) {
  const [file] = (await filesOf(page)).find(([, modules]) => modules.includes(module)) ?? [];
  if (!file) throw new Error(`The build lacks ${module}.`);
  return file;
}

/** A page that has fetched the tabs and what a call needs, but nothing behind its links. */
async function openEarlier(newPage: (device: Device) => Promise<Page>, path: string, device: Device) {
  const page = await newPage(device);
  // Runs before the page's own scripts, so they see a connection that saves data from the start.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, "connection", { value: { saveData: true } }),
  );
  await page.goto(path);
  const callCode = await fileWith(page, CALL_CODE);
  // The browser's resource entries hold full addresses, so the file's name is looked for within
  // them.
  await expect
    .poll(() => page.evaluate(() => performance.getEntriesByType("resource").map(({ name }) => name)))
    .toContainEqual(expect.stringContaining(callCode));
  return page;
}

/** From now on the host has another release, whose files the page gets once it is loaded anew. */
async function release(page: Page) {
  // Looked up before the routes change, because this file must go on being served.
  const kept = await fileWith(page, STAND_IN);
  let isLoadedAnew = false;
  await page.route("**/*", async (route) => {
    const { pathname } = new URL(route.request().url());
    // Stays true after the first navigation, from which point requests pass through untouched.
    isLoadedAnew ||= route.request().isNavigationRequest();
    if (isLoadedAnew) return route.fallback();
    if (pathname.startsWith("/assets/") && pathname !== kept) return route.fulfill({ status: 404 });
    if (pathname !== "/") return route.fallback();
    // Navigations have left above, so this is the page itself fetching "/". It gets the real reply
    // with another script name, such as index-1-later.js for index-1.js, which tells it of a new
    // release.
    const reply = await route.fetch();
    const body = (await reply.text()).replace(/(<script type="module"[^>]* src="[^"]*)\.js/, "$1-later.js");
    return route.fulfill({ response: reply, body });
  });
}

test("tabs of the release before call each other, and open what they had not fetched", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [caller, callee] = await Promise.all([
    openEarlier(newPage, "/home/dial", { user: ann }),
    openEarlier(newPage, "/home/messages", { user: ben, screen: "desktop" }),
  ]);
  await Promise.all([release(caller), release(callee)]);

  for (const digit of ben.zumiNumber) await press(caller, digit);
  await press(caller, "Call");
  await press(callee, "Accept");
  await expect(caller.getByRole("dialog", { name: `Zumi:${ben.zumiNumber}` })).toContainText("Connected");
  await press(caller, "End call");
  await expect(callee.getByRole("dialog")).toBeHidden();

  // The code behind this link was not fetched and now gives 404, so the page can only get there by
  // loading anew.
  await button(callee, "Settings").first().click();
  await expect(callee).toHaveURL("/home/settings");
  await expect(callee.getByRole("heading", { name: "Settings", level: 1 })).toBeVisible();
});

test("such a page waits for the end of a talk with My AI, and gets the text that was meant for it", async ({
  newPage,
}) => {
  const user = await createUser();
  const chat = await createMyAIChat(user);
  const page = await openEarlier(newPage, "/home/apps/marketplace", { user, screen: "desktop" });
  await press(page, "AI Call");
  // Minimizing keeps the talk going while the page below can be used.
  await press(page, "Minimize");
  await release(page);

  await page.getByRole("searchbox", { name: "Search numbers" }).fill("29990009999");
  await button(page, /Quote/).click();
  // During the talk the page only tells of the update; loading anew would cut the call off.
  await expect(page.getByText("Zumi has been updated")).toBeVisible();
  await button(page, "Return to AI call").click();
  await press(page, "Hang up");
  await expect(page).toHaveURL(`/home/messages/chat/${chat}`);
  // The quoted number was chosen before the reload, so finding it stored in the chat shows that it
  // was carried across.
  await expect
    .poll(async () => (await storedMessages(chat)).map(({ content }) => content))
    .toContainEqual(expect.stringContaining("29990009999"));
});

test("the libraries of calls are files of their own, whose names no release changes", async ({ newPage }) => {
  const page = await newPage();
  const files = await filesOf(page);
  for (const library of [MEDIA_LIBRARY, RECOGNITION_LIBRARY]) {
    // Takes the first file that holds the library and gathers the rest; a library split over two
    // files would leave one in others.
    const [[file = "", modules = []] = [], ...others] = files.filter(([, held]) =>
      held.some((module) => library.test(module)),
    );
    expect(others).toEqual([]);
    // A module of the app in this file would change its content, and with it the name, from
    // release to release.
    expect(modules.filter((module) => !module.startsWith("node_modules/"))).toEqual([]);
    // An import from a neighbouring file would carry that file's changing name into this one. The
    // bundler's runtime is the one exception.
    expect(await (await page.request.get(file)).text()).not.toMatch(/\bfrom ?"\.\/(?!rolldown-runtime)/);
  }
});
