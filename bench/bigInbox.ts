/*
 * Checks that opening a mailbox does not slow down with the mail of other users. A browser first
 * opens Letterloom once and its email requests are noted. Two backends are then filled, with a
 * thousand and with a million mails, and the noted requests are repeated on both for the user who
 * is to read there. The figure is the ratio of the two times.
 */
import assert from "node:assert/strict";
import type { Sql } from "postgres";
import { createMailUser } from "../local-backend/testing/features/letterloom.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { startBackendFilledBy } from "./tools/filledBackend.ts";
import { requestsOfScreen } from "./tools/requests.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 100;

/** The mail of strangers, two mails to a thread. The demo user has only their seeded threads. */
const fillWithMail = (mails: number) => (sql: Sql) =>
  sql.begin(async (tx) => {
    // Replica mode skips ordinary triggers and foreign key checks, so the made-up strangers need
    // no user rows. `local` ends the mode with the transaction.
    await tx`set local session_replication_role = replica`;
    // Integer division forms the groups: mails 2 and 3 share thread 1, and mails 200 to 299 share
    // one stranger. As 100 is even, the two mails of a thread get the same stranger.
    const series = tx`
      generate_series(1, ${mails}::integer) as n,
      lateral (select lpad(to_hex(n / 2), 32, '0')::uuid as thread, md5((n / 100)::text)::uuid as stranger) as owner`;
    // Each thread id occurs for two values of n, so only the even one inserts the thread.
    await tx`
      insert into email_threads (id, user_id, gmail_thread_id, ai_priority)
      select thread, stranger, n, 'low' from ${series} where n % 2 = 0`;
    await tx`
      insert into email_messages (user_id, thread_id, gmail_message_id, gmail_thread_id, from_addr)
      select stranger, thread, n, n, 'someone@example.com' from ${series}`;
  });

/** The reads that Letterloom's home really makes, to be repeated for another user. */
async function recordReads() {
  await using browser = await launchBrowser();
  const user = await createMailUser();
  const page = await browser.newPage({ user });
  const urls = await requestsOfScreen(page, "/home/apps/letterloom", page.getByText("No mail yet"));
  const paths = urls
    .filter((url) => url.pathname.includes("/email_"))
    .map((url) => url.pathname + url.search);
  return (userId: string) => [...new Set(paths)].map((path) => path.replaceAll(user.id, userId));
}

export async function measure(): Promise<Figure[]> {
  const reads = await recordReads();
  await using small = await startBackendFilledBy(fillWithMail(1000));
  await using large = await startBackendFilledBy(fillWithMail(1_000_000));

  // The reads of one opening run at once, as a page would send them. The assertion fails if they
  // all come back empty, or if none were recorded, so an opening without any mail is not timed as
  // a fast one.
  const openOn = ({ userId, read }: typeof small) =>
    timed(async () => assert(Math.max(...(await Promise.all(reads(userId).map(read)))) > 0));
  const [million, thousand] = await compare(openOn(large), openOn(small), ROUNDS);
  return [
    {
      name: "Opening Letterloom with a million mails of others, against a thousand",
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    },
  ];
}
