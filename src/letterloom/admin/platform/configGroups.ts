/*
 * Defines which settings the pricing editor shows, in which groups and in which order. The keys
 * are put together from a prefix and shared name lists, and must equal those in `admin_config`, or
 * the editor reports them as missing.
 */
import { Archive, Building2, Cpu, UserRound, UsersRound } from "lucide-react";

/**
 * For example, "letterloom.personal.free" with `QUOTAS` gives
 * "letterloom.personal.free.monthly_email_quota" and "letterloom.personal.free.monthly_ai_quota".
 */
const keysOf = (prefix: string, names: string[]) => names.map((name) => `${prefix}.${name}`);

const QUOTAS = ["monthly_email_quota", "monthly_ai_quota"];
const PAID_PLAN = [...QUOTAS, "monthly_price_quon", "yearly_price_quon"];
/**
 * The lists build on each other, with 2, 4 and 5 names, so a new quota reaches the free, pro, team
 * and business plans at once.
 */
const ENTERPRISE_PLAN = ["max_mailboxes", ...PAID_PLAN];

/**
 * `id` is only the React key of a section.
 */
export const LETTERLOOM_CONFIG_GROUPS = [
  {
    id: "personal_plans",
    icon: UserRound,
    title: { en: "Personal Plans Pricing & Quota", zh: "个人套餐月费 / 配额" },
    keys: [...keysOf("letterloom.personal.free", QUOTAS), ...keysOf("letterloom.personal.pro", PAID_PLAN)],
  },
  {
    id: "enterprise_team",
    icon: UsersRound,
    title: { en: "Enterprise — Team", zh: "Team 版（机构）" },
    keys: keysOf("letterloom.enterprise.team", ENTERPRISE_PLAN),
  },
  {
    id: "enterprise_business",
    icon: Building2,
    title: { en: "Enterprise — Business", zh: "Business 版（机构）" },
    keys: keysOf("letterloom.enterprise.business", ENTERPRISE_PLAN),
  },
  {
    id: "archive_draft",
    icon: Archive,
    title: { en: "Archive & Drafts", zh: "归档与草稿" },
    keys: [
      "letterloom.archive.default_years",
      "letterloom.archive.max_years",
      "letterloom.draft.max_revisions",
    ],
  },
  {
    id: "ai_sync",
    icon: Cpu,
    title: { en: "AI & Sync", zh: "AI 与同步" },
    keys: ["letterloom.ai.cost_per_call_quon", "letterloom.sync.poll_interval_seconds"],
  },
];
