import { CalendarDays } from "lucide-react";
import { LIST_PATH as PAGEANT_ADMIN_PATH } from "@/pageants/admin/paths";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useConsoleText } from "../panelKit/useConsoleText";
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
  const t = useConsoleText();
  return (
    <>
      <AppsHub tier="platform" note={texts.hubNote} entries={PLATFORM_APPS} />
      <ListGroup>
        <ListRow icon={CalendarDays} title={t(texts.pageantEvents)} to={PAGEANT_ADMIN_PATH} />
      </ListGroup>
    </>
  );
}
