/*
 * Checks that one person's act causes no more requests when 200 people are present than when 10
 * are. Each kind of act prepares its own meeting, live room or auction, opens a page for somebody
 * present, and lets `requestsOf` watch that page while the act happens. What the page asks for is
 * multiplied by the number present. The difference between the two sizes is the figure.
 */
import type { Page } from "@playwright/test";
import { sql } from "../local-backend/testing/backend.ts";
import { openLiveRoom } from "../local-backend/testing/features/live.ts";
import { liveMeeting } from "../local-backend/testing/features/meetings.ts";
import { createAuction, createTrader } from "../local-backend/testing/features/numbers.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { type Browser, launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { requestsOfScreen, SETTLE_MS, watchBackend } from "./tools/requests.ts";

const FEW = 10;
const MANY = 200;

/** What whoever does something asks for it, the vendors included, and each of those present. One page stands for them all. */
async function requestsOf(present: number, one: Page, happen: () => Promise<number>) {
  // Lets the page finish its own opening first, whose requests would otherwise be counted as
  // caused by the act.
  await one.waitForTimeout(SETTLE_MS);
  // Watching starts before the act, since the page may react while `happen` is still waiting.
  const requests = watchBackend(one);
  const own = await happen();
  // If the act takes 1 request and the page reacts with 2, this gives 1 + 10 × 2 = 21 for few
  // people and 401 for many. With equal acts, the difference is zero only if the page asks for
  // nothing.
  return own + present * (await requests()).length;
}

async function meetingOf(present: number, browser: Browser) {
  const [host, member] = await Promise.all([createUser(), createUser()]);
  // The limit is 400 for both sizes, so the two meetings differ only in their crowd, which leaves
  // room for the member and a newcomer.
  const { id } = await liveMeeting(host, { max_audience: 2 * MANY, translation_enabled: true });
  await sql`update users set voice_id = ${`voice-${host.id}`} where user_id = ${host.id}`;
  // The crowd exists only as rows, without browsers. Its seats are held for an hour so that they
  // do not lapse during the measurement.
  await sql`
    with crowd as (
      insert into auth.users (email)
      select gen_random_uuid() || '@example.com' from generate_series(1, ${present}::integer) returning id
    )
    insert into private.act_seats (key, session_id, user_id, name, home, language, held_until)
    select gen_random_uuid(), ${id}, id, 'Pupil', '', 'en-US', now() + interval '1 hour' from crowd`;
  const page = await browser.newPage({ user: member });
  await page.goto(`/activity/${id}`);
  await page.getByRole("button", { name: "Leave" }).waitFor();
  return { id, host, page };
}

async function arrival(present: number, browser: Browser) {
  const { id, page } = await meetingOf(present, browser);
  const newcomer = await createUser();
  return requestsOf(present, page, async () => {
    const own = await browser.newPage({ user: newcomer });
    const urls = await requestsOfScreen(own, `/activity/${id}`, own.getByRole("button", { name: "Leave" }));
    return urls.length;
  });
}

async function phrase(present: number, browser: Browser) {
  const { id: session_id, host, page } = await meetingOf(present, browser);
  // The meeting's id makes the phrase unique, so the search of the records below finds nothing
  // from another meeting.
  const source_text = `第 ${session_id} 课`;
  return requestsOf(present, page, async () => {
    const body = { session_id, source_lang: "zh-CN", source_text };
    const { error } = await host.client.functions.invoke("activity-session-say", { body });
    if (error) throw error;
    await page.getByText(source_text, { exact: true }).waitFor();
    // Read only after the phrase stands on the page. Each record whose request contains the phrase
    // adds one to the single call of the function.
    const vendors =
      await sql`select from stand_ins.records where strpos(request ->> 'text', ${source_text}) > 0`;
    return 1 + vendors.length;
  });
}

/**
 * No crowd is created here: `present` serves only to multiply what the viewer's page asks for. The
 * same holds for `bid`.
 */
async function comment(present: number, browser: Browser) {
  const [room, viewer, author] = await Promise.all([
    createUser().then(openLiveRoom),
    createUser(),
    createUser(),
  ]);
  const page = await browser.newPage({ user: viewer });
  await page.goto(`/home/live/${room.id}`);
  await page.getByText("等待主播画面").waitFor();
  return requestsOf(present, page, async () => {
    const row = { room_id: room.id, user_id: author.id, content: "Hello" };
    await author.client.from("live_comments").insert(row).throwOnError();
    await page.getByRole("log").getByText(author.displayName).waitFor();
    return 1;
  });
}

async function bid(present: number, browser: Browser) {
  const [{ id }, bidder] = await Promise.all([createAuction(), createTrader({ usd: 9000 })]);
  const page = await browser.newPage();
  await page.goto(`/home/apps/marketplace/auction/${id}`);
  await page.getByText("No bids yet").waitFor();
  return requestsOf(present, page, async () => {
    const body = { auction_id: id, bid_amount_usd: 105, idempotency_key: crypto.randomUUID() };
    await bidder.client.functions.invoke("auction-bid", { body });
    // Seeing the count change shows that the bid was accepted and that the page has heard of it.
    // The requests are summed up only after that.
    await page.getByText("1 bid", { exact: true }).waitFor();
    return 1;
  });
}

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const figures: Figure[] = [];
  for (const [what, count] of Object.entries({ arrival, phrase, comment, bid })) {
    // The sizes run one after the other, each with newly made people and places, so neither adds
    // load to the other.
    const [few, many] = [await count(FEW, browser), await count(MANY, browser)];
    figures.push({
      name: `More requests for one ${what} with ${MANY} people present than with ${FEW}`,
      value: many - few,
      atMost: 0,
      note: `${many} against ${few}`,
    });
  }
  return figures;
}
