import type { ISql } from "postgres";
import { z } from "zod";
import { bareAddress } from "../_shared/catalogues/bareAddress.ts";
import { DEFAULT_PUSH_RULES } from "../_shared/catalogues/mailPushRules.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import type { Settings } from "../_shared/settings.ts";
import { sideBySide, takeFrom } from "../_shared/sideBySide.ts";
import { ZONES } from "./classification.ts";
import { noSuchMail } from "./openThread.ts";
import { localTime, obstacleTo, type RatedMail, timeZoneOf } from "./pushRules.ts";

type Backend = { sql: ISql; settings: Settings };

type StoredMail = {
  user_id: string;
  thread_id: string;
  from_addr: string;
  subject: string | null;
  summary: string | null;
  sender_role: string | null;
  zone: string | null;
  ai_priority: string | null;
  answered_by: string | null;
  time_zone: string | null;
  rules: typeof DEFAULT_PUSH_RULES | null;
  whitelist_contacts: string[] | null;
  blacklist_contacts: string[] | null;
};

/** The chat's card knows fewer roles and priorities than a thread. */
const CARD_ROLES: Record<string, string> = {
  personal: "personal",
  privacy: "personal",
  notification: "notification",
};
const CARD_PRIORITIES: Record<string, RatedMail["priority"]> = {
  need_action: "need_action",
  high: "need_action",
  low: "low",
};

function rate(mail: StoredMail) {
  const address = bareAddress(mail.from_addr) ?? "";
  const role = CARD_ROLES[mail.sender_role ?? ""] ?? "business";
  const unmuted = mail.whitelist_contacts?.includes(address) ? "vip" : "other";
  const rated: RatedMail = {
    priority: CARD_PRIORITIES[mail.ai_priority ?? ""] ?? "informational",
    zone: ZONES.find((zone) => zone === mail.zone) ?? (role === "personal" ? "privacy" : role),
    sender: mail.blacklist_contacts?.includes(address) ? "muted" : unmuted,
  };
  return { ...rated, role };
}

/** Applies the owner's rules to a stored mail: it becomes a card, waits for Monday or the morning, or stays in the inbox. */
export async function pushMail({ sql, settings }: Backend, messageId: string, instant = new Date()) {
  const [mail] = await sql<StoredMail[]>`
    select mail.user_id, mail.thread_id, mail.from_addr, thread.subject, thread.sender_role, thread.zone,
      thread.ai_priority, thread.answered_by, coalesce(thread.ai_summary, mail.snippet) as summary, to_jsonb(rules) as rules,
      lists.whitelist_contacts, lists.blacklist_contacts, token.time_zone
    from email_messages mail
    join email_threads thread on thread.id = mail.thread_id
    left join private.mailbox_tokens token using (mailbox_id)
    left join user_email_preferences rules on rules.user_id = mail.user_id
    left join user_email_delegate_rules lists on lists.user_id = mail.user_id
    where mail.id = ${messageId}`;
  if (!mail) return { action: "skip", reason: "deleted" };

  const rules = mail.rules ?? DEFAULT_PUSH_RULES;
  const rated = rate(mail);
  const now = localTime(instant, mail.time_zone ?? timeZoneOf(settings));
  const obstacle = obstacleTo(rated, rules, now);
  if (obstacle === "weekend" || obstacle === "outside_hours") {
    await sql`insert into private.email_pushes values (${messageId}, ${mail.user_id}) on conflict do nothing`;
    return { action: "hold", reason: obstacle };
  }
  if (obstacle) return { action: "skip", reason: obstacle };

  const card = {
    thread_id: mail.thread_id,
    subject: mail.subject,
    sender_role: rated.role,
    ai_priority: rated.priority,
    answered_by: mail.answered_by,
    dismissed_at: null,
  };
  const [{ outcome }] = await sql<[{ outcome: string }]>`
    select private.push_mail(
      ${mail.user_id}, ${messageId}, ${now.date}, ${rules.daily_limit}, ${mail.summary}, ${sql.json(card)}
    ) as outcome`;
  return outcome === "pushed"
    ? { action: "push", reason: "within_rules" }
    : { action: "skip", reason: outcome };
}

/** Offers what was held back to the rules again, once its owner's night or weekend is over. */
export async function releaseHeldMail(backend: Backend, deadline: number, instant = new Date()) {
  const { sql, settings } = backend;
  const held = await sql<
    (Pick<StoredMail, "zone" | "time_zone" | "rules"> & { id: string; is_news: boolean })[]
  >`
    select mail.id, zone, time_zone, to_jsonb(rules) as rules, is_unread and not exists (
      select from private.email_pushes join email_messages later on later.id = message_id
      where later.thread_id = mail.thread_id and later.received_at > mail.received_at
    ) as is_news
    from private.email_pushes join email_messages mail on mail.id = message_id
      join email_threads thread on thread.id = thread_id left join private.mailbox_tokens using (mailbox_id)
      left join user_email_preferences rules on rules.user_id = mail.user_id
    where pushed_on is null and private.held_since(mail.user_id) is null order by received_at`;
  // Telling a zone's time is slow, and a night holds back the mails of everybody in it.
  const zones = Map.groupBy(held, ({ time_zone }) => time_zone ?? timeZoneOf(settings));
  const due = [...zones].flatMap(([timeZone, mails]) => {
    const now = localTime(instant, timeZone);
    // A VIP's mail is kept back by the time alone.
    const rated = { priority: "informational", sender: "vip" } as const;
    return mails.filter(
      ({ zone, rules }) => !obstacleTo({ ...rated, zone: zone ?? "" }, rules ?? DEFAULT_PUSH_RULES, now),
    );
  });
  await sideBySide({
    atOnce: 5,
    take: takeFrom(due),
    deadline,
    async run({ id, is_news }) {
      // What its owner has read in the inbox is none, nor what the card of a later mail sums up.
      if (is_news && (await pushMail(backend, id, instant)).action === "hold") return;
      await sql`delete from private.email_pushes where message_id = ${id} and pushed_on is null`;
    },
  });
}

export const gmailTrafficControl = userFunction({
  name: "gmail-traffic-control",
  input: z.object({ thread_id: z.guid() }),
  rateLimit: { calls: 30, seconds: 60 },
  async handle(call) {
    const [newest] = await call.sql<{ id: string }[]>`
      select id from email_messages
      where thread_id = ${call.input.thread_id} and user_id = ${call.user.id} and not is_outgoing
      order by received_at desc limit 1`;
    if (!newest) throw noSuchMail();
    return pushMail(call, newest.id);
  },
});
