import { z } from "zod";
import { digest } from "../_shared/digest.ts";
import { onceOutside } from "../_shared/onceOutside.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { bindMailbox } from "./mailboxes.ts";

const PHONE_APP_ORIGINS = ["capacitor://localhost", "https://localhost"];

/**
 * The consent ends on a page of the app, not on the backend, so that it is finished with a session: whoever is
 * lured to another's consent address binds nothing. Google returns only to the web, also from the phone app.
 */
const returnUrlOf = (appUrl: string) => new URL("/home/apps/letterloom/connect", appUrl).href;

export const gmailOauthStart = userFunction({
  name: "gmail-oauth-start",
  input: z.object({ origin: z.string().max(200).optional() }),
  rateLimit: { calls: 20, seconds: 600 },
  async handle({ input: { origin }, user, sql, port, appUrl }) {
    if (origin !== undefined && ![new URL(appUrl).origin, ...PHONE_APP_ORIGINS].includes(origin)) {
      throw new Refusal("FORBIDDEN", "This is not one of the app's addresses.");
    }
    const [verified] = await sql`select 1 from users where user_id = ${user.id} and kyc_status = 'verified'`;
    if (!verified) return { ok: false, error: "kyc_required" };

    const state = crypto.randomUUID();
    const url = port("gmail").consentUrl({ state, returnUrl: returnUrlOf(appUrl) });
    await sql`
      with expired as (delete from private.mailbox_consents where user_id = ${user.id} and expires_at < now())
      insert into private.mailbox_consents (state_digest, user_id) values (${await digest(state)}, ${user.id})`;
    return { url };
  },
});

const RESULT_OF_REFUSAL: Record<string, string> = {
  NOT_CONFIGURED: "not_configured",
  UPSTREAM_ERROR: "token_failed",
  rights_withheld: "rights_withheld",
  // The state has come with another code before.
  idempotency_key_reused: "bad_state",
};

export const gmailOauthCallback = userFunction({
  name: "gmail-oauth-callback",
  // A denied consent comes back without a code.
  input: z.object({ state: z.string().max(200), code: z.string().max(2000).optional() }),
  rateLimit: { calls: 20, seconds: 600 },
  refusalForm: (refusal) =>
    refusal.code === "deed_under_way"
      ? okFalse(refusal)
      : { result: RESULT_OF_REFUSAL[refusal.code] ?? "error" },
  async handle(call) {
    const { input, user, sql, port, appUrl } = call;
    const gmail = port("gmail");
    const state = await digest(input.state);

    async function act() {
      const { count } = await sql`
        delete from private.mailbox_consents
        where state_digest = ${state} and user_id = ${user.id} and expires_at > now()`;
      if (count === 0) return { result: "bad_state" };
      if (!input.code) return { result: "error" };

      const grant = await gmail.exchangeCode({ code: input.code, returnUrl: returnUrlOf(appUrl) });
      if (!grant) return { result: "token_failed" };
      return { result: (await bindMailbox(sql, gmail, user.id, grant)) ? "ok" : "bound_elsewhere" };
    }
    // State and code serve once, so after a lost reply or a reload only this can tell what came of them.
    return onceOutside(call, { key: state, terms: `gmail ${input.code}`, act });
  },
});
