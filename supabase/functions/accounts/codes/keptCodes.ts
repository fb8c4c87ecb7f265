import { z } from "zod";
import { Refusal } from "../../_shared/Refusal.ts";
import { enforceLimitAt } from "../../_shared/rateLimit.ts";
import { seal, unseal } from "../../_shared/sealing.ts";
import { type Context, publicFunction } from "../../_shared/serverFunction.ts";

/** Whoever makes them: accounts and network addresses are cheap. Only the recipient's own network has as many again. */
const TRIES_PER_RECIPIENT = { calls: 100, seconds: 24 * 3600 };

const keyFor = ({ AUTH_HOOK_SECRET }: Context["settings"], recipient: string, code: string) =>
  `${AUTH_HOOK_SECRET}:${recipient}:${code}`;

/** Keeps the sign-in service's code behind the six digits that the recipient was sent, in place of an earlier one. */
export async function keepCode(
  { sql, settings }: Context,
  recipient: string,
  code: string,
  serviceCode: string,
) {
  const sealed = await seal(serviceCode, keyFor(settings, recipient, code));
  await sql`
    insert into private.sign_in_codes (recipient, sealed_code) values (${recipient}, ${sealed})
    on conflict (recipient) do update set sealed_code = excluded.sealed_code, tries_left = default, sent_at = default`;
}

/** For whom codes to a recipient are counted, who must not be locked out by strangers. */
export async function codesFor({ sql }: Pick<Context, "sql">, recipient: string, address: string | null) {
  const [{ whose }] = await sql<
    [{ whose: string }]
  >`select private.codes_for(${recipient}, ${address}) as whose`;
  return whose;
}

/** As the sign-in service writes it. */
const recipient = z
  .string()
  .max(320)
  .transform((text) => (text.includes("@") ? text.trim().toLowerCase() : text.replace(/^\+|\s/g, "")));

/**
 * Gives the sign-in service's code for the six digits that were sent. An address that was sent none is answered like a
 * wrong code.
 */
export const exchangeSignInCode = publicFunction({
  name: "exchange-sign-in-code",
  whileHeld: "Signing in.",
  input: z.object({ recipient, code: z.string().max(20) }),
  rateLimit: { calls: 30, seconds: 600 },
  async handle({ input: { recipient, code }, sql, settings, address }) {
    const tries = `${recipient}:${await codesFor({ sql }, recipient, address)}`;
    await enforceLimitAt(sql, "exchange-sign-in-code", tries, TRIES_PER_RECIPIENT);
    const [kept] = await sql<{ sealed_code: string }[]>`
      update private.sign_in_codes set tries_left = tries_left - 1
      where recipient = ${recipient} and tries_left > 0 returning sealed_code`;
    const serviceCode =
      kept && (await unseal(kept.sealed_code, keyFor(settings, recipient, code)).catch(() => null));
    if (!serviceCode) throw new Refusal("otp_expired", "The code is wrong or has expired.");
    return { data: { code: serviceCode } };
  },
});
