import { get } from "node:http";
import { expect, test } from "vitest";
import { backend } from "./testing/backend.ts";

// Not `fetch`, which drops a Host header.
const statusOf = (path: string, headers: Record<string, string>) =>
  new Promise((resolve, reject) => {
    get(backend.url + path, { headers }, (reply) => resolve(reply.resume().statusCode)).on("error", reject);
  });

// `localhost.evil.example` merely begins with an allowed name, and the origin `null` does not
// parse as a URL.
test.each([
  ["/outbox", {}, 200],
  ["/outbox", { host: "rebound.example" }, 403],
  ["/auth/v1/user", { origin: "https://evil.example" }, 403],
  ["/functions/v1/translate", { origin: "http://localhost.evil.example" }, 403],
  ["/functions/v1/translate", { origin: "null" }, 403],
  ["/functions/v1/missing", { origin: "capacitor://localhost" }, 404],
])("%s with the headers %j answers %i", async (path, headers, status) => {
  expect(await statusOf(path, headers)).toBe(status);
});
