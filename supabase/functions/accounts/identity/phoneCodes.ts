import { z } from "zod";
import { withoutPunctuation } from "../../_shared/catalogues/plainDigits.ts";
import { digest } from "../../_shared/digest.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { DIGITS, randomCode } from "../../_shared/randomCode.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { codeText } from "../codes/codeText.ts";
import { isTestMode } from "./testMode.ts";

const phoneNumber = z
  .string()
  .regex(/^\+\d{7,20}$/, "Not a phone number with its dial code")
  .transform(withoutPunctuation);

const hashCode = (userId: string, phone: string, code: string) => digest(`${userId}:${phone}:${code}`);

export const kycPhoneSendOtp = userFunction({
  name: "kyc-phone-send-otp",
  input: z.object({ phone_number: phoneNumber }),
  // Every message costs money.
  rateLimit: { calls: 10, seconds: 3600 },
  async handle({ input: { phone_number: phone }, user, sql, settings, port }) {
    const testCode = isTestMode(settings) ? settings.VITE_KYC_TEST_CODE : undefined;
    const code = testCode || randomCode(DIGITS, 6);
    const codeHash = await hashCode(user.id, phone, code);

    const [{ issued }] = await sql<[{ issued: boolean }]>`
      select private.issue_phone_code(${user.id}, ${phone}, ${codeHash}) as issued`;
    if (!issued) throw new Refusal("RATE_LIMITED", "Please wait 60 seconds before asking for another code.");

    try {
      const sms = port("sms");
      await sms.send({ to: phone, code, text: codeText(code) });
      return { data: { mock: Boolean(testCode) || sms.isStandIn } };
    } catch (error) {
      // The test code is on the screen, so it needs no working service.
      if (testCode) return { data: { mock: true } };
      // A code that was never sent does not make the user wait.
      await sql`delete from private.phone_codes where user_id = ${user.id} and code_hash = ${codeHash}`;
      throw error;
    }
  },
});

const REFUSALS = {
  wrong: ["WRONG_CODE", "That code is not right."],
  expired: ["CODE_EXPIRED", "That code is no longer valid. Please ask for a new one."],
  taken: ["CONFLICT", "That number is already verified by another account."],
} as const;

export const kycPhoneVerifyOtp = userFunction({
  name: "kyc-phone-verify-otp",
  input: z.object({ phone_number: phoneNumber, otp: z.string().max(20) }),
  async handle({ input: { phone_number: phone, otp }, user, sql }) {
    const [{ outcome }] = await sql<[{ outcome: "verified" | keyof typeof REFUSALS }]>`
      select private.redeem_phone_code(${user.id}, ${phone}, ${await hashCode(user.id, phone, otp)}) as outcome`;
    if (outcome === "verified") return { data: { phone_verified: true } };

    const [code, message] = REFUSALS[outcome];
    throw new Refusal(code, message);
  },
});
