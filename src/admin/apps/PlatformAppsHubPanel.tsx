import { APPS, AppsHub, type HubEntry } from "./AppsHub";
import { countContests, countMailboxes, countNumbers, countVips } from "./api";
import { texts } from "./texts";

const PLATFORM_APPS: HubEntry[] = [
  { app: APPS.arena, path: "/home/admin/org/arena", count: countContests },
  { app: APPS.numbers, count: countNumbers },
  { app: APPS.vip, count: countVips },
  ...[APPS.live, APPS.shops, APPS.chat, APPS.calls, APPS.meeting, APPS.kyc].map((app) => ({ app })),
  { app: APPS.letterloom, path: "/home/admin/platform/apps-letterloom", count: countMailboxes },
];

export default function PlatformAppsHubPanel() {
  return <AppsHub tier="platform" note={texts.hubNote} entries={PLATFORM_APPS} />;
}
