/*
 * Sends videos and texts through the app's own uploadPublicFile and checks what is refused and
 * which bytes end up stored. Each test calls signIn first, so the shared client holds a session
 * and the paths can begin with that user's id. The outcome is read from the returned error, or
 * from the bytes fetched back from the returned address.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { uploadPublicFile } from "@/core/backend/storage";
import { media } from "../../../local-backend/testing/media.ts";
import { signIn } from "./signIn.ts";

test("a video that many browsers cannot play is turned down, unless it is sent as a file", async () => {
  const { id } = await signIn();
  const clip = await media.makeClip({ ratio: "16:9", seconds: 1 });
  const bytes = Buffer.from(await clip.arrayBuffer());
  // As an iPhone names what it records.
  const recorded = Buffer.from(bytes.toString("latin1").replace("avc1\0\0", "hvc1\0\0"), "latin1");
  const upload = (video: Buffer, options?: { asItIs: boolean }) => {
    const file = new File([new Uint8Array(video)], "holiday.mov", { type: "video/quicktime" });
    return uploadPublicFile("published-media", `${id}/${crypto.randomUUID()}.mov`, file, options);
  };

  expect((await upload(recorded)).error).toMatchObject({ code: "VIDEO_NOT_PLAYABLE" });
  // An odd length gives a fraction here, which subarray cuts down to a whole index.
  const cutOff = bytes.subarray(0, bytes.length / 2);
  expect((await upload(cutOff)).error).toMatchObject({ code: "VIDEO_NOT_PLAYABLE" });
  expect((await upload(recorded, { asItIs: true })).error).toBeNull();
  expect((await upload(bytes)).error).toBeNull();
});

test("a stored text says that it is in UTF-8, since its address names no character set", async () => {
  const { id } = await signIn();
  const hexOf = (content: string | Uint8Array) => Buffer.from(content).toString("hex");
  const storeAs = async (name: string, content: BlobPart) => {
    const path = `${id}/${crypto.randomUUID()}`;
    const { data } = await uploadPublicFile("task-materials", path, new File([content], name));
    // Compared as hex because decoding the reply as text would drop a leading byte order mark.
    return hexOf(new Uint8Array(await (await fetch(`${data}`)).arrayBuffer()));
  };
  expect(await storeAs("notes.txt", "会议")).toBe(hexOf("\uFEFF会议"));
  expect(await storeAs("notes.txt", "\uFEFF会议")).toBe(hexOf("\uFEFF会议"));
  // A UTF-8 character cannot begin with 0xbb, so these bytes are expected back unmarked.
  expect(await storeAs("gbk.txt", new Uint8Array([0xbb, 0xe1]))).toBe("bbe1");
  expect(await storeAs("run.sh", "echo 会议")).toBe(hexOf("echo 会议"));
});
