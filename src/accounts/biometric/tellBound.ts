import { toast } from "sonner";
import { pickText } from "@/core/language/text";
import { readRememberedSignIn } from "./deviceBinding";

const afterPassword = {
  en: "It works here once you have signed in with your password again.",
  zh: "在本设备上再用密码登录一次后即可使用。",
};

/** A device that does not know the account's own password learns it at the next sign-in, and opens nothing before. */
export async function tellBound(userId: string, title: string) {
  const isReady = await readRememberedSignIn(userId);
  toast.success(title, isReady ? undefined : { description: pickText(afterPassword) });
}
