/*
 * Measures how long the mail sync takes to summarise new mails when each answer of the language
 * model takes seconds. A local server plays the model, a host of its own is pointed at it, and
 * three mailboxes of unequal size are filled before the job runs. While it runs, the database is
 * polled for the summary text that the server gives, which yields one time for the smallest
 * mailbox and one for all three.
 */
import { setTimeout as sleep } from "node:timers/promises";
import { runJobOn } from "../local-backend/jobs.ts";
import { listen } from "../local-backend/listen.ts";
import { deliverMail } from "../local-backend/stand-ins/gmail.ts";
import { bindNewMailbox } from "../local-backend/testing/boundMailbox.ts";
import { startOwnHost } from "../local-backend/testing/ownHost.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import type { Figure } from "./tools/figure.ts";

const MODEL_MS = 3000;
/** The mails of three mailboxes. None has more than the model summarises for one user in a day. */
const HUGE = 200;
const MIDDLING = 90;
const SMALL = 10;

/** Speaks as a language model does, but takes its time. */
async function startSlowModel() {
  const { server, port, close } = await listen();
  server.on("request", async (_, response) => {
    // Each request sleeps by itself, so calls made side by side do not hold each other up.
    await sleep(MODEL_MS);
    const message = { content: JSON.stringify({ ai_summary: "Done.", ai_priority: "low" }) };
    response.setHeader("content-type", "application/json").end(JSON.stringify({ choices: [{ message }] }));
  });
  return { url: `http://127.0.0.1:${port}`, [Symbol.asyncDispose]: close };
}

export async function measure(): Promise<Figure[]> {
  await using model = await startSlowModel();
  const host = await startOwnHost({ LLM_BASE_URL: model.url, LLM_MODEL: "slow" });
  // Disposal goes in reverse order, so the host stops before the model that it calls is closed.
  await using _ = { [Symbol.asyncDispose]: host.stop };
  const { sql } = host;

  async function fill({ id }: { id: string }, mails: number) {
    const mailbox = await bindNewMailbox(sql, id);
    for (let n = 0; n < mails; n++) {
      await deliverMail(sql, { mailbox, from: "bob@gmail.com", subject: `Mail ${n}`, text: "Noon?" });
    }
  }
  await fill(demoUsers.wei, HUGE);
  await fill(demoUsers.sofia, MIDDLING);
  await fill(demoUsers.kenji, SMALL);
  // As after a first pull, so that every mail counts as new.
  await sql`update private.mailbox_tokens set sync_cursor = '0'`;

  const start = performance.now();
  const summarised = async (userId: string | null, mails: number) => {
    // A null user falls back to the row's own `user_id`, which counts the threads of all users.
    const count = () => sql`
      select from email_threads where ai_summary = 'Done.' and user_id = coalesce(${userId}, user_id)`;
    while ((await count()).length < mails) await sleep(200);
    return (performance.now() - start) / 1000;
  };
  // The polling starts along with the job, so the small mailbox's end is noted while the others
  // are still being worked on.
  const [small, all] = await Promise.all([
    summarised(demoUsers.kenji.id, SMALL),
    summarised(null, HUGE + MIDDLING + SMALL),
    runJobOn(host, "gmail-sync"),
  ]);
  const note = `with a model that takes ${MODEL_MS / 1000} s a call`;
  // At one call for each mail, 300 mails would take 900 s in a row, so 60 s needs at least 15
  // calls at a time. Ten mails in a row would take 30 s, over the small mailbox's 20.
  return [
    { name: "Working on 300 new mails", value: all, atMost: 60, unit: "s", note },
    {
      name: `A mailbox with ${SMALL} of them, beside one with ${HUGE}`,
      value: small,
      atMost: 20,
      unit: "s",
      note,
    },
  ];
}
