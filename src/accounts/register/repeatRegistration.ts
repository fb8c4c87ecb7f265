import { currentSession } from "@/core/auth/session";
import { missedRegistration } from "./missedRegistration";

/** Repeats a registration that did not end, at the next start of the app: an account can name its inviter for a day. */
export async function repeatRegistration(): Promise<void> {
  const userId = missedRegistration();
  const user = userId && (await currentSession())?.user;
  if (!user || user.id !== userId) return;
  const { registerAccount } = await import("./registerAccount");
  await registerAccount(user);
}
