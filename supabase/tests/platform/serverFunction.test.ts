/*
 * Checks the shared wrapper around server functions: who the caller is, how input is parsed, how
 * calls are limited, and how failures and streams are answered. Most tests define a tiny function
 * on the spot and pass it to `serve`, which calls it in this process with the local backend's
 * clients, so that settings, ports and background work are under the test's control. The last test
 * goes through the running gateway instead.
 */
import { randomUUID } from "node:crypto";
import { expect, test, vi } from "vitest";
import { z } from "zod";
import { backend, serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { eventStream } from "../../functions/_shared/eventStream.ts";
import { okFalse } from "../../functions/_shared/Refusal.ts";
import { publicFunction, type ServerFunction, userFunction } from "../../functions/_shared/serverFunction.ts";
import type { Settings } from "../../functions/_shared/settings.ts";
import { sendResetLink } from "../../functions/accounts/loginIdentifiers.ts";

/** Runs a function as a deployment without any outside service would. */
function serve(
  target: ServerFunction,
  init: RequestInit & { query?: string } = {},
  kept: Promise<unknown>[] = [],
  settings: Settings = {},
) {
  // `init` is spread last, so a test can replace POST with GET, as the query format needs.
  const request = new Request(`${backend.url}/${target.name}${init.query ?? ""}`, {
    method: "POST",
    ...init,
  });
  // Background work is only collected, not awaited, so a test can look at a reply while that work
  // is still pending.
  const keepAlive = (work: Promise<unknown>) => kept.push(work);
  return target.serve(request, { ...backend, sql, admin: serviceClient, ports: {}, settings, keepAlive });
}

const nothing = z.object({});

test("the sign-in service counts a reset link as its caller's", async () => {
  const user = await createUser();
  using sent = vi.spyOn(globalThis, "fetch");
  const reply = await serve(sendResetLink, {
    headers: { "x-forwarded-for": "203.0.113.9" },
    body: JSON.stringify({ identifier: user.zumiNumber }),
  });
  expect(await reply.json()).toEqual({ ok: true });
  // The spy lets the request through and records it. Comparing the whole list also proves that
  // exactly one request went out.
  const addresses = sent.mock.calls.map(([, init]) => new Headers(init?.headers).get("sb-forwarded-for"));
  expect(addresses).toEqual(["203.0.113.9"]);
});

test("the user comes from the token, and a missing, forged or ended one is refused", async () => {
  const whoAmI = userFunction({ name: "who", input: nothing, handle: async ({ user }) => ({ id: user.id }) });
  const callWith = (token: string) => serve(whoAmI, { headers: { authorization: `Bearer ${token}` } });
  const user = await createUser();
  const token = user.session.access_token;

  expect(await (await callWith(token)).json()).toEqual({ id: user.id });
  await user.client.auth.signOut();
  // The good call has to come before the sign-out, because the last entry is that same token,
  // refused now that its session has ended. The middle one differs only in the last four
  // characters, which belong to the signature.
  for (const refused of [backend.anonKey, `${token.slice(0, -4)}AAAA`, token]) {
    expect((await callWith(refused)).status).toBe(401);
  }
});

test("input arrives as JSON, a form or a query, and bad input is refused", async () => {
  const echo = (format: ServerFunction["format"]) =>
    publicFunction({
      name: "echo",
      format,
      input: z.object({ word: z.string() }),
      handle: async ({ input }) => input,
    });
  const form = new FormData();
  form.set("word", "好");

  for (const reply of [
    await serve(echo("json"), { body: '{"word":"好"}' }),
    await serve(echo("form"), { body: form }),
    await serve(echo("query"), { method: "GET", query: "?word=好" }),
  ]) {
    expect(await reply.json()).toEqual({ word: "好" });
  }
  // Broken JSON, a wrong type, and an escaped NUL character, which is a valid JSON string but
  // cannot be stored in a Postgres text column.
  for (const body of ["{", '{"word":1}', '{"word":"\\u0000"}']) {
    const reply = await serve(echo("json"), { body });
    expect([reply.status, (await reply.json()).error.code]).toEqual([400, "VALIDATION_ERROR"]);
  }
});

test("a rate limit is a user's, and visitors have what 20 users have: by network, and five times that by home", async () => {
  const rateLimit = { calls: 1, seconds: 60 };
  // The random name gives each run a fresh allowance. With one call per user, a visitor network
  // has 20 and a home has 100.
  const limited = publicFunction({ name: randomUUID(), input: nothing, rateLimit, handle: async () => ({}) });
  async function served(times: number, addressOf: (call: number) => string, headers = {}) {
    const calls = Array.from({ length: times }, (_, call) =>
      serve(limited, { headers: { ...headers, "x-forwarded-for": addressOf(call) } }),
    );
    return (await Promise.all(calls)).filter(({ status }) => status === 200).length;
  }
  // Even calls write the IPv4 address in its IPv6-mapped form and odd calls write it plainly. Both
  // must count as one network, and the invented first entry must not matter, or more than 20 of
  // the 25 would pass.
  const school = (call: number) => `made.up, ${call % 2 ? "" : "::ffff:"}198.51.100.7`;
  expect(await served(25, school)).toBe(20);
  const { session } = await createUser();
  // The network is used up by now, yet a signed-in caller there still has the one call of their
  // own.
  expect(await served(3, school, { authorization: `Bearer ${session.access_token}` })).toBe(1);
  expect(await served(1, () => "198.51.100.8")).toBe(1);

  // These addresses differ only in their last 64 bits, so they are one network and share 20 calls.
  expect(await served(25, (call) => `2001:db8::${call}:0:0:1`)).toBe(20);
  // Nine neighbouring networks get at most 12 calls each, so none reaches its own limit of 20. The
  // wider home limit of 100 stops them: the line above already used 20, which leaves 80. The five
  // calls refused there took nothing from it.
  expect(await served(100, (call) => `2001:db8:0:${1 + (call % 9)}::1`)).toBe(80);
});

test("a caller's address is believed only from the header that the gateway sets", async () => {
  const whereAmI = publicFunction({
    name: "where",
    input: nothing,
    handle: async ({ address }) => ({ address }),
  });
  const headers = { "cf-connecting-ip": "1.1.1.1", "x-forwarded-for": "2.2.2.2, 3.3.3.3" };
  const seen = async (settings: Settings) =>
    (await (await serve(whereAmI, { headers }, [], settings)).json()).address;

  // Without a setting, the last entry of `x-forwarded-for` counts, since a caller can write the
  // earlier ones.
  expect(await seen({})).toBe("3.3.3.3");
  expect(await seen({ CLIENT_ADDRESS_HEADER: "cf-connecting-ip" })).toBe("1.1.1.1");
  // When the configured header is absent the address is null; there is no falling back to another
  // header.
  expect(await seen({ CLIENT_ADDRESS_HEADER: "x-real-ip" })).toBeNull();
});

test("a missing port is named, and a crash gives nothing away", async () => {
  using _quiet = vi.spyOn(console, "error").mockImplementation(() => {});
  const mailing = publicFunction({
    name: "mailing",
    input: nothing,
    handle: async ({ port }) => port("mail"),
  });
  const crashing = publicFunction({
    name: "crash",
    input: nothing,
    handle: () => Promise.reject(new Error("secret")),
  });

  // `serve` passes no ports at all, so asking for "mail" must fail with a code that an operator
  // can recognise.
  expect(await (await serve(mailing)).json()).toMatchObject({ error: { code: "NOT_CONFIGURED" } });
  const crash = await serve(crashing);
  expect(crash.status).toBe(500);
  // The raw text is searched, not one field, so the message may not turn up anywhere in the body.
  expect(await crash.text()).not.toContain("secret");
});

// A one-word message is taken as a refusal code, and a sentence as a fault. An unknown code gets
// 400 and a message made from its words, while "not_found" has its own status. Under `okFalse` a
// refusal becomes a 200 with `ok: false` and carries the SQL detail, but a fault is still a 500.
test.each([
  ["'never_listed'", undefined, 400, { error: { code: "never_listed", message: "Never listed" } }],
  ["'not_found'", undefined, 404, { error: { code: "not_found" } }],
  ["'too_low' using detail = '12'", okFalse, 200, { ok: false, error: "too_low", details: "12" }],
  ["'A sentence is a fault'", okFalse, 500, { error: { code: "INTERNAL_ERROR" } }],
])("SQL's raise %s is answered in the function's form", async (raised, refusalForm, status, body) => {
  using _quiet = vi.spyOn(console, "error").mockImplementation(() => {});
  // `raise` stands inside a `do` block, which takes no query parameters, so the text has to be put
  // into the statement itself.
  const handle = () => sql.unsafe(`do $$ begin raise ${raised}; end $$`);
  const reply = await serve(publicFunction({ name: "refusing", input: nothing, refusalForm, handle }));
  expect([reply.status, await reply.json()]).toMatchObject([status, body]);
});

test("a stream's first event and the reply do not wait for the work behind them", async () => {
  // The gate opens only after the checks. If the reply or its first event waited for the work, the
  // test would hang until its timeout.
  const gate = Promise.withResolvers<void>();
  const streaming = publicFunction({
    name: "streaming",
    input: nothing,
    async handle({ afterReply }) {
      const { response, written } = eventStream(async (send) => {
        send("first");
        await gate.promise;
      });
      afterReply(written);
      return response;
    },
  });
  const kept: Promise<unknown>[] = [];
  const { body } = await serve(streaming, {}, kept);

  expect((await body?.pipeThrough(new TextDecoderStream()).getReader().read())?.value).toBe(
    "data: first\n\n",
  );
  // What the handler gives to `afterReply` reaches `keepAlive` while it is still unfinished.
  expect(kept).toHaveLength(1);
  gate.resolve();
});

test("another origin may send the app's own headers", async () => {
  // A browser's preflight carries no credentials, and it names the headers it wants to send, so
  // the answer must list the app's own header.
  const preflight = await fetch(`${backend.url}/functions/v1/translate`, {
    method: "OPTIONS",
    headers: { origin: backend.appUrl, "access-control-request-headers": "authorization, x-platform-source" },
  });
  expect(preflight.headers.get("access-control-allow-origin")).toBe("*");
  expect(preflight.headers.get("access-control-allow-headers")).toContain("x-platform-source");
});
