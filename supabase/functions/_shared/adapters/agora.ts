import agora from "agora-token";
import type { RtcPort } from "../ports/rtc.ts";
import type { Settings } from "../settings.ts";

const JOIN_WITHIN_SECONDS = 600;
/** The vendor drops a member whose rights run out, so they must outlast any call. */
const STAY_SECONDS = 12 * 3600;

export function agoraAdapters(settings: Settings): { rtc?: RtcPort } {
  const { RTC_APP_ID: appId, RTC_APP_CERTIFICATE: certificate } = settings;
  if (!appId || !certificate) return {};
  return {
    rtc: {
      async signToken({ room, uid, role }) {
        const token = agora.RtcTokenBuilder.buildTokenWithUid(
          appId,
          certificate,
          room,
          uid,
          role === "host" ? agora.RtcRole.PUBLISHER : agora.RtcRole.SUBSCRIBER,
          JOIN_WITHIN_SECONDS,
          STAY_SECONDS,
        );
        return { appId, token };
      },
    },
  };
}
