export type SpeechToTextPort = {
  /** Lets the user's device stream one session to the service, at `baseUri` when that is not the vendor's own. */
  issueToken(request: { userId: string }): Promise<{ token: string; baseUri?: string }>;
};
