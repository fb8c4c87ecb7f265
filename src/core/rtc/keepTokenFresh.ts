import type { RtcClient } from "@/platform/rtc/port";
import { delay } from "../async/delay";
import { startPoll } from "../async/poll";

/** Half of a token's life, so that a backend which is away for minutes puts nobody out. */
const RENEWAL_MS = 300_000;
// Together they fill the half minute between the warning and the end.
const ATTEMPTS = 6;
const RETRY_MS = 5000;

/**
 * A token lasts minutes, so whoever joins a room calls this, once for each client. `fetchToken` asks the backend
 * for the same room and uid, in the role that the user has by then, and rejects when it gets none. Returns the way to
 * stop, once the room is left.
 */
export function keepTokenFresh(client: RtcClient, fetchToken: () => Promise<string>): () => void {
  let renewedAt = Date.now();
  async function renew() {
    await client.renewToken(await fetchToken());
    renewedAt = Date.now();
  }
  client.on("token-privilege-will-expire", async () => {
    for (let attempt = 1; attempt <= ATTEMPTS; attempt++) {
      try {
        return await renew();
      } catch (error) {
        console.warn("[core/rtc] the token was not renewed:", error);
        await delay(RETRY_MS);
      }
    }
  });
  // A device that has slept for longer is out, and nobody who opens it is heard before they press something.
  const isIn = () => Date.now() - renewedAt < 2 * RENEWAL_MS;
  return startPoll(() => isIn() && renew(), RENEWAL_MS);
}
