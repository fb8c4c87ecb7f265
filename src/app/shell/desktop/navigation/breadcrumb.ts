import { matchPath } from "react-router";
import type { Text } from "@/core/language/text";
import type { Selection } from "./selection";

/** Pages that no menu leads to. The selection rests on the feed there. */
const UNLISTED_PAGES: Record<string, Text> = {
  "/home/settings": { en: "Settings", zh: "设置" },
  "/home/me/numbers": { en: "My Zumi Numbers", zh: "我的 Zumi 号" },
  "/home/activity/new": { en: "New activity", zh: "新建活动" },
  "/home/activity/:id/details": { en: "Activity details", zh: "活动详情" },
  "/home/email/:id": { en: "Email", zh: "邮件" },
};

/** Where the user is, from the section down. */
export function breadcrumb({ section, item }: Selection, pathname: string): Text[] {
  const unlisted = Object.entries(UNLISTED_PAGES).find(([pattern]) => matchPath(pattern, pathname));
  if (unlisted && item?.key === "feed") return [unlisted[1]];
  return (item ? [section, item] : [section]).map(({ label }) => label);
}
