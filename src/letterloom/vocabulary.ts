import { Bell, BriefcaseBusiness, Building2, Heart, type LucideIcon, Mail } from "lucide-react";
import type { Text } from "@/core/language/text";
import type { Tone } from "@/ui/tone";

interface RoleStyle {
  label: Text;
  colour: string;
  icon: LucideIcon;
}

const PERSONAL = { label: { en: "Personal", zh: "私人" }, colour: "#ec4899", icon: Heart };
const UNKNOWN_ROLE = { label: { en: "Mail", zh: "邮件" }, colour: "#94a3b8", icon: Mail };

const SENDER_ROLE_STYLES: Record<string, RoleStyle> = {
  company: { label: { en: "Company", zh: "公司" }, colour: "#3b82f6", icon: Building2 },
  business: { label: { en: "Business", zh: "业务" }, colour: "#3b82f6", icon: Building2 },
  professional: { label: { en: "Professional", zh: "职业" }, colour: "#8b5cf6", icon: BriefcaseBusiness },
  personal: PERSONAL,
  privacy: PERSONAL,
  notification: { label: { en: "Notice", zh: "通知" }, colour: "#94a3b8", icon: Bell },
};

export const roleStyleOf = (role: string | null) => SENDER_ROLE_STYLES[role ?? ""] ?? UNKNOWN_ROLE;

export const PRIORITY_CHIPS: Record<string, { label: Text; tone: Tone }> = {
  need_action: { label: { en: "Action", zh: "需要看" }, tone: "danger" },
  high: { label: { en: "High", zh: "高" }, tone: "danger" },
  informational: { label: { en: "Info", zh: "知会" }, tone: "warning" },
  medium: { label: { en: "Medium", zh: "中" }, tone: "warning" },
  low: { label: { en: "Low", zh: "低" }, tone: "neutral" },
};
