/*
 * Exercises the storage service over HTTP, with the storage client where it can make the request
 * and plain `fetch` where headers, broken bodies or raw addresses matter. The setup adds two
 * buckets that the tests share: a public one without limits of its own, and a private one that
 * takes 1000 bytes and certain types. Random paths and new users keep the tests from meeting each
 * other's objects. Client calls return their errors instead of throwing, so a refusal is read from
 * `error`.
 */
import { randomUUID } from "node:crypto";
import { beforeAll, expect, test } from "vitest";
import { backend, serviceClient, sql, visitorClient } from "../testing/backend.ts";
import { tokenClient } from "../testing/tokenClient.ts";

const MIB = 1024 * 1024;

// The first policy covers all commands: a signed-in user owns the objects whose first folder is
// their id. PostgreSQL applies its `using` clause to new rows too, as it has no `with check`. The
// second lets a visitor insert but not read.
beforeAll(async () => {
  // Several statements in one query need the simple protocol, hence `simple()` at the end.
  await sql`
    insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types) values
      ('test-public', 'test-public', true, null, null),
      ('test-private', 'test-private', false, 1000, '{image/*,application/pdf}');
    create policy test_own_folder on storage.objects to authenticated
      using (bucket_id like 'test-%' and (storage.foldername(name))[1] = auth.uid()::text);
    create policy test_drop_box on storage.objects for insert to anon
      with check (bucket_id = 'test-private' and storage.filename(name) = 'dropped.png')`.simple();
});

const picture = (content: BlobPart, type = "image/png") => new Blob([content], { type });
const publicFiles = serviceClient.storage.from("test-public");

async function publish(content: string, type: string) {
  // The space and the brackets make each test that fetches this address cover encoded names as
  // well.
  const path = `${randomUUID()}/my file (1).bin`;
  await publicFiles.upload(path, content, { contentType: type });
  return { path, url: publicFiles.getPublicUrl(path).data.publicUrl };
}

/**
 * Both users get a handle on the same bucket, but the path lies in the owner's folder, so only the
 * policy separates them.
 */
async function ownerAndStranger() {
  const [owner, stranger] = await Promise.all([tokenClient(), tokenClient()]);
  return {
    id: owner.id,
    path: `${owner.id}/passport.png`,
    own: owner.client.storage.from("test-private"),
    others: stranger.client.storage.from("test-private"),
  };
}

test("an owner uploads, reads and removes", async () => {
  const { id, path, own } = await ownerAndStranger();
  expect((await own.upload(path, picture("one"), { metadata: { page: 2 } })).data).toMatchObject({
    fullPath: `test-private/${path}`,
  });
  // Without `upsert` a taken path is a conflict, and the download after it shows that the first
  // content survived.
  expect((await own.upload(path, picture("two"))).error).toMatchObject({ statusCode: "409" });
  expect(await (await own.download(path)).data?.text()).toBe("one");
  expect((await own.info(path)).data).toMatchObject({
    size: 3,
    contentType: "image/png",
    metadata: { page: 2 },
  });
  expect(await sql`select owner, owner_id from storage.objects where name = ${path}`).toEqual([
    { owner: id, owner_id: id },
  ]);

  expect((await own.exists(path)).data).toBe(true);
  expect((await own.remove([path])).data).toMatchObject([{ name: path }]);
  expect((await own.exists(path)).data).toBe(false);
});

test("a file is overwritten only on request", async () => {
  const path = `${randomUUID()}.png`;
  // The second upload fails with a conflict, which the client returns rather than throws, so the
  // loop runs on and "one" stays.
  for (const content of ["one", "two"]) await publicFiles.upload(path, picture(content));
  const content = async () => (await publicFiles.download(path)).data?.text();
  expect(await content()).toBe("one");
  await publicFiles.upload(path, picture("three"), { upsert: true });
  expect(await content()).toBe("three");
});

test("a stranger can neither read, sign, overwrite nor remove a private object", async () => {
  const { id, path, own, others } = await ownerAndStranger();
  await own.upload(path, picture("mine"));

  expect((await others.download(path)).data).toBeNull();
  expect((await others.info(path)).error).toMatchObject({ statusCode: "404" });
  expect((await others.createSignedUrl(path, 60)).error).toMatchObject({ statusCode: "404" });
  // Overwriting the existing object and adding a new one to the owner's folder are separate cases,
  // and both must be refused.
  expect((await others.upload(path, picture("x"), { upsert: true })).error).toMatchObject({
    statusCode: "403",
  });
  expect((await others.upload(`${id}/new.png`, picture("x"))).error).toMatchObject({ statusCode: "403" });
  // Removing what one cannot see is no error: no row matches, so the list of removed objects is
  // empty.
  expect((await others.remove([path])).data).toEqual([]);
  expect((await fetch(own.getPublicUrl(path).data.publicUrl)).status).toBe(404);
  expect(await (await own.download(path)).data?.text()).toBe("mine");
});

// Visitors have an insert policy only. Saving would fail here if it read the new row back with the
// visitor's rights, as `returning` does.
test("uploading needs no right to read", async () => {
  const files = visitorClient().storage.from("test-private");
  expect((await files.upload(`${randomUUID()}/dropped.png`, picture("x"))).error).toBeNull();
});

