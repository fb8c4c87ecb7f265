/*
 * Checks that the app's reads stay fast while the tables behind them grow from a thousand rows to
 * a million. The requests are recorded once from real screens, grouped by screen and turned into
 * functions that write in another user's and chat's ids. Each group is then repeated straight
 * against a small and a large backend, and the ratio of the times becomes a figure. Recording has
 * to come first, since it supplies the paths that are timed.
 */
import assert from "node:assert/strict";
import { history } from "../e2e/fixtures/chat.ts";
import { createOperator } from "../local-backend/testing/features/admins.ts";
import { createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { startFilledBackend } from "./tools/filledBackend.ts";
import { requestsOfScreen } from "./tools/requests.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 100;
const SMALLEST_PAGE = 20;

type Ids = { userId: string; chatId: string };

/**
 * Notes the reads that the app really makes of the growing tables, to be repeated for another user and chat.
 * They are timed without the browser, whose own time would hide a slow query.
 */
async function recordReads() {
  await using browser = await launchBrowser();
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(user, friend);
  // Each screen has a page of its own, so that requests recorded at the same time do not get mixed
  // up.
  const [chatPage, walletPage] = await Promise.all([browser.newPage({ user }), browser.newPage({ user })]);
  const [feedPage, hubPage] = await Promise.all([browser.newPage({ user }), browser.newPage({ user })]);
  const [chat, wallet, feed, hub] = await Promise.all([
    requestsOfScreen(chatPage, `/chat/${chatId}`, history(chatPage)),
    requestsOfScreen(walletPage, "/home/wallet/main/history", walletPage.getByRole("heading", { level: 1 })),
    requestsOfScreen(feedPage, "/home/create", feedPage.getByRole("button", { name: "Like" }).first()),
    requestsOfScreen(hubPage, "/home/meeting", hubPage.getByText("No activities yet")),
  ]);

  // Keeps the requests whose path matches and which carry a `select` parameter, each distinct
  // address once. The recorded user's and chat's ids are replaced wherever they stand in the
  // address, in filters as well as in the path.
  function readsOf(urls: URL[], tables: RegExp) {
    const reads = urls.filter((url) => tables.test(url.pathname) && url.searchParams.has("select"));
    const paths = [...new Set(reads.map((url) => url.pathname + url.search))];
    return (ids: Ids) =>
      paths.map((path) => path.replaceAll(user.id, ids.userId).replaceAll(chatId, ids.chatId));
  }
  return {
    "Opening a chat": readsOf(chat, /\/chat_(conversations|members|messages)$/),
    "Opening the wallet history": readsOf(wallet, /ledger|wallet_history/),
    "Opening a feed": readsOf(feed, /\/posts$/),
    "Opening the meeting hub": readsOf(hub, /\/act_sessions$/),
    "Opening a pool's ledger": await recordPoolLedgerRead(browser),
  };
}

/** A pool's ledger is a wallet's like any other, so its read is repeated for the user with the long history. */
async function recordPoolLedgerRead(browser: Awaited<ReturnType<typeof launchBrowser>>) {
  const page = await browser.newPage({ user: await createOperator() });
  await page.goto("/home/admin/platform?group=finance");
  // The wait is set up before the click. If the click came first, the request could be sent before
  // anything listened for it.
  const [request] = await Promise.all([
    page.waitForRequest((sent) => sent.url().includes("/quon_wallet_ledger") && sent.method() === "GET"),
    page.getByRole("button", { name: /STO Asset Pool/ }).click(),
  ]);
  const url = new URL(request.url());
  // All calls change the same URL object, but each returns its finished string at once, so calls
  // for different backends cannot disturb each other. `set` replaces the pool's own filter and
  // leaves the other parameters as the console sent them.
  return ({ userId }: Ids) => {
    url.searchParams.set("user_id", `eq.${userId}`);
    return [url.pathname + url.search];
  };
}

export async function measure(): Promise<Figure[]> {
  const screens = await recordReads();
  await using small = await startFilledBackend(1000);
  await using large = await startFilledBackend(1_000_000);

  const figures: Figure[] = [];
  for (const [screen, reads] of Object.entries(screens)) {
    const openOn = (backend: typeof small) =>
      timed(async () => {
        // The backend itself serves as the ids, since it carries the `userId` and `chatId` of its
        // filled data.
        const counts = await Promise.all(reads(backend).map(backend.read));
        // Only the largest count must reach 20, as a screen may also read something short, such as
        // the chat itself beside its messages. If no read was recorded, `Math.max` gives -Infinity
        // and the assertion fails too.
        assert(Math.max(...counts) >= SMALLEST_PAGE, `${screen} must read a full page`);
      });
    const [million, thousand] = await compare(openOn(large), openOn(small), ROUNDS);
    figures.push({
      name: `${screen} with a million rows in the table, against a thousand`,
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    });
  }
  return figures;
}
