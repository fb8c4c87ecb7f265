import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("nobody changes, moves or removes what they have published, in any bucket, nor signs an upload", async () => {
  const user = await createUser();
  const buckets = await sql<{ id: string; types: string[] }[]>`
    select id, allowed_mime_types as types from storage.buckets where public and id !~ '^test-'`;
  const used: string[] = [];
  for (const { id, types } of buckets) {
    const bucket = user.client.storage.from(id);
    const path = `${user.id}/${crypto.randomUUID()}`;
    const file = (content: string) => new Blob([content], { type: types?.[0]?.replace("*", "mp4") });
    if ((await bucket.upload(path, file("as it was liked"))).error) continue;
    used.push(id);

    await bucket.upload(path, file("an advertisement"), { upsert: true });
    await bucket.update(path, file("an advertisement"));
    await bucket.move(path, `${path}-away`);
    await bucket.remove([path]);
    expect(await (await fetch(bucket.getPublicUrl(path).data.publicUrl)).text(), id).toBe("as it was liked");
    expect((await bucket.createSignedUploadUrl(`${path}-later`)).error?.message).toContain(
      "row-level security",
    );
    // The hosted storage service finishes an upload past the row rules, also one that was begun before.
    await expect(
      sql`update storage.objects set version = 'an advertisement' where name = ${path}`,
    ).rejects.toMatchObject({ code: "42501" });
  }
  expect(used.sort()).toEqual([
    "avatars",
    "creator-assets",
    "posts",
    "published-media",
    "short-videos",
    "task-attachments",
    "task-materials",
  ]);
});
