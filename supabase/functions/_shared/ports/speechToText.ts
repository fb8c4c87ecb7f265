export type SpeechToTextPort = {
  /** Lets the user's device stream one session to the service, at `baseUri` when that is not the vendor's own. */
  issueToken(request: { userId: string }): Promise<{ token: string; baseUri?: string }>;
  /** What is said in a recording, in whichever language. Empty when nobody speaks. */
  transcribe(request: { userId: string; recording: File }): Promise<string>;
};
