/*
 * Lists the outside platforms on offer and builds the invite links that shared posts can carry.
 * The id type is taken from the input of the ayrshare-publish function, so an id unknown to that
 * type does not compile.
 */
import type { InputOf } from "@/core/backend/serverFunctions";
import { WEB_APP_ORIGIN } from "@/core/settings";

export type PlatformId = InputOf<"ayrshare-publish">["platforms"][number];

/**
 * Without a Chinese name the English one serves for both, as with "TikTok".
 */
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

export const inviteLink = (zumiNumber: string) =>
  `${WEB_APP_ORIGIN}/join?ref=${encodeURIComponent(zumiNumber)}`;

export const buildReferralShareUrl = (zumiNumber: string, platformId: string) =>
  `${inviteLink(zumiNumber)}&utm_source=${encodeURIComponent(platformId)}&utm_medium=share&utm_campaign=myai`;
