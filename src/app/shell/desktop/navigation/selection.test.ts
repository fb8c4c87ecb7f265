import { matchPath } from "react-router";
import { expect, test } from "vitest";
import { routeTable } from "../../../routes/routeTable";
import { DESKTOP_NAV_TREE } from "./navTree";
import { selectionAt } from "./selection";

test.each([
  ["/home/create?tab=video", "create", "video"],
  ["/home/create", "create", undefined],
  ["/home/profile/points", "wallet", "points"],
  ["/home/meeting", "apps", "meeting"],
  ["/home/meeting?mode=avatar", "meeting", "avatarmeet"],
  ["/home/livestream", "apps", "livestream"],
  ["/home/messages/chat/42", "messages", "all"],
  ["/home/messages?open=myai", "messages", "all"],
  ["/home/admin/me/creations", "admin", "amyhub"],
  ["/home/settings", "home", "feed"],
])("%s selects %s → %s", (location, section, item) => {
  const selection = selectionAt(location);
  expect([selection?.section.key, selection?.item?.key]).toEqual([section, item]);
});

test("every entry of the tree leads to a page", () => {
  const patterns = Object.keys(routeTable).filter((pattern) => pattern !== "*");
  const paths = DESKTOP_NAV_TREE.flatMap((section) => [section, ...(section.children ?? [])]).flatMap(
    ({ path }) => path?.split("?")[0] ?? [],
  );
  expect(paths.filter((path) => !patterns.some((pattern) => matchPath(pattern, path)))).toEqual([]);
});
