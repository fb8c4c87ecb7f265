/*
 * Defines the hub's own apps as plain data: wording, icon, destination, readiness and two
 * gradients. Small helpers supply the fields that tiles have in common, and each tile spreads
 * their results into itself. The order of the array is the order on the page.
 */
import {
  Clapperboard,
  GraduationCap,
  Hash,
  Languages,
  type LucideIcon,
  Mail,
  Plane,
  Radio,
  ShoppingBag,
  Smartphone,
  Trophy,
  Users,
  Wallet,
} from "lucide-react";
import type { Text } from "@/core/language/text";

export interface AppsHubTile {
  name: Text;
  desc: Text;
  icon: LucideIcon;
  /**
   * An empty string means that there is no address to go to; the card is then a button instead of
   * a link.
   */
  path: string;
  /**
   * Chooses between "Open →" and the "Coming Soon" badge. It does not decide what a press does;
   * `path` and `onClick` do.
   */
  ready: boolean;
  /**
   * Used for themes other than "light"; `gradientStyleLight` serves that one.
   */
  gradientStyle: string;
  gradientStyleLight: string;
  /** Takes the place of navigation. */
  onClick?: () => void;
}

/** Each app has a hue; lightness and chroma are shared, so that the tiles look like one family. */
function look(icon: LucideIcon, hue: number) {
  // The second colour is darker by 0.16 and turned by 20 degrees. Hue 290 at lightness 0.68 runs
  // from oklch(0.68 0.17 290) to about oklch(0.52 0.19 310).
  const gradient = (lightness: number) =>
    `linear-gradient(140deg, oklch(${lightness} 0.17 ${hue}), oklch(${lightness - 0.16} 0.19 ${hue + 20}))`;
  return { icon, gradientStyle: gradient(0.68), gradientStyleLight: gradient(0.75) };
}

/**
 * `opens` and `notReady` set path and readiness together, so that a tile spreading one of them
 * cannot have an address without being ready, or the reverse.
 */
const opens = (path: string) => ({ path, ready: true });
const notReady = { path: "", ready: false };

/**
 * Ready although its path is empty: the press runs `onClick`, which `AppTile` reaches only when
 * there is no path.
 */
export const makeVideoTile = (onClick: () => void): AppsHubTile => ({
  name: { en: "Make Video", zh: "拍视频" },
  desc: { en: "AI-guided video creation", zh: "一步步引导拍视频" },
  path: "",
  ready: true,
  onClick,
  ...look(Clapperboard, 290),
});

export const appsHubTiles: AppsHubTile[] = [
  {
    name: { en: "AI Meeting", zh: "AI 会议" },
    desc: { en: "Cross-language meetings", zh: "跨语言会议" },
    ...opens("/home/meeting"),
    ...look(Users, 245),
  },
  {
    name: { en: "Livestream", zh: "直播" },
    desc: { en: "Go live to fans", zh: "开播给粉丝" },
    ...opens("/home/livestream"),
    ...look(Radio, 5),
  },
  {
    name: { en: "AI Classroom", zh: "AI 课堂" },
    desc: { en: "Teach & learn", zh: "教学与学习" },
    ...opens("/home/classroom"),
    ...look(GraduationCap, 150),
  },
  {
    name: { en: "Number Market", zh: "Zumi号市场" },
    desc: { en: "Buy & Sell Numbers", zh: "号码买卖交易" },
    ...opens("/home/apps/marketplace"),
    ...look(Hash, 195),
  },
  {
    name: { en: "Zumi letterloom", zh: "Zumi letterloom" },
    desc: { en: "Your Letterloom", zh: "你的Letterloom" },
    ...opens("/home/apps/letterloom"),
    ...look(Mail, 265),
  },
  {
    name: { en: "Zumi Arena", zh: "Zumi Arena" },
    desc: { en: "Pageant · Talent · Election · AI Avatar", zh: "选美 · 才艺 · 任意赛事 · AI 分身" },
    ...opens("/arena"),
    ...look(Trophy, 50),
  },
  {
    name: { en: "Live Translation", zh: "AI 直播翻译" },
    desc: { en: "Live Translation", zh: "同声传译直播" },
    ...opens("/home/live"),
    ...look(Languages, 220),
  },
  {
    name: { en: "QuonWallet", zh: "QuonWallet" },
    desc: { en: "Digital Wallet", zh: "数字钱包" },
    ...notReady,
    ...look(Wallet, 165),
  },
  {
    name: { en: "Zumi Mall", zh: "Zumi Mall" },
    desc: { en: "Shop & Earn", zh: "购物商城" },
    ...opens("/home/mall"),
    ...look(ShoppingBag, 25),
  },
  {
    name: { en: "Short Video", zh: "短视频" },
    desc: { en: "Create & Share", zh: "创作与分享" },
    ...opens("/create/video"),
    ...look(Smartphone, 325),
  },
  {
    name: { en: "Zumi Travel", zh: "Zumi 旅行" },
    desc: { en: "Flights & stays", zh: "机票与酒店" },
    ...notReady,
    ...look(Plane, 235),
  },
];
