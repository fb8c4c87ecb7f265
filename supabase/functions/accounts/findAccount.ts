import { plainIdentifier, withoutPunctuation, withoutZumi } from "../_shared/catalogues/plainDigits.ts";
import type { Context } from "../_shared/serverFunction.ts";
import type { Settings } from "../_shared/settings.ts";

export type Account = { id: string; email: string | null };

const syntheticDomain = (settings: Settings) =>
  settings.VITE_SYNTHETIC_EMAIL_DOMAIN ?? "biometric.zumi.invalid";

/** False for the made-up sign-in address of an account that has only a phone number. */
export function hasMailbox(settings: Settings, email: string) {
  const domains = [syntheticDomain(settings), settings.VITE_PHONE_EMAIL_DOMAIN ?? "phone.zumi.invalid"];
  return !domains.some((domain) => email.endsWith(`@${domain}`));
}

type Lookup = Pick<Context, "sql" | "settings">;

/** The e-mail address that was typed, as the sign-in service stores it; null for a number. */
export function addressIn(identifier: string) {
  const text = plainIdentifier(identifier).toLowerCase();
  return text.includes("@") ? text : null;
}

/** The accounts that a Zumi number or a phone number names, however it is punctuated. The likeliest comes first. */
export async function findAccountsByNumber({ sql, settings }: Lookup, identifier: string) {
  const [, plus, digits] = withoutZumi(withoutPunctuation(identifier)).match(/^(\+?)(\d+)$/) ?? [];
  if (!digits) return [];
  return sql<(Account & { phone: string | null; has_password: boolean })[]>`
    select id, email, phone, coalesce(encrypted_password, '') <> '' as has_password
    from private.find_accounts_by_number(${digits}, ${plus === "+"}, ${syntheticDomain(settings)})
      with ordinality as found (user_id, place)
    join auth.users on id = user_id order by place`;
}

export const findAccountByNumber = async (context: Lookup, identifier: string) =>
  (await findAccountsByNumber(context, identifier))[0];

/** Also by e-mail address. Whoever calls this must not let a stranger learn whether an address has an account. */
export async function findAccount(context: Lookup, identifier: string) {
  const address = addressIn(identifier);
  if (address === null) return findAccountByNumber(context, identifier);
  const [account] = await context.sql<
    Account[]
  >`select id, email from auth.users where id = private.account_at(${address})`;
  return account;
}
