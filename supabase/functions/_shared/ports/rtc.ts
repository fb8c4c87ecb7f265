export type RtcPort = {
  /** A short-lived pass for one uid into one media room. It checks nothing: the caller decides who gets one. */
  signToken(request: { room: string; uid: number; role: "host" | "audience" }): Promise<{
    appId: string;
    token: string;
  }>;
};
