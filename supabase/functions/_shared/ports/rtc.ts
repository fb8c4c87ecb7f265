/** A client renews its token for as long as the backend gives it one. */
export const RTC_TOKEN_SECONDS = 600;

export type RtcPort = {
  /** A short-lived pass for one uid into one media room. It checks nothing: the caller decides who gets one. */
  signToken(request: { room: string; uid: number | string; role: "host" | "audience" }): Promise<{
    appId: string;
    token: string;
  }>;
};
