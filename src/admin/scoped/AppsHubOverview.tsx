import { APPS, AppsHub, type HubEntry } from "../apps/AppsHub";
import { heldNumberCountQuery, mailThreadCountQuery } from "./api";
import type { AdminPanelScope, PanelProps } from "./scope";
import { texts } from "./texts";

type CatalogueEntry = Pick<HubEntry, "app"> &
  Partial<Record<AdminPanelScope["tier"], (accountId: string) => Omit<HubEntry, "app">>>;

const APPS_HUB_CATALOGUE: CatalogueEntry[] = [
  {
    app: APPS.arena,
    personal: () => ({ path: "/arena" }),
    enterprise: () => ({ path: "/home/admin/org/arena" }),
  },
  {
    app: APPS.numbers,
    personal: (userId) => ({ path: "/home/admin/me/creations", count: heldNumberCountQuery(userId) }),
  },
  { app: APPS.vip },
  {
    app: APPS.letterloom,
    personal: (userId) => ({ path: "/home/admin/me/apps-letterloom", count: mailThreadCountQuery(userId) }),
  },
  ...[APPS.live, APPS.shops, APPS.chat, APPS.calls, APPS.meeting, APPS.kyc].map((app) => ({ app })),
];

export function AppsHubOverview({ scope: { tier, accountId } }: PanelProps) {
  const entries = APPS_HUB_CATALOGUE.map((entry) => ({ app: entry.app, ...entry[tier]?.(accountId) }));
  return <AppsHub note={texts.appsScope[tier]} entries={entries} />;
}
