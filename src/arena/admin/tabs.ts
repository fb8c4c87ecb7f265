import { ChartPie, Clover, DollarSign, Gift, Hash, LoaderPinwheel, Trophy, Users } from "lucide-react";
import type { AdminModule } from "@/core/admin/api";

export const ARENA_ADMIN_TABS = [
  { key: "contest", icon: Trophy, en: "Contest", zh: "赛事" },
  { key: "contestants", icon: Users, en: "Contestants", zh: "选手" },
  { key: "pricing", icon: DollarSign, en: "Pricing", zh: "定价" },
  { key: "freeVotes", icon: Gift, en: "Free Votes", zh: "免费票" },
  { key: "spinWheel", icon: LoaderPinwheel, en: "Spin", zh: "转盘" },
  { key: "luckyDraw", icon: Clover, en: "Lucky", zh: "抽奖" },
  { key: "revenue", icon: ChartPie, en: "Revenue", zh: "分润" },
  { key: "marketplace", icon: Hash, en: "Market", zh: "号码" },
] as const;

export type ArenaAdminTab = (typeof ARENA_ADMIN_TABS)[number];

/** The modules of a platform grant that open tabs here. The row rules name the same ones. */
const ADMIN_SCOPE_MODULES: Partial<Record<AdminModule, ArenaAdminTab["key"][]>> = {
  ads: ["pricing"],
  contest: ["contest", "contestants", "freeVotes", "spinWheel", "luckyDraw"],
  pricing: ["pricing"],
  users: ["marketplace"],
  reports: ["revenue"],
};

export const arenaTabsForScopes = (scopes: AdminModule[]) =>
  ARENA_ADMIN_TABS.filter(({ key }) =>
    scopes.some((scope) => scope === "*" || ADMIN_SCOPE_MODULES[scope]?.includes(key)),
  );
