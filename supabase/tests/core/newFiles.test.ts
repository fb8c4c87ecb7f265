import { readFile } from "node:fs/promises";
import { strToU8, zipSync } from "fflate";
import { afterAll, expect, test } from "vitest";
import { runJobOn } from "../../../local-backend/jobs.ts";
import { startOwnHost } from "../../../local-backend/testing/ownHost.ts";
import { PICTURE_TYPES } from "../../functions/_shared/catalogues/pictureTypes.ts";
import { createStatelessClient } from "../../functions/_shared/clients.ts";
import { demoUsers } from "../../seed/core.ts";

// A host of its own, since other tests store files that are not what they claim to be.
const host = await startOwnHost();
const { sql } = host;
afterAll(host.stop);

const { id, email } = demoUsers.alice;
const client = createStatelessClient(host.url, host.anonKey);
await client.auth.signInWithPassword({ email, password: host.settings.DEMO_PASSWORD ?? "" });

const program = new Uint8Array([0x4d, 0x5a, 0x90, 0, 3, 0, 0, 0]);
const page = "<svg xmlns='http://www.w3.org/2000/svg'><script>alert(1)</script></svg>";

const packed = (...names: string[]) =>
  zipSync(Object.fromEntries(names.map((name) => [name, strToU8("content")]))).slice();

/** As Windows packs an installer: its root entry stands in the second sector. */
function installer() {
  const file = Buffer.alloc(2048);
  file.write("d0cf11e0a1b11ae1", 0, "hex");
  file.writeUInt16LE(9, 30);
  file.writeUInt32LE(1, 48);
  file.write("84100c0000000000c000000000000046", 1024 + 80, "hex");
  return new Uint8Array(file);
}

test("no bucket that users upload into takes a program, or a page that runs scripts", async () => {
  const buckets = await sql<{ id: string }[]>`select id from storage.buckets`;
  for (const bucket of buckets) {
    for (const type of [
      "application/x-msdownload",
      "image/svg+xml",
      "application/xhtml+xml",
      "text/xml",
      "text/html",
    ]) {
      const path = `${id}/${crypto.randomUUID()}`;
      const { error } = await client.storage.from(bucket.id).upload(path, new Blob([page], { type }));
      expect(error, `${type} in ${bucket.id}`).not.toBeNull();
    }
  }
});

test("a type that is several at once is refused, wherever the service looks at the first alone", async () => {
  const store = async (bucket: string, type: string) =>
    (await client.storage.from(bucket).upload(`${id}/${crypto.randomUUID()}`, new Blob([page], { type })))
      .error?.message;
  for (const [bucket, type] of [
    ["short-videos", "video/mp4,image/svg+xml"],
    ["posts", "image/png/x,image/svg+xml"],
  ] as const) {
    expect(await store(bucket, type), type).toBe("FILE_TYPE_REFUSED");
  }
  expect(await store("posts", "text/plain;charset=utf-8")).toBeUndefined();
});

test("a file that only claims to be of a permitted kind is removed", async () => {
  const photo = await readFile("public/zumi-logo-icon.png");
  const files: [bucket: string, type: string, content: BlobPart, stays: boolean][] = [
    ["published-media", "image/png", new Uint8Array(photo), true],
    ["published-media", "image/png", program, false],
    ["published-media", "image/png", "", false],
    ["published-media", "video/mp4", program, false],
    ["published-media", "application/pdf", program, false],
    ["published-media", "application/msword", packed("word/document.xml"), true],
    ["published-media", "application/msword", packed("classes.dex"), false],
    ["published-media", "application/msword", packed("META-INF/MANIFEST.MF"), false],
    ["published-media", "application/msword", installer(), false],
    ["published-media", "text/plain", program, false],
    ["published-media", "text/plain", "Notes", true],
    ["published-media", "text/plain", new Uint8Array([0xff, 0xfe, 0x4e, 0]), true],
    // What Windows calls a CSV file once it has an office suite.
    ["published-media", "application/vnd.ms-excel", "Name,Price", true],
    ["avatars", "image/jpeg", page, false],
    // A chat sends any file, but only to be downloaded.
    ["task-materials", "application/octet-stream", program, true],
  ];
  const paths = await Promise.all(
    files.map(async ([bucket, type, content]) => {
      const path = `${id}/${crypto.randomUUID()}`;
      const { error } = await client.storage.from(bucket).upload(path, new Blob([content], { type }));
      expect(error).toBeNull();
      return path;
    }),
  );

  await runJobOn(host, "check-new-files");
  const stored = await sql<{ name: string }[]>`select name from storage.objects where name in ${sql(paths)}`;
  const names = stored.map(({ name }) => name);
  expect(files.map(([bucket, type], at) => [bucket, type, names.includes(paths[at] ?? "")])).toEqual(
    files.map(([bucket, type, , stays]) => [bucket, type, stays]),
  );
});

test("a copy that was given a type which its bucket takes from nobody is removed", async () => {
  const path = `${id}/${crypto.randomUUID()}`;
  await client.storage.from("published-media").upload(path, new Blob([page], { type: "text/plain" }));
  await sql`update storage.objects set metadata = metadata || '{"mimetype": "text/html"}' where name = ${path}`;
  await runJobOn(host, "check-new-files");
  expect(await sql`select from storage.objects where name = ${path}`).toHaveLength(0);
});

test("the client and the buckets mean the same pictures", async () => {
  expect(await sql`select private.picture_types() as types`).toEqual([{ types: PICTURE_TYPES }]);
});
