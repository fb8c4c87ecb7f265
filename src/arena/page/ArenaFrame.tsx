/*
 * Draws the arena's page shell: a title bar with actions, one tab per entry of `ARENA_TABS`, and
 * the spin wheel. `Tabs` keeps the current tab itself, starting on "contests"; the frame fills
 * "myvotes" on its own and calls its child with the key of every other tab. The season read
 * decides whether the wheel's button shows, and a local flag whether the wheel is open.
 */
import { Settings2, Ticket, Trophy } from "lucide-react";
import { type ReactNode, useState } from "react";
import { useIsAdmin } from "@/core/admin/useIsAdmin";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { IconButton } from "@/ui/actions/IconButton";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useNavigate } from "@/ui/frame/useNavigate";
import { useArenaConfig } from "../season/useArenaConfig";
import { LuckySpinWheel } from "../wheel/LuckySpinWheel";
import { texts as wheelTexts } from "../wheel/texts";
import { ARENA_TABS, texts } from "./texts";

/** The arena's header, its tabs and its wheel. The child draws the tabs that show the contest. */
export function ArenaFrame({ children }: { children(tab: string): ReactNode }) {
  const t = useText();
  const navigate = useNavigate();
  const { isAdmin } = useIsAdmin();
  const { config } = useArenaConfig();
  // The wheel is mounted only while this is true and there is a season, since it takes the season
  // as a prop.
  const [wheelOpen, setWheelOpen] = useState(false);

  // Without a season, or before it has loaded, the wheel's button stays out. The manage button
  // depends on the admin check alone.
  const actions = (
    <>
      {config?.wheel_enabled && (
        <Button variant="soft" size="sm" onClick={() => setWheelOpen(true)}>
          {t(wheelTexts.title)}
        </Button>
      )}
      {isAdmin && (
        <IconButton
          label={t(texts.manage)}
          icon={Settings2}
          onClick={() => navigate("/home/admin/org/arena?tab=contests")}
        />
      )}
    </>
  );
  // This tab only links to the vote history in the profile, so it needs neither a season nor a
  // contest.
  const history = (
    <StateMessage
      icon={Ticket}
      title={t(texts.allVotes)}
      action={<ButtonLink to="/home/profile/votes">{t(texts.openHistory)}</ButtonLink>}
    />
  );

  // `Tabs` stands around `Page` because the triggers go into the toolbar and the contents into the
  // body, and both must share one tabs context.
  return (
    <Tabs defaultValue="contests" className="h-full min-h-0 flex-1">
      <Page
        title="Zumi Arena"
        leading={<Trophy aria-hidden className="size-5 text-warning max-[22rem]:hidden" />}
        alwaysBackTo="/home/apps"
        width="wide"
        actions={actions}
        toolbar={
          <TabsList className="-mx-4 -mt-1 -mb-3.25 px-1">
            {ARENA_TABS.map((tab) => (
              <TabsTrigger key={tab.key} value={tab.key} className="max-md:gap-1 max-md:px-1 max-md:text-xs">
                <span aria-hidden>{tab.mark}</span>
                {t(tab)}
              </TabsTrigger>
            ))}
          </TabsList>
        }
      >
        {ARENA_TABS.map(({ key }) => (
          <TabsContent key={key} value={key} className="flex-1 empty:hidden">
            {key === "myvotes" ? history : children(key)}
          </TabsContent>
        ))}
        {wheelOpen && config && <LuckySpinWheel season={config} onClose={() => setWheelOpen(false)} />}
      </Page>
    </Tabs>
  );
}
