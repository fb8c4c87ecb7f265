import { toast } from "sonner";
import { pickText } from "@/core/language/text";
import { readRememberedSignIn } from "./deviceBinding";

const bound = { en: "✅ Biometric bound", zh: "✅ 生物识别已绑定" };

export const opensNothingYet = {
  en: "Next time you still need your password, or a code if you have none.",
  zh: "下次登录仍需输入密码；没有密码的话，请用验证码。",
};

/** A device that knows no password of the account learns one at the next sign-in, and opens nothing before. */
export async function tellBound(userId: string, titleWhenReady: string) {
  if (await readRememberedSignIn(userId)) toast.success(titleWhenReady);
  else toast.success(pickText(bound), { description: pickText(opensNothingYet) });
}
