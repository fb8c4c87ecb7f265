import type { RtcClient } from "@/platform/rtc/port";
import { delay } from "../async/delay";

// Together they fill the half minute between the warning and the end.
const ATTEMPTS = 6;
const RETRY_MS = 5000;

/**
 * A token lasts minutes, so whoever joins a room calls this, once for each client. `fetchToken` asks the backend
 * for the same room and uid, in the role that the user has by then, and rejects when it gets none.
 */
export function keepTokenFresh(client: RtcClient, fetchToken: () => Promise<string>) {
  client.on("token-privilege-will-expire", async () => {
    for (let attempt = 1; attempt <= ATTEMPTS; attempt++) {
      try {
        return await client.renewToken(await fetchToken());
      } catch (error) {
        console.warn("[core/rtc] the token was not renewed:", error);
        await delay(RETRY_MS);
      }
    }
  });
}
