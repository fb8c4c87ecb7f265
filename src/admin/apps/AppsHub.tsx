import { type UseQueryOptions, useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import {
  ArrowUpRight,
  CircleDashed,
  Crown,
  Hash,
  Mail,
  MessageCircle,
  Phone,
  Radio,
  ShieldCheck,
  Store,
  Trophy,
  Video,
} from "lucide-react";
import type { Text } from "@/core/language/text";
import { Badge } from "@/ui/content/Badge";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Section } from "@/ui/frame/Section";
import { useNavigate } from "@/ui/frame/useNavigate";
import { MetaLine } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { texts } from "./texts";

export const APPS = {
  arena: { en: "Arena", zh: "赛事 Arena", icon: Trophy, status: "live" },
  numbers: { en: "Number Market", zh: "号码市场", icon: Hash, status: "live" },
  vip: { en: "VIP System", zh: "VIP 体系", icon: Crown, status: "live" },
  letterloom: { en: "Letterloom", zh: "letterloom", icon: Mail, status: "live" },
  live: { en: "Livestream", zh: "直播 Live", icon: Radio, status: "stub" },
  shops: { en: "Shops", zh: "商城 / Shops", icon: Store, status: "stub" },
  chat: { en: "Chat", zh: "聊天", icon: MessageCircle, status: "partial" },
  calls: { en: "Calls", zh: "通话", icon: Phone, status: "partial" },
  meeting: { en: "Meeting", zh: "会议", icon: Video, status: "partial" },
  kyc: { en: "KYC", zh: "KYC 系统", icon: ShieldCheck, status: "partial" },
} as const;

type CountQuery = UseQueryOptions<number, Error, number, unknown[]>;

/** An app as one console sees it. */
export interface HubEntry {
  app: (typeof APPS)[keyof typeof APPS];
  path?: string;
  count?: CountQuery;
}

const STATUS_MARKS = {
  live: <Badge variant="success">LIVE</Badge>,
  partial: <Badge variant="warning">PARTIAL</Badge>,
  stub: <CircleDashed aria-hidden className="size-4 text-subtle" />,
};

interface AppsHubProps {
  note: Text;
  entries: HubEntry[];
}

export function AppsHub({ note, entries }: AppsHubProps) {
  const t = useConsoleText();
  const navigate = useNavigate();
  return (
    <Section title={t(texts.hubTitle)} description={t(note)}>
      <div className="grid @2xl:grid-cols-3 grid-cols-2 gap-3">
        {entries.map(({ app, path, count }) => (
          <CardButton
            key={app.en}
            disabled={!path}
            className="disabled:opacity-100!"
            onClick={() => path && navigate(path)}
          >
            <span className="flex items-start justify-between">
              <IconTile icon={app.icon} tone={path ? "accent" : "neutral"} />
              {STATUS_MARKS[app.status]}
            </span>
            <span className={clsx("mt-3 block font-semibold", !path && "text-muted")}>{t(app)}</span>
            <MetaLine>
              {count ? <RecordCount query={count} /> : "—"}
              {path && <ArrowUpRight aria-hidden className="size-4 text-accent" />}
            </MetaLine>
          </CardButton>
        ))}
      </div>
    </Section>
  );
}

function RecordCount({ query }: { query: CountQuery }) {
  const t = useConsoleText();
  const { data } = useQuery(query);
  return data === undefined ? "..." : t(texts.items(data));
}
