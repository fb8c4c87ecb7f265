import agora from "agora-token";
import { RTC_TOKEN_SECONDS, type RtcPort } from "../ports/rtc.ts";
import type { Settings } from "../settings.ts";

export function agoraAdapters(settings: Settings): { rtc?: RtcPort } {
  const { RTC_APP_ID: appId, RTC_APP_CERTIFICATE: certificate } = settings;
  if (!appId || !certificate) return {};
  return {
    rtc: {
      async signToken({ room, uid, role }) {
        const token = agora.RtcTokenBuilder.buildTokenWithUserAccount(
          appId,
          certificate,
          room,
          String(uid),
          role === "host" ? agora.RtcRole.PUBLISHER : agora.RtcRole.SUBSCRIBER,
          // The vendor warns before the rights run out, so they end with the token.
          RTC_TOKEN_SECONDS,
          RTC_TOKEN_SECONDS,
        );
        return { appId, token };
      },
    },
  };
}
