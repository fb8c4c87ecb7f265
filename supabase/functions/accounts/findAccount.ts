import type { Context } from "../_shared/serverFunction.ts";
import type { Settings } from "../_shared/settings.ts";

type Account = { id: string; email: string | null };

const syntheticDomain = (settings: Settings) =>
  settings.VITE_SYNTHETIC_EMAIL_DOMAIN ?? "biometric.zumi.invalid";

/** False for the made-up sign-in address of an account that has only a phone number. */
export function hasMailbox(settings: Settings, email: string) {
  const domains = [syntheticDomain(settings), settings.VITE_PHONE_EMAIL_DOMAIN ?? "phone.zumi.invalid"];
  return !domains.some((domain) => email.endsWith(`@${domain}`));
}

/** The account that a Zumi number, a phone number or an e-mail address names, however it is punctuated. */
export async function findAccount({ sql, settings }: Pick<Context, "sql" | "settings">, identifier: string) {
  const text = identifier.normalize("NFKC").trim().toLowerCase();
  if (text.includes("@")) {
    const [account] = await sql<Account[]>`select id, email from auth.users where email = ${text}`;
    return account;
  }

  const [, plus, digits] = text.replace(/^zumi:|[\s().-]/g, "").match(/^(\+?)(\d+)$/) ?? [];
  if (!digits) return undefined;
  const [account] = await sql<Account[]>`
    select id, email from auth.users
    where id = (select private.find_account_by_number(${digits}, ${plus === "+"}, ${syntheticDomain(settings)}))`;
  return account;
}
