/*
 * Checks that the navigation tree, the route table and the address lookup agree with each other.
 * The first test pins single addresses, the second goes from tree to routes, and the third from
 * routes back to the tree.
 */
import { matchPath } from "react-router";
import { expect, test } from "vitest";
import { routeTable } from "../../../routes/routeTable";
import { DIAL_PATH } from "../pagePaths";
import { breadcrumb } from "./breadcrumb";
import { DESKTOP_NAV_TREE } from "./navTree";
import { selectionAt } from "./selection";

// Covers the tie and length rules. The bare /home/create matches no child, as each of them has a
// tab query, so the item is undefined; /home/settings falls to the feed because /home is its
// longest matching prefix.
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
  ["/home/admin/settlements", "admin", "aplat"],
  ["/home/settings", "home", "feed"],
])("%s selects %s → %s", (location, section, item) => {
  const selection = selectionAt(location);
  expect([selection?.section.key, selection?.item?.key]).toEqual([section, item]);
});

test("every entry of the tree leads to a page", () => {
  // The catch-all would match any path and hide a dead entry.
  const patterns = Object.keys(routeTable).filter((pattern) => pattern !== "*");
  // Route patterns hold no query, so it is cut off; entries with an action yield an empty list and
  // drop out.
  const paths = DESKTOP_NAV_TREE.flatMap((section) => [section, ...(section.children ?? [])]).flatMap(
    ({ path }) => path?.split("?")[0] ?? [],
  );
  expect(paths.filter((path) => !patterns.some((pattern) => matchPath(pattern, path)))).toEqual([]);
});

test("no page in the shell but the home page is called the feed", () => {
  const inShell = Object.entries(routeTable)
    .filter(([, entry]) => !("redirect" in entry || "fullScreen" in entry))
    .map(([pattern]) => pattern)
    // These two only lead on.
    .filter((pattern) => pattern !== DIAL_PATH && pattern !== "/home/admin/enterprise/:panel");
  // Patterns are used as addresses as they stand, since a literal ":id" also matches a parameter.
  const calledFeed = inShell.filter((path) => {
    const selection = selectionAt(path);
    return selection && breadcrumb(selection, path).at(-1)?.en === "Feed";
  });
  expect(calledFeed).toEqual(["/home"]);
});
