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

export interface AppsHubTile {
  name: string;
  nameEn: string;
  desc: string;
  descCn: string;
  icon: LucideIcon;
  path: string;
  ready: boolean;
  gradientStyle: string;
  gradientStyleLight: string;
  /** Takes the place of navigation. */
  onClick?: () => void;
}

/** Each app has a hue; lightness and chroma are shared, so that the tiles look like one family. */
function look(icon: LucideIcon, hue: number) {
  const gradient = (lightness: number) =>
    `linear-gradient(140deg, oklch(${lightness} 0.17 ${hue}), oklch(${lightness - 0.16} 0.19 ${hue + 20}))`;
  return { icon, gradientStyle: gradient(0.68), gradientStyleLight: gradient(0.75) };
}

const opens = (path: string) => ({ path, ready: true });
const notReady = { path: "", ready: false };

export const makeVideoTile = (onClick: () => void): AppsHubTile => ({
  name: "拍视频",
  nameEn: "Make Video",
  desc: "AI-guided video creation",
  descCn: "一步步引导拍视频",
  path: "",
  ready: true,
  onClick,
  ...look(Clapperboard, 290),
});

export const appsHubTiles: AppsHubTile[] = [
  {
    name: "AI 会议",
    nameEn: "AI Meeting",
    desc: "Cross-language meetings",
    descCn: "跨语言会议",
    ...opens("/home/meeting"),
    ...look(Users, 245),
  },
  {
    name: "直播",
    nameEn: "Livestream",
    desc: "Go live to fans",
    descCn: "开播给粉丝",
    ...opens("/home/livestream"),
    ...look(Radio, 5),
  },
  {
    name: "AI 课堂",
    nameEn: "AI Classroom",
    desc: "Teach & learn",
    descCn: "教学与学习",
    ...opens("/home/classroom"),
    ...look(GraduationCap, 150),
  },
  {
    name: "Zumi号市场",
    nameEn: "Number Market",
    desc: "Buy & Sell Numbers",
    descCn: "号码买卖交易",
    ...opens("/home/apps/marketplace"),
    ...look(Hash, 195),
  },
  {
    name: "Zumi letterloom",
    nameEn: "Zumi letterloom",
    desc: "Your Letterloom",
    descCn: "你的Letterloom",
    ...opens("/home/apps/letterloom"),
    ...look(Mail, 265),
  },
  {
    name: "Zumi Arena",
    nameEn: "Zumi Arena",
    desc: "Pageant · Talent · Election · AI Avatar",
    descCn: "选美 · 才艺 · 任意赛事 · AI 分身",
    ...opens("/arena"),
    ...look(Trophy, 50),
  },
  {
    name: "AI 直播翻译",
    nameEn: "Live Translation",
    desc: "Live Translation",
    descCn: "同声传译直播",
    ...opens("/home/live"),
    ...look(Languages, 220),
  },
  {
    name: "QuonWallet",
    nameEn: "QuonWallet",
    desc: "Digital Wallet",
    descCn: "数字钱包",
    ...notReady,
    ...look(Wallet, 165),
  },
  {
    name: "Zumi Mall",
    nameEn: "Zumi Mall",
    desc: "Shop & Earn",
    descCn: "购物商城",
    ...opens("/home/mall"),
    ...look(ShoppingBag, 25),
  },
  {
    name: "短视频",
    nameEn: "Short Video",
    desc: "Create & Share",
    descCn: "创作与分享",
    ...opens("/create/video"),
    ...look(Smartphone, 325),
  },
  {
    name: "Zumi 旅行",
    nameEn: "Zumi Travel",
    desc: "Flights & stays",
    descCn: "机票与酒店",
    ...notReady,
    ...look(Plane, 235),
  },
];
