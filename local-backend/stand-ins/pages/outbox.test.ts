import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { backend, sql } from "../../testing/backend.ts";
import { record } from "../records.ts";

const outbox = `${backend.url}/outbox`;

test("the outbox shows a recipient's messages, newest first, as text and never as markup", async () => {
  const to = `${randomUUID()}@example.com`;
  await record(sql, "mail", { to, subject: "Older", text: "Hello", link: "http://localhost/a?b=1&c=2" });
  await record(sql, "mail", { to, subject: "<b>Newer</b>", text: "<script>", link: "javascript:alert(1)" });
  await record(sql, "mail", { to: `other-${to}`, subject: "Not theirs", text: "Hello" });

  const page = await (await fetch(`${outbox}?to=${to}`)).text();
  expect(page).toMatch(/&lt;b&gt;Newer.*Older.*href="http:\/\/localhost\/a\?b=1&amp;c=2"/s);
  expect(page).not.toMatch(/<script|javascript:|Not theirs/);
});

test("another site can neither read the stand-ins' pages nor post forms to them", async () => {
  const post = (origin: string) =>
    fetch(outbox, { method: "POST", headers: { origin }, body: new FormData() });
  expect((await post("http://localhost:1")).status).toBe(403);
  expect((await post(backend.url)).status).not.toBe(403);

  const read = await fetch(outbox, { headers: { origin: "http://localhost:1" } });
  expect(read.headers.get("access-control-allow-origin")).toBeNull();
});
