import type { User } from "@supabase/supabase-js";
import { failureCode } from "@/core/backend/failureCode";
import { insist } from "@/core/backend/insist";
import { changePassword } from "../recovery/api";
import { isBoundHere } from "./availability";
import { signInAnew } from "./biometric";
import { learnPassword } from "./deviceBinding";

/** Whether the user of a one-tap sign-up has yet to choose a password, without which the account is lost with its devices. */
export const lacksOwnPassword = ({ id, user_metadata }: User) =>
  user_metadata.password_set_by_user === false && isBoundHere(id);

/**
 * Long after the sign-in, this asks for the user's finger or face. If it was changed unnoticed, the device would go on with
 * the one that no longer opens the account, and its user would know of no other.
 */
export async function chooseOwnPassword(user: User, password: string) {
  const change = () => insist(() => changePassword(password));
  let { error } = await change();
  if (failureCode(error) === "sign_in_too_old" && (await signInAnew(user))) ({ error } = await change());
  if (error) throw error;
  await learnPassword(user.id, { loginEmail: user.email ?? "", password });
}
