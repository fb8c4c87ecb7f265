/*
 * Publishes through two channels while the first reply is lost after the backend got the request,
 * and counts the rows that result.
 */
import "./device.ts";
import { expect, test, vi } from "vitest";
import { publishPost } from "@/posts/feed/api";
import { submitForReview } from "@/publishing/delivery/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { signIn } from "./signIn.ts";

const CHANNELS = {
  posts: (user_id: string) => publishPost({ user_id, type: "moment", description: "Hello" }),
  publish_drafts: (user_id: string) =>
    submitForReview({
      user_id,
      channel: "news",
      content_type: "video",
      content_url: "https://files.example/a.mp4",
    }),
};

test.each(["posts", "publish_drafts"] as const)(
  "what goes into %s is stored once if its reply was lost",
  async (table) => {
    const { id } = await signIn();
    const publish = () => CHANNELS[table](id);
    // Selects no columns: each match comes back as an empty row, which is enough to count.
    const stored = () => sql`select from ${sql(table)} where user_id = ${id}`;

    const send = globalThis.fetch;
    // Lets the first request through before failing it, so a blind repetition would store a second
    // row.
    vi.spyOn(globalThis, "fetch").mockImplementationOnce(async (...request) => {
      await send(...request);
      throw new TypeError("Failed to fetch");
    });
    await publish();
    expect(await stored()).toHaveLength(1);
    // The same content published again on purpose must add a row.
    await publish();
    expect(await stored()).toHaveLength(2);
  },
);
