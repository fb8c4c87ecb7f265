import { toast } from "sonner";
import type { Text } from "@/core/language/text";
import { isInAppBrowser } from "@/platform/inAppBrowser";
import { isMicUnsupportedBrowser } from "@/platform/microphone/capture";
import { acquireMicGrant } from "@/platform/microphone/micGrant";

export type PickText = (text: Text) => string;

export const OPEN_IN_BROWSER = {
  en: "Please open in Safari or Chrome for microphone",
  zh: "话筒功能请用 Safari 或 Chrome 打开本页面",
};
const DENIED = { en: "Microphone permission denied", zh: "麦克风权限被拒绝" };

/** False, after telling the user, in a browser that cannot capture sound. */
export function checkBrowser(t: PickText): boolean {
  const unsupported = isMicUnsupportedBrowser();
  if (unsupported) toast.error(t(OPEN_IN_BROWSER));
  return !unsupported;
}

/** Call it first thing in a tap. False, after telling the user why, when no microphone grant is waiting. */
export async function requestMicrophone(t: PickText): Promise<boolean> {
  if (!checkBrowser(t)) return false;
  const { stream, error } = await acquireMicGrant();
  if (!stream) toast.error(isInAppBrowser() ? t(OPEN_IN_BROWSER) : error || t(DENIED));
  return stream !== null;
}
