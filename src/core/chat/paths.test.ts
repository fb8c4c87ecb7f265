import { afterEach, expect, test, vi } from "vitest";
import { chatPath, newChatPath, platformChatPath } from "./paths";

afterEach(() => vi.unstubAllGlobals());

test.each([
  ["/home/create", 1280, 800, "/home/messages"],
  ["/home", 900, 900, "/home/messages"],
  ["/home", 899, 600, ""],
  ["/home/messages", 1000, 1280, ""],
  ["/welcome", 1280, 800, ""],
])("at %s in a %i × %i window conversations open below %j", (pathname, innerWidth, innerHeight, base) => {
  vi.stubGlobal("window", { location: { pathname }, innerWidth, innerHeight });

  expect([
    chatPath("abc", "?a=1"),
    newChatPath(),
    newChatPath("group"),
    platformChatPath(3, "U 1/2"),
  ]).toEqual([
    `${base}/chat/abc?a=1`,
    `${base}/chat/new`,
    `${base}/chat/new?type=group`,
    `${base}/platform-chat/3/U%201%2F2`,
  ]);
});
