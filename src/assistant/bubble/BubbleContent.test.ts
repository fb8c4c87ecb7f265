/*
 * Renders picture bubbles to static markup and checks that only the https address among the four
 * cases becomes a link.
 */
import { createElement } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test, vi } from "vitest";
import { BubbleContent } from "./BubbleContent";

vi.mock("@/core/language/useText", () => ({ useText: () => () => "" }));
// Null makes every address count as foreign, which sends each case to `OutsidePicture`.
vi.mock("@/core/backend/ownMedia", () => ({ ownMedia: () => null }));

test.each([
  ["https://files.example/cat.png", true],
  ["zumichat://auth/callback?access_token=a&refresh_token=b", false],
  ["data:text/html,<h1>Sign in</h1>", false],
  ["/home/wallet/transfer", false],
])("a picture at %s is a link: %s", (mediaUrl, isLink) => {
  // `mediaUrl` must be non-empty, or the bubble would draw text instead.
  const picture = createElement(BubbleContent, { mine: false, content: "", contentType: "image", mediaUrl });
  expect(renderToStaticMarkup(picture).includes("<a href=")).toBe(isLink);
});
