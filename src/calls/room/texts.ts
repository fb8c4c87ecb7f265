/*
 * Holds the English and Chinese wording of the call's failures and notices, which RtcCall hands to
 * pickText together with textRule. Backend errors are explained with refusals, other codes are
 * looked up in deviceFailures, and a code without an entry there falls back on notConnected.
 */
import type { RefusalWords } from "@/core/backend/explainFailure";

export const textRule = "anyZh";

export const notConnected = {
  en: "The call could not be connected. Please try again.",
  zh: "通话未能接通，请重试。",
};

export const unheard = {
  en: "No microphone: they can't hear you",
  zh: "没有可用的麦克风，对方听不到你",
};

export const unseen = {
  en: "No camera: they can't see you",
  zh: "没有可用的摄像头，对方看不到你",
};

/** The other side may hang up while this one is still joining. */
export const refusals: RefusalWords = { FORBIDDEN: { en: "The call is over.", zh: "通话已结束。" } };

/** By the media service's codes. */
export const deviceFailures: RefusalWords = {
  PERMISSION_DENIED: {
    en: "Allow the microphone and the camera for this app, then call again.",
    zh: "请允许使用麦克风和摄像头，然后重新呼叫。",
  },
  DEVICE_NOT_FOUND: { en: "No microphone or camera was found.", zh: "未找到麦克风或摄像头。" },
  NOT_READABLE: {
    en: "Another app is using the microphone or the camera.",
    zh: "麦克风或摄像头正被其他应用占用。",
  },
};
