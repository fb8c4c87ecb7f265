import "./device.ts";
import { expect, test, vi } from "vitest";
import { publishPost } from "@/posts/feed/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { signIn } from "./signIn.ts";

test("a post whose reply was lost is stored once", async () => {
  const { id: user_id } = await signIn();
  const publish = () => publishPost({ user_id, type: "moment", description: "Hello" });
  const stored = () => sql`select description from posts where user_id = ${user_id}`;

  const send = globalThis.fetch;
  vi.spyOn(globalThis, "fetch").mockImplementationOnce(async (...request) => {
    await send(...request);
    throw new TypeError("Failed to fetch");
  });
  await publish();
  expect(await stored()).toHaveLength(1);
  await publish();
  expect(await stored()).toHaveLength(2);
});
