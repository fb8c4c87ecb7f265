import type { ISql, PendingQuery, Row } from "postgres";
import type { GmailPort } from "../_shared/ports/gmail.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { seal, unseal } from "../_shared/sealing.ts";
import type { Context } from "../_shared/serverFunction.ts";
import { sideBySide, takeFrom } from "../_shared/sideBySide.ts";

export type Mailbox = {
  id: string;
  user_id: string;
  address: string;
  signature: string | null;
  /** The owner's, in which summaries are written. */
  language: string | null;
  /** Where their device last was. */
  time_zone: string | null;
  sealed_token: string;
  sync_cursor: string | null;
  bound_at: Date;
};

export type OpenMailbox = Mailbox & { accessToken: string };

/** Gives the mailbox's id, or null when another user has bound it. */
export async function bindMailbox(
  sql: ISql,
  gmail: GmailPort,
  userId: string,
  { address, refreshToken }: { address: string; refreshToken: string },
) {
  const [{ id }] = await sql<[{ id: string | null }]>`
    select private.bind_mailbox(${userId}, ${address}, ${await seal(refreshToken, gmail.tokenKey)}) as id`;
  return id;
}

/** A held account's mail waits. */
const mailboxesWhere = (sql: ISql, condition: PendingQuery<Row[]>) => sql<Mailbox[]>`
  select account.id, account.user_id, account.email_identity_signature as signature, profile.language,
    token.address, token.sealed_token, token.sync_cursor, token.bound_at, token.time_zone
  from user_external_accounts account
  join private.mailbox_tokens token on token.mailbox_id = account.id
  left join user_profiles profile on profile.user_id = account.user_id
  where account.verified and private.held_since(account.user_id) is null and ${condition}`;

export const findMailboxes = (sql: ISql, userId: string) =>
  mailboxesWhere(sql, sql`account.user_id = ${userId}`);

/** Takes mailboxes that no sync has polled since `began`, the longest unpolled first. */
export async function claimMailboxes(sql: ISql, began: Date, count: number) {
  const claimed = await sql<{ address: string }[]>`
    with next as materialized (
      select address from private.mailbox_tokens
      where mailbox_id is not null and (polled_at < ${began}) is not false
      order by polled_at nulls first limit ${count}
      for update skip locked
    )
    update private.mailbox_tokens token set polled_at = now()
    from next where token.address = next.address
    returning token.address`;
  if (claimed.length === 0) return [];
  return mailboxesWhere(sql, sql`token.address in ${sql(claimed.map(({ address }) => address))}`);
}

/** Gets an access token. A mailbox whose token Google has revoked becomes unverified, which its owner is told. */
export async function openMailbox({ sql, port }: Context, mailbox: Mailbox): Promise<OpenMailbox> {
  const gmail = port("gmail");
  const accessToken = await gmail.refresh(await unseal(mailbox.sealed_token, gmail.tokenKey));
  if (accessToken) return { ...mailbox, accessToken };

  // By the token, so that a binding which was renewed meanwhile stays.
  await sql`
    with revoked as (
      delete from private.mailbox_tokens
      where mailbox_id = ${mailbox.id} and sealed_token = ${mailbox.sealed_token} returning mailbox_id
    ), disconnected as (
      update user_external_accounts set verified = false where id in (select mailbox_id from revoked) returning user_id
    )
    select private.tell_as_my_ai(
      user_id,
      ${`📧 Gmail no longer lets me into ${mailbox.address}, so I neither bring you its mail nor answer any. Connect it again in Letterloom.`},
      ${`📧 Gmail 不再允许我访问 ${mailbox.address}，我无法再为你带来或代答其中的邮件。请在 Letterloom 中重新绑定。`}
    ) from disconnected`;
  throw new Refusal("mailbox_disconnected");
}

export async function revokeUnboundTokens({ sql, port }: Context, deadline: number) {
  const unbound = await sql<{ sealed_token: string }[]>`
    select sealed_token from private.mailbox_tokens where mailbox_id is null`;
  await sideBySide({
    atOnce: 5,
    take: takeFrom(unbound),
    deadline,
    async run({ sealed_token }) {
      const gmail = port("gmail");
      await gmail.revoke(await unseal(sealed_token, gmail.tokenKey));
      await sql`delete from private.mailbox_tokens where mailbox_id is null and sealed_token = ${sealed_token}`;
    },
  });
}
