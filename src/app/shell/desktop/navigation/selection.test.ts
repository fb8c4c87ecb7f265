import { expect, test } from "vitest";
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
