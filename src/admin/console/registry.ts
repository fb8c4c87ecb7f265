/*
 * Lists every group and tab of the console and so decides what can be opened, in which order and
 * under which module. The page draws its chips and tabs from this list, and openingTab looks up
 * the address in it. A tab is made by live, with a panel to load, or by planned, with a text about
 * what is to come; the page tells them apart by the presence of "panel". Keys appear in addresses,
 * so renaming one sends old links to a fallback.
 */
import {
  Bell,
  BookOpen,
  Boxes,
  Building2,
  ChartColumn,
  Cpu,
  Crown,
  Eye,
  Gem,
  Globe,
  Handshake,
  Hash,
  KeyRound,
  Landmark,
  LayoutGrid,
  type LucideIcon,
  Megaphone,
  Percent,
  Power,
  Scale,
  ScrollText,
  Settings2,
  ShieldCheck,
  Smartphone,
  Split,
  Store,
  Tag,
  Target,
  Trophy,
  Wallet,
} from "lucide-react";
import type { AdminModule } from "@/core/admin/api";
import type { Text } from "@/core/language/text";
import { ifReachable, type LoadScreen, type ScreenCode, screenCode } from "@/core/shell/LazyScreen";

/** A live tab has a panel, whose code is fetched when it is first shown. A planned one has only its plan. */
export type ConsoleTab = Text & { key: string; icon: LucideIcon } & (
    | { panel: ScreenCode; module: TabModule }
    | { plan: Text }
  );

/** Whose tab it is. What it shows asks for the same module in the backend. */
export type TabModule = AdminModule | "any";

/**
 * The tuple type demands at least one tab. This is what lets openingTab and the console fall back
 * to tabs[0] without checking for undefined; an empty group does not compile.
 */
export interface ConsoleGroup extends Text {
  key: string;
  tabs: [ConsoleTab, ...ConsoleTab[]];
}

/**
 * The key names the tab in the address, while the module says whose rights it needs. They often
 * differ: "number_pool" belongs to "users" and "module_approvals" to "shops", although a planned
 * tab has the key "shops".
 */
function live(
  key: string,
  module: TabModule,
  en: string,
  zh: string,
  icon: LucideIcon,
  load: LoadScreen,
): ConsoleTab {
  // Only wraps the loader and does not call it, so building the registry fetches no panel. The
  // wrapped function is made once per tab, and the page uses the same one both to fetch ahead and
  // to draw.
  return { key, module, en, zh, icon, panel: screenCode(ifReachable(load)) };
}

/**
 * Takes no module, because there is no panel to guard. To bring such a tab to life, replace the
 * call with live and keep the key, so that addresses pointing to it go on working.
 */
function planned(key: string, en: string, zh: string, icon: LucideIcon, plan: Text): ConsoleTab {
  return { key, en, zh, icon, plan };
}

/**
 * Stands apart from the list because openingTab falls back to it when an address names no known
 * group. It has to contain the tab of DEFAULT_TAB, "profit_splits", for a bare address to open
 * there; without it the first tab, "ads", would open. That first tab is also what a click on the
 * group's chip shows.
 */
export const DEFAULT_GROUP: ConsoleGroup = {
  key: "operations",
  en: "3·Operations",
  zh: "3·业务运营",
  tabs: [
    live("ads", "ads", "Ads", "广告规则", Megaphone, () => import("../settings/AdRulesPanel")),
    live(
      "pricing_center",
      "pricing",
      "Pricing",
      "价格中心",
      Tag,
      () => import("../settings/PricingCenterPanel"),
    ),
    live(
      "profit_splits",
      "profit_split",
      "Splits §1",
      "业务分成 §1",
      Split,
      () => import("../revenue/RevenueSplitsPanel"),
    ),
    planned("contest_global", "Contest", "赛事全局", Trophy, {
      en: "Global contest config. Batch 5.4.",
      zh: "全平台赛事配置(独立于企业 admin)。批 5.4 待实施。",
    }),
    live(
      "apps_hub",
      "apps_hub",
      "Apps Hub",
      "Apps 总览",
      LayoutGrid,
      () => import("../apps/PlatformAppsHubPanel"),
    ),
    live(
      "number_pool",
      "users",
      "Numbers",
      "号码市场",
      Hash,
      () => import("../numberAssets/NumberAssetsPanel"),
    ),
    planned("shops", "Shops", "企业 App", Store, {
      en: "Enterprise app review + shops mgmt. Batch 5.11.",
      zh: "企业 app 上架审核 + 商城业务管理。批 5.11 待实施。",
    }),
    live(
      "module_approvals",
      "shops",
      "Module Approvals",
      "业务模块审批",
      Boxes,
      () => import("../apps/ModuleApprovalsPanel"),
    ),
    live(
      "announcements",
      "announcements",
      "Announcements",
      "公告/突发",
      Bell,
      () => import("../announcements/AnnouncementsPanel"),
    ),
    planned("soft_ads", "Soft Ads", "软广告精细化", Target, {
      en: "My AI soft-ad strategy: tiering + A/B + conversion. Batch 5.10.",
      zh: "My AI 软广告策略:分层投放 + A/B 测试 + 转化追踪。批 5.10 待实施。",
    }),
    live(
      "vip_management",
      "vip_nominations",
      "VIP",
      "VIP 总览",
      Crown,
      () => import("../vip/VipManagementPanel"),
    ),
  ],
};

