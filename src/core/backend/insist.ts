import { delay } from "../async/delay";
import { failureCode } from "./failureCode";

const RETRY_AFTER_MS = [1000, 2000, 4000];

/** For what must not be given up for a lost reply, such as the tokens of a link that works only once. */
export async function insist<Reply extends { error: unknown }>(ask: () => Promise<Reply>): Promise<Reply> {
  for (const wait of RETRY_AFTER_MS) {
    const reply = await ask();
    if (failureCode(reply.error) !== "NETWORK_ERROR") return reply;
    await delay(wait);
  }
  return ask();
}
