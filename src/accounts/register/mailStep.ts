import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";

const STORE_KEY = "zumi_signup_mail_step";

/** The screens that wait for a mail. A phone may drop the page while its user reads that. */
const mailStep = z.object({ screen: z.enum(["verify_otp_code", "verify_pending"]), email: z.string() });

export const storedMailStep = () => sessionStore.getJson(STORE_KEY, mailStep);

export const forgetMailStep = () => sessionStore.remove(STORE_KEY);

/** Forgets the earlier step at any other screen. */
export function keepMailStep(screen: string, email: string): void {
  const step = mailStep.safeParse({ screen, email });
  if (step.success) sessionStore.setJson(STORE_KEY, step.data);
  else forgetMailStep();
}