/**
 * The order here is the order of the chips, and the numbers in the labels are written by hand, so
 * moving a group means renumbering both languages. DEFAULT_GROUP is put in as the same object, not
 * a copy, since the console marks the selected chip by identity. The first tab of a group matters:
 * ?group=finance opens "profit_treasury", as that group has no "profit_splits". Sections are
 * looked up within their group, so keys must be unique there.
 */
export const PLATFORM_CONSOLE_GROUPS: ConsoleGroup[] = [
  {
    key: "ai_models",
    en: "1·AI & Models",
    zh: "1·AI 与模型",
    tabs: [
      live("ai_vendors", "*", "AI Vendors", "AI 供应商", Cpu, () => import("../vendors/AiVendorsPanel")),
      planned("knowledge_base", "Knowledge", "知识库", BookOpen, {
        en: "Notion/FAQ/SOP knowledge base + My AI sources. Batch 5.1.",
        zh: "Notion / FAQ / 内部 SOP 知识库管理 + My AI 引用源。批 5.1 待实施。",
      }),
    ],
  },
  {
    key: "system_config",
    en: "2·System Config",
    zh: "2·系统配置",
    tabs: [
      live(
        "config_center",
        "any",
        "Config",
        "Config 中心",
        Settings2,
        () => import("../settings/ConfigCenterPanel"),
      ),
      live("delegates", "*", "Delegates", "权限授权", KeyRound, () => import("../delegates/DelegatesPanel")),
      planned("kill_switch", "Kill Switch", "Kill Switch", Power, {
        en: "Kill switch + regional circuit breaker. Batch 5.5.",
        zh: "紧急停机开关 + 区域熔断。批 5.5 待实施。",
      }),
      live(
        "app_release",
        "app_release",
        "App Release",
        "App 发版",
        Smartphone,
        () => import("../settings/AppReleasePanel"),
      ),
      planned("moderation", "Moderation", "内容审核", Eye, {
        en: "Content moderation queue. Batch 5.5.",
        zh: "全平台内容审核队列。批 5.5 待实施。",
      }),
    ],
  },
  DEFAULT_GROUP,
  {
    key: "partners",
    en: "4·Users & Partners",
    zh: "4·用户与权限",
    tabs: [
      live(
        "external_partners",
        "*",
        "Partners",
        "外部合作方",
        Handshake,
        () => import("../partners/ExternalPartnersPanel"),
      ),
      live(
        "profit_kyc",
        "users",
        "Inst KYC",
        "机构 KYC 审核",
        Building2,
        () => import("../institutions/InstitutionalKycPanel"),
      ),
    ],
  },
  {
    key: "finance",
    en: "5·Finance & Wallet",
    zh: "5·财务与钱包",
    tabs: [
      live(
        "profit_treasury",
        "finance",
        "Treasury",
        "国库 9 池",
        Landmark,
        () => import("../treasury/TreasuryPanel"),
      ),
      live(
        "profit_ratios",
        "profit_split",
        "Ratios §2",
        "比例配置 §2",
        Percent,
        () => import("../revenue/ProfitRatiosPanel"),
      ),
      live(
        "profit_country",
        "profit_split",
        "Country",
        "国家分部",
        Globe,
        () => import("../revenue/CountryDivisionsPanel"),
      ),
      live(
        "reconciliation",
        "finance",
        "Reconcile",
        "对账监控",
        Scale,
        () => import("../reconciliation/ReconciliationPanel"),
      ),
      planned("wallet", "Wallet", "平台钱包", Wallet, {
        en: "Platform main wallet ledger + on/off-chain recon. Batch 5.6.",
        zh: "平台主钱包独立账本 + 链上链下对账。批 5.6 待实施。",
      }),
      planned("finance_overview", "Overview", "财务总览", ChartColumn, {
        en: "Revenue daily MV + reports cron + per-country. Batch 5.2.",
        zh: "platform_revenue_daily 物化视图 + 报表 cron + 分国家收入。批 5.2 待实施。",
      }),
      planned("vip_pool", "VIP Pool", "VIP 分润池", Gem, {
        en: "VIP revenue pool & history. Batch 5.8.",
        zh: "VIP 分润池配置 + 历史分发记录。批 5.8 待实施。",
      }),
    ],
  },
  {
    key: "security",
    en: "6·Security & Audit",
    zh: "6·安全与审计",
    tabs: [
      live("legal", "*", "Legal", "法律协议", ScrollText, () => import("../legal/LegalAgreementsPanel")),
      live(
        "compliance",
        "content_moderation",
        "Compliance",
        "合规提示",
        ShieldCheck,
        () => import("../compliance/CompliancePanel"),
      ),
    ],
  },
];
