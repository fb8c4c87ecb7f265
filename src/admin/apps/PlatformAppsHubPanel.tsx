import { CalendarDays } from "lucide-react";
import { LIST_PATH as PAGEANT_ADMIN_PATH } from "@/pageants/admin/paths";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useConsoleText } from "../panelKit/useConsoleText";
import { APPS, AppsHub, type HubEntry } from "./AppsHub";
import { contestCountQuery, hubCountQuery } from "./api";
import { texts } from "./texts";

const PLATFORM_APPS: HubEntry[] = [
  { app: APPS.arena, path: "/home/admin/org/arena", count: contestCountQuery },
  { app: APPS.numbers, count: hubCountQuery("numbers") },
  { app: APPS.vip, count: hubCountQuery("vip") },
  ...[APPS.live, APPS.shops, APPS.chat, APPS.calls, APPS.meeting, APPS.kyc].map((app) => ({ app })),
  { app: APPS.letterloom, path: "/home/admin/platform/apps-letterloom", count: hubCountQuery("letterloom") },
];

export default function PlatformAppsHubPanel() {
  const t = useConsoleText();
  return (
    <>
      <AppsHub note={texts.hubNote} entries={PLATFORM_APPS} />
      <ListGroup>
        <ListRow icon={CalendarDays} title={t(texts.pageantEvents)} to={PAGEANT_ADMIN_PATH} />
      </ListGroup>
    </>
  );
}
