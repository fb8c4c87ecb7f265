import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import {
  ArrowUpRight,
  CircleDashed,
  Crown,
  Hash,
  type LucideIcon,
  Mail,
  MessageCircle,
  Phone,
  Radio,
  ShieldCheck,
  Store,
  Trophy,
  Video,
} from "lucide-react";
import { useNavigate } from "react-router";
import type { Text } from "@/core/language/text";
import { Badge } from "@/ui/Badge";
import { CardButton } from "@/ui/Card";
import { IconTile } from "@/ui/IconTile";
import { Section } from "@/ui/Section";
import { consoleQuery } from "../panelKit/consoleQuery";
import { MetaLine } from "../panelKit/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { countContests, countMailboxes, countNumbers, countVips } from "./api";
import { texts } from "./texts";

interface PlatformApp extends Text {
  key: string;
  icon: LucideIcon;
  status: "live" | "partial" | "stub";
  adminPath?: string;
  count?: () => Promise<number>;
}

const PLATFORM_APPS: PlatformApp[] = [
  {
    key: "arena",
    en: "Arena",
    zh: "赛事 Arena",
    icon: Trophy,
    status: "live",
    adminPath: "/home/admin/org/arena",
    count: countContests,
  },
  { key: "numbers", en: "Number Market", zh: "号码市场", icon: Hash, status: "live", count: countNumbers },
  { key: "vip", en: "VIP System", zh: "VIP 体系", icon: Crown, status: "live", count: countVips },
  { key: "live", en: "Livestream", zh: "直播 Live", icon: Radio, status: "stub" },
  { key: "shops", en: "Shops", zh: "商城 / Shops", icon: Store, status: "stub" },
  { key: "chat", en: "Chat", zh: "聊天", icon: MessageCircle, status: "partial" },
  { key: "calls", en: "Calls", zh: "通话", icon: Phone, status: "partial" },
  { key: "meeting", en: "Meeting", zh: "会议", icon: Video, status: "partial" },
  { key: "kyc", en: "KYC", zh: "KYC 系统", icon: ShieldCheck, status: "partial" },
  {
    key: "letterloom",
    en: "Letterloom",
    zh: "letterloom",
    icon: Mail,
    status: "live",
    adminPath: "/home/admin/platform/apps-letterloom",
    count: countMailboxes,
  },
];

const STATUS_MARKS = {
  live: <Badge variant="success">LIVE</Badge>,
  partial: <Badge variant="warning">PARTIAL</Badge>,
  stub: <CircleDashed aria-hidden className="size-4 text-subtle" />,
};

export default function PlatformAppsHubPanel() {
  const t = useConsoleText();
  const navigate = useNavigate();
  return (
    <Section title={t(texts.hubTitle)} description={t(texts.hubNote)}>
      <div className="grid @2xl:grid-cols-3 grid-cols-2 gap-3">
        {PLATFORM_APPS.map(({ key, icon, status, adminPath, count, ...name }) => (
          <CardButton
            key={key}
            disabled={!adminPath}
            className="disabled:opacity-100!"
            onClick={() => adminPath && navigate(adminPath)}
          >
            <span className="flex items-start justify-between">
              <IconTile icon={icon} tone={adminPath ? "accent" : "neutral"} />
              {STATUS_MARKS[status]}
            </span>
            <span className={clsx("mt-3 block font-semibold", !adminPath && "text-muted")}>{t(name)}</span>
            <MetaLine>
              {count ? <RecordCount appKey={key} count={count} /> : "—"}
              {adminPath && <ArrowUpRight aria-hidden className="size-4 text-accent" />}
            </MetaLine>
          </CardButton>
        ))}
      </div>
    </Section>
  );
}

function RecordCount({ appKey, count }: { appKey: string; count: () => Promise<number> }) {
  const t = useConsoleText();
  const { data } = useQuery(consoleQuery(["app_count", appKey], count));
  return data === undefined ? "..." : t(texts.items(data));
}
