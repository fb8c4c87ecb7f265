import { expect, test } from "vitest";
import { connect } from "../../../local-backend/database/openDatabase.ts";
import { runJobOn } from "../../../local-backend/jobs.ts";
import { deliverMail, sentMails } from "../../../local-backend/stand-ins/gmail.ts";
import { startKillableHost } from "../../../local-backend/testing/killableHost.ts";
import { demoUsers } from "../../seed/core.ts";

const { alice } = demoUsers;

/** Where the host dies: at a stage that a lock holds up, the last time with the answer sent but not noted. */
const DEATHS = [
  { stage: "summary", lock: "stand_ins.records in exclusive mode" },
  { stage: "card", lock: "private.email_pushes in access exclusive mode" },
  { stage: "answer", lock: "user_wallets in access exclusive mode" },
  { stage: "sending", lock: "stand_ins.gmail_mails in exclusive mode" },
  { stage: "sending", lock: "stand_ins.gmail_mails in exclusive mode", isSent: true },
];

test("a host that dies at every stage in turn finishes a mail once", { timeout: 180_000 }, async () => {
  await using host = await startKillableHost("http://localhost");
  const open = () => connect(host.address().databaseUrl, 1);
  let sql = open();
  const run = (job: string) => runJobOn({ ...host.address(), sql }, job);
  const untilHeldUp = () =>
    expect.poll(() => sql`select from pg_locks where not granted`, { timeout: 30_000 }).toHaveLength(1);

  const [{ address }] = await sql<[{ address: string }]>`
    update private.mailbox_tokens set bound_at = now() - interval '1 hour' returning address`;
  await sql`insert into user_email_delegate_rules (user_id, enabled) values (${alice.id}, true)`;
  await deliverMail(sql, { mailbox: address, from: "bob@gmail.com", subject: "Urgent lunch", text: "Noon?" });

  for (const { stage, lock, isSent } of DEATHS) {
    const holder = open();
    await holder.unsafe(`begin; lock table ${lock}`).simple();
    // The sync would also be held up where it releases the weekend's mail.
    const death = expect(run(stage === "summary" ? "gmail-sync" : "gmail-work")).rejects.toThrow();
    await untilHeldUp();
    expect(await sql`select stage from email_work`).toEqual([{ stage }]);
    if (isSent) {
      await open().unsafe("begin; select from email_work for update").simple();
      await holder`rollback`;
      await expect.poll(() => sentMails(sql, address)).toHaveLength(1);
      await untilHeldUp();
    }
    await host.kill();
    await death;
    await host.restart();
    sql = open();
    await sql`update email_work set free_at = '-infinity'`;
  }

  await run("gmail-work");
  expect(await sql`select from email_work`).toEqual([]);
  expect(await sentMails(sql, address)).toMatchObject([{ to: "bob@gmail.com", subject: "Re: Urgent lunch" }]);
  expect(await sql`select ai_summary, ai_priority from email_threads where subject = 'Urgent lunch'`).toEqual(
    [{ ai_summary: "Noon?", ai_priority: "need_action" }],
  );
  expect(
    await sql`select from chat_messages where content_type = 'email_notification' and content = 'Noon?'`,
  ).toHaveLength(1);
  await sql.end();
});
