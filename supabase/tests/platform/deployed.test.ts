// The bundle that is deployed, on the runtime that it is deployed to.
import { globSync, mkdtempDisposableSync, readFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { getRequestListener } from "@hono/node-server";
import { Hono } from "hono";
import { afterAll, expect, test } from "vitest";
import { listen } from "../../../local-backend/listen.ts";
import { backend, ownNetworkAddress } from "../../../local-backend/testing/backend.ts";
import { startOnDeno } from "../../../local-backend/testing/denoFunctions.ts";
import { createMyAIChat } from "../../../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { bundleFunctions } from "../../../scripts/bundling/bundleFunctions.ts";
import { VOICE_SCRIPT_ZH } from "../../functions/_shared/catalogues/voiceScript.ts";
import { serverFunctions } from "../../functions/router.ts";
import { sampleRequest } from "./sampleRequest.ts";

/**
 * Keys accepted beside the default one: the first is passed in the JSON map of named keys, the
 * second as the single anon key.
 */
const OTHER_PUBLIC_KEYS = { named: "sb_publishable_second", legacy: "a.legacy.key" };

/**
 * Disposes in reverse order of adding: Deno stops first, then its bundle directory is removed, and
 * the vendor server closes last.
 */
const running = new AsyncDisposableStack();
afterAll(() => running.disposeAsync());

const vendors = new Hono()
  .post("/chat/completions", async (c) =>
    (await c.req.json<{ stream: boolean }>()).stream
      ? c.text('data: {"choices":[{"delta":{"content":"你好"}}]}\n\ndata: [DONE]\n\n')
      : c.json({ choices: [{ message: { content: "{}" } }] }),
  )
  .post("/v1/text-to-speech/*", (c) => c.body("audio"))
  .post("/v1/single-use-token/*", (c) => c.json({ token: "any" }))
  .post("/v1/speech-to-text", (c) => c.json({ text: VOICE_SCRIPT_ZH }))
  .post("/v1/voices/add", async (c) => {
    // The size goes into the voice id, so that a test can tell from the reply how many bytes
    // arrived.
    const { files } = await c.req.parseBody();
    return c.json({ voice_id: `of-${files instanceof File && files.size}-bytes` });
  });
const vendor = await listen();
running.defer(vendor.close);
// Without this option the listener would replace the global Request and Response of the test
// process.
vendor.server.on("request", getRequestListener(vendors.fetch, { overrideGlobalObjects: false }));

// Outside the checkout, where no package could be found that the bundle lacks.
const bundleDir = join(running.use(mkdtempDisposableSync(join(tmpdir(), "zumi-functions-"))).path, "dist");
const entry = await bundleFunctions(bundleDir);
/**
 * The model's base URL is under the reserved .example domain, yet the streaming test expects the
 * text of the local vendors, whose port is passed here. They check no key, so "any" will do.
 */
const deno = running.use(
  await startOnDeno(entry, `http://127.0.0.1:${vendor.port}`, {
    SUPABASE_PUBLISHABLE_KEYS: JSON.stringify({ default: backend.anonKey, second: OTHER_PUBLIC_KEYS.named }),
    SUPABASE_ANON_KEY: OTHER_PUBLIC_KEYS.legacy,
    LLM_BASE_URL: "https://model.example",
    LLM_MODEL: "any",
    ELEVENLABS_API_KEY: "any",
  }),
);

function call(caller: TestUser | string, { path, body }: { path: string; body?: BodyInit }) {
  const token = typeof caller === "string" ? caller : caller.session.access_token;
  // No content type is set, because fetch has to write a form's own, with its boundary. A
  // visitor's key doubles as the bearer token, while apikey stays the default one.
  const headers = { ...ownNetworkAddress(), apikey: backend.anonKey, authorization: `Bearer ${token}` };
  return fetch(`${deno.url}/${path}`, { method: body ? "POST" : "GET", headers, body });
}

const post = (caller: TestUser | string, path: string, input: object) =>
  call(caller, { path, body: JSON.stringify(input) });

test("the bundle is under the lower size limit, and most functions load only a part of it", () => {
  const chunks = globSync(join(bundleDir, "**/*.js")).map((file) => readFileSync(file));
  expect(gzipSync(Buffer.concat(chunks)).length).toBeLessThan(5_000_000);
  // Looks for package paths in the entry's text alone: these libraries may sit in other chunks,
  // which count towards the size above but load later.
  expect(readFileSync(entry, "utf8")).not.toMatch(/node_modules\/(docx|@cantoo|fflate|nodemailer)\//);
});

// Concurrent tests take expect from their own context, so that each assertion is tied to the right
// test.
test.concurrent.for(serverFunctions)("$name answers a visitor and a user", async (target, { expect }) => {
  const asVisitor = await call(backend.anonKey, sampleRequest(target));
  const asUser = await call(await createUser(), sampleRequest(target));

  if (target.needsUser) expect(asVisitor.status).toBe(401);
  for (const reply of [asVisitor, asUser]) {
    // A sample request may well be refused, for instance for its input. What must not come back is
    // a crash, an unknown function or a session taken for ended.
    expect(await reply.text()).not.toMatch(/INTERNAL_ERROR|No such function|Your session has ended/);
    expect(reply.status).not.toBe(500);
  }
});

test.each([
  [OTHER_PUBLIC_KEYS.named, 200],
  [OTHER_PUBLIC_KEYS.legacy, 200],
  ["sb_publishable_unknown", 401],
])("a visitor with the key %s gets %i", async (key, status) => {
  expect((await post(key, "chat-completion", { message: "Hello" })).status).toBe(status);
});

test("nobody is sent to an outside messenger that is not connected", async () => {
  const reply = await post(await createUser(), "line-issue-binding-token", {});
  expect(await reply.json()).toMatchObject({ error: "NOT_CONFIGURED" });
});

test("a reply is streamed", async () => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const reply = await post(user, "ai-chat", { conversation_id: chatId, message: "Hello", stream: true });

  expect(reply.headers.get("content-type")).toContain("text/event-stream");
  // The s flag lets the dot cross the line breaks between the events.
  expect(await reply.text()).toMatch(/你好.*\[DONE\]/s);
});

test("an upload reaches the vendor whole", async () => {
  const body = new FormData();
  // Plain ASCII padded with spaces, so 1,000,000 characters are as many bytes. "ftyp" from the
  // fifth byte on is how MP4 files begin, whatever the name says.
  body.set("audio", new File(["....ftyp".padEnd(1_000_000)], "voice-sample.webm"));
  const reply = await call(await createUser(), { path: "voice-clone-upload", body });
  expect(await reply.json()).toMatchObject({ voice_id: "of-1000000-bytes" });
});

test.each([
  ["pdf", /^%PDF/],
  ["docx", /^PK/],
  ["xlsx", /^PK/],
])("the %s writer is loaded, and its file stored with the secret key", async (format, opening) => {
  const reply = await post(await createUser(), "ai-generate-document", { format });
  // The link is fetched without any key or token. PK opens a zip archive, which is what docx and
  // xlsx files are.
  expect(await (await fetch((await reply.json()).file_url)).text()).toMatch(opening);
});
