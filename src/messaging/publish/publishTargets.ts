/**
 * Defines what can be chosen as a place to publish, and lists the choices in the order in which
 * they are shown.
 */
export interface PublishTarget {
  id: string;
  name: string;
  connected: boolean;
}

/** Everything is published here too. */
export const HOME_TARGET: PublishTarget = { id: "zumi", name: "Zumi", connected: true };

/**
 * Holds HOME_TARGET itself, since the picker recognises it by identity.
 */
export const PUBLISH_TARGETS: PublishTarget[] = [
  HOME_TARGET,
  { id: "wechat", name: "WeChat", connected: false },
  { id: "weibo", name: "Weibo", connected: false },
  { id: "tiktok", name: "TikTok", connected: false },
  { id: "youtube", name: "YouTube", connected: false },
  { id: "instagram", name: "Instagram", connected: false },
  { id: "x", name: "X", connected: false },
  { id: "facebook", name: "Facebook", connected: false },
  { id: "linkedin", name: "LinkedIn", connected: false },
];
