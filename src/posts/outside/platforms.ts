import type { InputOf } from "@/core/backend/serverFunctions";
import type { Text } from "@/core/language/text";

export type PlatformId = InputOf<"ayrshare-publish">["platforms"][number];

const platform = (id: PlatformId, en: string, zh = en) => ({ id, label: { en, zh } });

export const MORE_PLATFORMS = [
  platform("youtube", "YouTube"),
  platform("tiktok", "TikTok"),
  platform("instagram", "Instagram"),
  platform("facebook", "Facebook"),
  platform("twitter", "X (Twitter)", "X（推特）"),
  platform("threads", "Threads"),
  platform("linkedin", "LinkedIn", "LinkedIn（领英）"),
  platform("pinterest", "Pinterest"),
  platform("reddit", "Reddit"),
  platform("telegram", "Telegram", "Telegram（电报）"),
];

/** They allow nobody to delete a post but in their own apps. */
const KEEPING: readonly string[] = ["tiktok", "instagram", "threads"] satisfies PlatformId[];

const namesOf = (platforms: typeof MORE_PLATFORMS): Text | null =>
  platforms.length === 0
    ? null
    : {
        en: new Intl.ListFormat("en").format(platforms.map(({ label }) => label.en)),
        zh: new Intl.ListFormat("zh").format(platforms.map(({ label }) => label.zh)),
      };

/** The names of those that a post is deleted from with the app's own, and of those where it stays. */
export function takingBackFrom(ids: string[]) {
  const platforms = MORE_PLATFORMS.filter(({ id }) => ids.includes(id));
  return {
    gone: namesOf(platforms.filter(({ id }) => !KEEPING.includes(id))),
    kept: namesOf(platforms.filter(({ id }) => KEEPING.includes(id))),
  };
}
