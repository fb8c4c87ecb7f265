import { loadAgoraEngine } from "@/platform/rtc/agora";
import type { RtcEngine } from "@/platform/rtc/port";
import { askForTap } from "./askForTap";

const STAND_IN_APP_ID = "stand-in";

/** The media service that a token is for, by the application id that came with it. */
export async function loadRtcEngine(appId: string): Promise<RtcEngine> {
  if (import.meta.env.VITE_STAND_INS && appId === STAND_IN_APP_ID) {
    return (await import("./standInEngine")).standInEngine;
  }
  return loadAgoraEngine(askForTap);
}
