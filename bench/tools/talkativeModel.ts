import { setTimeout as sleep } from "node:timers/promises";
import { listen } from "../../local-backend/listen.ts";

const ANSWER_MS = 10_000;

/** A language model that streams each answer over ten seconds: "0 1 2 …". */
export async function startTalkativeModel(pieces: number) {
  const { server, port, close } = await listen();
  server.on("request", async (_, response) => {
    for (let n = 0; n < pieces; n++) {
      response.write(`data: ${JSON.stringify({ choices: [{ delta: { content: `${n} ` } }] })}\n\n`);
      // With 20 pieces this waits 500 ms after each.
      await sleep(ANSWER_MS / pieces);
    }
    response.end("data: [DONE]\n\n");
  });
  const settings = { LLM_BASE_URL: `http://127.0.0.1:${port}`, LLM_MODEL: "talkative" };
  return { settings, [Symbol.asyncDispose]: close };
}
