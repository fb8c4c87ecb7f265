import { z } from "zod";
import { isSignedWebhook } from "../../_shared/adapters/webhookSignature.ts";
import { delay } from "../../_shared/delay.ts";
import { digest } from "../../_shared/digest.ts";
import { UnreachableRecipient } from "../../_shared/ports/VendorRefusal.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { DIGITS, randomCode } from "../../_shared/randomCode.ts";
import { withinLimitAt } from "../../_shared/rateLimit.ts";
import { type Context, publicFunction } from "../../_shared/serverFunction.ts";
import { hasMailbox } from "../findAccount.ts";
import { codeText } from "./codeText.ts";
import { codesFor, keepCode } from "./keptCodes.ts";
import { signInMail } from "./signInMails.ts";

/** The sign-in service waits for five seconds, its own repeats included. Then it forgets the code. */
const PATIENCE_MS = 3500;

/** Of the device that asked. */
const metadata = z.object({ ip_address: z.string().optional() }).optional();

const order = z.union([
  z.object({
    metadata,
    user: z.object({ new_phone: z.string().optional() }),
    sms: z.object({ phone: z.string(), otp: z.string() }),
  }),
  z.object({
    metadata,
    user: z.object({ email: z.string() }),
    email_data: z.object({
      token: z.string(),
      token_hash: z.string(),
      redirect_to: z.string(),
      email_action_type: z.string(),
    }),
  }),
]);

/** What is to be sent, or null where nothing is. */
function compose(asked: z.infer<typeof order>, settings: Context["settings"], code: string) {
  if ("sms" in asked) {
    const { phone, otp } = asked.sms;
    // Somebody wants another number for their account, which the database refuses. Refusing to send would let them ask
    // again at once, and use up everybody's texts.
    if (asked.user.new_phone === phone) return null;
    return {
      to: phone,
      serviceCode: otp,
      send: ({ port }: Context) => port("sms").send({ to: `+${phone}`, text: codeText(code), code }),
    };
  }
  const { token, token_hash, redirect_to, email_action_type } = asked.email_data;
  const link = new URL(redirect_to);
  link.hash = `${new URLSearchParams({ token_hash })}`;
  const mail = signInMail(email_action_type, link.href, code);
  const to = asked.user.email;
  if (!mail || !hasMailbox(settings, to)) return null;
  return {
    to,
    serviceCode: token,
    send: ({ port }: Context) => port("mail").send({ to, ...mail }),
  };
}

const giveUp = async () => {
  await delay(PATIENCE_MS);
  throw new Error("The message could not be sent in time.");
};

/** The sign-in service's hook for whatever it would mail or text. */
export const sendSignInCode = publicFunction({
  name: "send-sign-in-code",
  format: "text",
  input: z.string(),
  async handle(call) {
    const { input, request, settings, sql } = call;
    const secret = settings.AUTH_HOOK_SECRET;
    if (!secret || !(await isSignedWebhook(input, request.headers, secret))) {
      throw new Refusal("UNAUTHORIZED", "Only the sign-in service sends codes.");
    }
    // Without a reply it asks once more, in the same words.
    const isFirst = { calls: 1, seconds: 60 };
    if (!(await withinLimitAt(sql, "send-sign-in-code", await digest(input), isFirst))) return {};

    const code = randomCode(DIGITS, 6);
    const asked = order.parse(JSON.parse(input));
    const message = compose(asked, settings, code);
    if (!message) return {};
    const { to, serviceCode, send } = message;
    const address = asked.metadata?.ip_address ?? null;
    const purpose = `send-sign-in-code:${await codesFor(call, to, address)}`;
    try {
      await Promise.race([send(call.paidBy({ purpose, address })), giveUp()]);
      await keepCode(call, to, code, serviceCode);
      return {};
    } catch (error) {
      if (!(error instanceof Refusal)) console.error("[send-sign-in-code]", error);
      const message =
        error instanceof UnreachableRecipient
          ? error.message
          : "The message could not be sent. Please try again later.";
      // The service passes on no other kind of answer.
      return { error: { http_code: 422, message } };
    }
  },
});
