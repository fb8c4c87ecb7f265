import { expect, onTestFinished, test } from "vitest";
import { listen } from "./listen.ts";

test("a client that comes before the server is ready is turned away, and served when it tries again", async () => {
  const { server, port, close } = await listen();
  onTestFinished(close);
  const early = new WebSocket(`ws://127.0.0.1:${port}`);
  await expect.poll(() => early.readyState).toBe(WebSocket.CLOSED);

  server.on("request", (_, response) => response.end("ready"));
  expect(await (await fetch(`http://127.0.0.1:${port}`)).text()).toBe("ready");
});
