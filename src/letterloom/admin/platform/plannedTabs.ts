/*
 * Holds the wording and icons for seven admin tabs as plain data, with no component or logic. A
 * record pairs a short tab label with a longer title and a description, so whatever draws the tabs
 * can loop over the array and needs no case per tab. The texts are stored in both languages and
 * must be resolved to one when they are shown.
 */
import {
  Activity,
  BadgeCheck,
  Bot,
  ChartLine,
  type LucideIcon,
  MessageSquareWarning,
  Server,
  ShieldAlert,
} from "lucide-react";
import type { Text } from "@/core/language/text";

/**
 * The text fields hold language pairs rather than finished strings, so a record stays valid when
 * the language changes.
 */
export interface PlannedTab {
  /**
   * Identifies the tab and is the same in both languages. It must stay distinct within the array.
   */
  value: string;
  label: Text;
  /**
   * The icon component itself, not a rendered element, so the place that draws it decides size and
   * colour.
   */
  icon: LucideIcon;
  /**
   * The fuller heading. The label is kept shorter for the tab strip, as in "AI Cfg" against "AI
   * Model Config".
   */
  title: Text;
  description: Text;
  /**
   * Names of figures only, without values. Just "traffic" (four) and "reports" (three) have them,
   * so a reader must cope with undefined.
   */
  metrics?: Text[];
}

export const PLANNED_TABS: PlannedTab[] = [
  {
    value: "traffic",
    label: { en: "Traffic", zh: "流量监控" },
    icon: Activity,
    title: { en: "Platform Traffic", zh: "全平台流量监控" },
    description: {
      en: "Total users / Pro+ users / daily volume / AI cost, plan distribution chart.",
      zh: "总用户数 / Pro+ 用户 / 日均收发 / AI 成本，套餐分布柱状图。",
    },
    metrics: [
      { en: "Total Users", zh: "总用户数" },
      { en: "Pro+ Users", zh: "Pro+ 用户" },
      { en: "Daily Email", zh: "日均收发" },
      { en: "AI Cost", zh: "AI 成本" },
    ],
  },
  {
    value: "abuse",
    label: { en: "Abuse", zh: "滥用检测" },
    icon: ShieldAlert,
    title: { en: "Abuse Detection", zh: "滥用检测" },
    description: {
      en: "3 send-rate thresholds (read-only) + last 24h triggered events.",
      zh: "三项发送阈值（只读，从 Config 中心读）+ 近 24h 触发列表。",
    },
  },
  {
    value: "complaints",
    label: { en: "Complaints", zh: "投诉" },
    icon: MessageSquareWarning,
    title: { en: "Complaints", zh: "投诉处理" },
    description: {
      en: "Pending complaint queue + provider complaint webhook.",
      zh: "待处理投诉队列 + 邮箱供应商投诉接入。",
    },
  },
  {
    value: "vendors",
    label: { en: "Vendors", zh: "供应商" },
    icon: Server,
    title: { en: "Provider Compliance", zh: "邮箱供应商合规对接" },
    description: {
      en: "Gmail / Outlook / iCloud quota and SPF/DKIM/DMARC.",
      zh: "Gmail / Outlook / iCloud 配额与 SPF / DKIM / DMARC。",
    },
  },
  {
    value: "ai",
    label: { en: "AI Cfg", zh: "AI 配置" },
    icon: Bot,
    title: { en: "AI Model Config", zh: "AI 模型配置" },
    description: {
      en: "Lite=Gemini Flash / Pro=Gemini Pro / Max=Claude Opus / Eternal=Claude Opus + GPT-5.2. Senior admin + dev approval required.",
      zh: "Lite=Gemini Flash / Pro=Gemini Pro / Max=Claude Opus / Eternal=Claude Opus + GPT-5.2。需高级管理员 + 开发者共同决策。",
    },
  },
  {
    value: "kyc",
    label: { en: "Org KYC", zh: "机构审批" },
    icon: BadgeCheck,
    title: { en: "Org KYC Approval", zh: "机构 KYC 升级审批" },
    description: {
      en: "Corporate / Government / Non-profit queues. Pending Org KYC pipeline.",
      zh: "🏢 公司 / 🏛️ 政府 / 🤝 非盈利队列。需机构 KYC 流程上线。",
    },
  },
  {
    value: "reports",
    label: { en: "Reports", zh: "业务报表" },
    icon: ChartLine,
    title: { en: "Business Reports", zh: "业务报表" },
    description: {
      en: "Monthly revenue / growth / retention + growth chart.",
      zh: "月度营收 / 增长率 / 留存率 + 增长曲线。",
    },
    metrics: [
      { en: "Monthly Rev.", zh: "月度营收" },
      { en: "Growth", zh: "增长率" },
      { en: "Retention", zh: "留存率" },
    ],
  },
];