test("a signed address opens its one object until it expires", async () => {
  const { id, path, own } = await ownerAndStranger();
  await own.upload(path, picture("mine"));
  await own.upload(`${id}/other.png`, picture("other"));
  const sign = async (seconds: number) => (await own.createSignedUrl(path, seconds)).data?.signedUrl ?? "";
  const [url, shortLived] = [await sign(600), await sign(1)];

  expect(await (await fetch(url)).text()).toBe("mine");
  // The token stays the same while the path changes. The owner may read the other file too, so it
  // is the token's object that decides.
  expect((await fetch(url.replace("passport", "other"))).status).toBe(400);
  // The public key is a valid token, but it names no object.
  expect((await fetch(url.replace(/token=.*/, `token=${backend.anonKey}`))).status).toBe(400);
  // The token lives for one second, so polling for up to three leaves room for the expiry to show.
  await expect.poll(async () => (await fetch(shortLived)).status, { timeout: 3000 }).toBe(400);
});

// 1001 bytes is one more than the bucket takes. The video is too large as well, but the type is
// checked before any byte is written, so it gets 415 and not 413.
test.each([
  ["too large", picture(new Uint8Array(1001)), "413"],
  ["far too large", picture(new Uint8Array(8 * MIB)), "413"],
  ["of another type", picture(new Uint8Array(8 * MIB), "video/mp4"), "415"],
])("a file that is %s for its bucket is refused", async (_case, file, statusCode) => {
  const { path, own } = await ownerAndStranger();
  expect((await own.upload(path, file)).error).toMatchObject({ statusCode });
  expect((await own.exists(path)).data).toBe(false);
});

test("a form that ends in the middle of its file stores nothing", async () => {
  const path = `${randomUUID()}.png`;
  // Sent by hand because the body lacks its closing boundary, which the client would add.
  const response = await fetch(`${backend.url}/storage/v1/object/test-public/${path}`, {
    method: "POST",
    headers: { apikey: backend.serviceKey, "content-type": "multipart/form-data; boundary=x" },
    body: '--x\r\nContent-Disposition: form-data; name=""; filename="a"\r\n\r\nhalf of it',
  });
  expect(response.status).toBe(400);
  expect((await publicFiles.exists(path)).data).toBe(false);
});

test("200 MiB is the most that any bucket takes", async () => {
  const path = `${randomUUID()}.mp4`;
  const video = (bytes: number) => new Blob([new Uint8Array(bytes)], { type: "video/mp4" });
  // The bucket has no limit of its own, so the general one applies. It is inclusive: one byte more
  // is refused, exactly 200 MiB is stored.
  expect((await publicFiles.upload(path, video(200 * MIB + 1))).error).toMatchObject({ statusCode: "413" });
  await publicFiles.upload(path, video(200 * MIB));
  expect((await publicFiles.info(path)).data?.size).toBe(200 * MIB);
}, 180_000);

// The separators are percent-encoded because a URL parser would resolve a plain `../` before the
// request is sent. The server meets them only after decoding.
test.each(["..%2F..%2Fescape.png", "a%2F..%2Fb.png", "a%5C..%5Cb.png", "a%00.png"])(
  "the path %s is refused",
  async (path) => {
    expect((await publicFiles.upload(path, picture("x"))).error?.message).toContain("Invalid key");
  },
);

// The file has ten bytes, 0 to 9. An end past the last byte is cut to 9, `-2` means the last two
// bytes, and a start at 10 lies outside and gives 416 with the size. An unknown unit is ignored,
// so the whole file comes with 200.
test.each([
  ["bytes=2-4", 206, "234", "bytes 2-4/10"],
  ["bytes=7-", 206, "789", "bytes 7-9/10"],
  ["bytes=-2", 206, "89", "bytes 8-9/10"],
  ["bytes=8-99", 206, "89", "bytes 8-9/10"],
  ["bytes=10-", 416, "", "bytes */10"],
  ["lines=1-2", 200, "0123456789", null],
])("the range %s", async (range, ...expected) => {
  const { url } = await publish("0123456789", "audio/mpeg");
  const response = await fetch(url, { headers: { range } });
  expect([response.status, await response.text(), response.headers.get("content-range")]).toEqual(expected);
});

test("?download= saves under the given name", async () => {
  const { path } = await publish("x", "application/pdf");
  const { headers } = await fetch(
    publicFiles.getPublicUrl(path, { download: '报告\r\n".pdf' }).data.publicUrl,
  );
  // The line break and the quote arrive as %0D%0A and %22, so the name can neither end the header
  // nor start another.
  expect(headers.get("content-disposition")).toBe(
    "attachment; filename*=UTF-8''%E6%8A%A5%E5%91%8A%0D%0A%22.pdf",
  );
});

test.each(["text/html", "image/svg+xml", "application/xhtml+xml", "video/mp4;x=1,text/html"])(
  "an upload of the type %s cannot run as the app",
  async (type) => {
    const { headers } = await fetch((await publish("<script>alert(1)</script>", type)).url);
    // `sandbox` without allowances stops scripts and gives the page an origin of its own;
    // `nosniff` keeps the browser from guessing another type.
    expect(headers.get("content-security-policy")).toBe("sandbox");
    expect(headers.get("x-content-type-options")).toBe("nosniff");
  },
);

test("what the service does not do is a clear error", async () => {
  expect((await publicFiles.list()).error?.message).toBe("This storage operation is not supported");
});
