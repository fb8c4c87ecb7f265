import { digitsOf } from "../../_shared/catalogues/plainDigits.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { type Account, findAccount } from "../findAccount.ts";

type FactRow = {
  userId: string;
  language: string | null;
  phone: string | null;
  signedUpAt: Date;
  /** The owners of two circles then see the day on which the account joined. */
  hasReferrer: boolean;
  isOneTap: boolean;
  chosePassword: boolean;
  /** The profile shows a biometric binding that was made in the phone app. */
  boundInApp: boolean;
  lastSignInAt: Date;
  lastUserAgent: string | null;
  lastTransferAmount: string | null;
  /** The partner's Zumi number and name. */
  lastChatPartner: (string | null)[] | null;
  chatCount: number;
  topUpCount: number;
};

export type AccountFacts = Omit<FactRow, "phone"> & { secretPhone: string | null };

export type Facts = Omit<AccountFacts, "userId">;

export async function readAccountFacts(context: Context, identifier: string): Promise<AccountFacts | null> {
  const account = await findAccount(context, identifier);
  return account ? factsOf(context, account, identifier) : null;
}

/**
 * What a quiz can ask about the account. Only what the owner began counts: anyone could plant a transfer, or a
 * chat in which the owner merely answered.
 *
 * Null, as for an unknown account, where no quiz is given: nobody has signed in yet, it is one of the platform's
 * pools, it has an administrator's powers, it was a one-tap sign-up whose maker may be a stranger, or its owner has just
 * taken it back from someone who knows the answers.
 */
export async function factsOf(
  context: Context,
  account: Account,
  identifier: string,
): Promise<AccountFacts | null> {
  const [row] = await context.sql<FactRow[]>`
    with sent as (
      select amount, created_at from public.wallet_transfers
      where from_user_id = ${account.id} and kind <> 'redpacket'
    ), partners as (
      select (array_remove(chat.direct_pair, ${account.id}::uuid))[1] as user_id, written_at
      from public.chat_conversations chat, lateral (
        select created_at as written_at from public.chat_messages
        where conversation_id = chat.id and sender_id = ${account.id} and content_type in ('text', 'image', 'video')
        order by created_at desc limit 1
      ) as latest
      where chat.direct_pair is not null and chat.created_by = ${account.id}
        -- A report to the feedback centre goes to nobody, and its sender may not see it in a chat.
        and not exists (select from public.users where user_id = any (chat.direct_pair) and account_status = 'system')
    )
    select
      login.id as "userId",
      profile.language,
      phones.phone,
      login.created_at as "signedUpAt",
      private.referrers_of(login.id) is not null as "hasReferrer",
      one_tap.user_id is not null as "isOneTap",
      login.raw_user_meta_data @> '{"password_set_by_user": true}' as "chosePassword",
      coalesce(profile.webauthn_credential @> '{"native": true}', false) as "boundInApp",
      login.last_sign_in_at as "lastSignInAt",
      noted.last_user_agent as "lastUserAgent",
      (select amount::text from sent order by created_at desc limit 1) as "lastTransferAmount",
      (select array[zumi_number, display_name] from partners join public.user_profiles using (user_id)
        order by written_at desc limit 1) as "lastChatPartner",
      (select count(*)::int from partners) as "chatCount",
      (select count(*)::int from public.payment_orders where user_id = login.id and status = 'succeeded')
        as "topUpCount"
    from auth.users login
    join public.user_profiles profile on profile.user_id = login.id
    join public.users account on account.user_id = login.id
    left join private.biometric_signups one_tap on one_tap.user_id = login.id
    left join private.user_phones phones on phones.user_id = login.id
    left join private.sign_in_facts noted on noted.user_id = login.id
    where login.id = ${account.id} and account.account_status <> 'system'
      and login.last_sign_in_at is not null and one_tap.address_proved is not true
      and (noted.no_quiz_until > now()) is not true
      and not exists (select from public.admin_roles where user_id = login.id and revoked_at is null)`;
  if (!row) return null;

  // The number is no secret when the caller has just typed it, or can read it off the sign-in address.
  const { phone, ...facts } = row;
  const known = [identifier, account.email ?? ""].map(digitsOf);
  return {
    ...facts,
    secretPhone: phone && !known.some((digits) => digits.includes(phone.slice(-6))) ? phone : null,
  };
}
