/*
 * Hands `ownMedia` one address at a time, with the storage root and the page's origin set to two
 * test hosts, and expects either the same string back or null.
 */
import { expect, test, vi } from "vitest";
import { ownMedia } from "./ownMedia";

vi.mock("./client", () => ({ serviceUrl: (service: string) => `https://api.test/${service}/v1` }));
// A `URL` has the `href` and `origin` that `ownMedia` reads.
vi.stubGlobal("location", new URL("https://app.test/home"));

test.each([
  ["https://api.test/storage/v1/object/public/avatars/a.png", true],
  ["/zumi-logo-icon.png", true],
  ["data:image/png;base64,AAAA", true],
  ["https://spy.test/a.png", false],
  ["//spy.test/a.png", false],
  ["/\\spy.test/a.png", false],
  ["https://app.test@spy.test/a.png", false],
  ["https://app.test.spy.test/a.png", false],
  ["https://api.test/storage/v1/../../auth/v1/verify?redirect_to=https://spy.test", false],
  ["https://", false],
])("%s is loaded unasked: %s", (address, loaded) => {
  expect(ownMedia(address)).toBe(loaded ? address : null);
});
