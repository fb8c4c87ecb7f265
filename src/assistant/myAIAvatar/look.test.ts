import { expect, test } from "vitest";
import { avatarSourceOf } from "./look";

const TEMPLATE = "https://x.test/avatars/templates/anime/head.png";
const UPLOAD = "https://x.test/avatars/users/1/head-1.png";

test.each([
  ["no pictures", null, null, null, "template"],
  ["templates", TEMPLATE, TEMPLATE, "anime", "template"],
  ["templates without an id", TEMPLATE, TEMPLATE, null, "mixed"],
  ["an upload, after a template was replaced", UPLOAD, null, "anime", "upload"],
  ["one of each", TEMPLATE, UPLOAD, "anime", "mixed"],
])("%s", (_name, head, half, templateId, source) => {
  expect(avatarSourceOf({ head, half, full: null }, templateId)).toBe(source);
});
