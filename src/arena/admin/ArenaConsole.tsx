/*
 * Frames the arena's administration: a row of tabs, the body of the open one and a footer for
 * saving. One draft of the season is made here and handed down by context, so edits are not tied
 * to a single tab. The tabs come from the caller, already narrowed to the administrator's rights;
 * the address only proposes which opens first. Leaving a tab first asks canSend about the fields
 * in it.
 */
import { KeyRound } from "lucide-react";
import { type ComponentProps, type ReactNode, useEffect, useRef, useState } from "react";
import { useSearchParams } from "react-router";
import { useHasBeen } from "@/core/async/useHasBeen";
import { useDraft } from "@/core/editing/useDraft";
import { useText } from "@/core/language/useText";
import { centreInRow } from "@/ui/actions/centreInRow";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { useCanSend } from "@/ui/forms/useCanSend";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { ContestantsTab } from "./contestants/ContestantsTab";
import { LuckyDrawConfigPanel } from "./lucky/LuckyDrawConfigPanel";
import { NumberListingReviewPanel } from "./market/NumberListingReviewPanel";
import { RevenueSplitEditor } from "./revenue/RevenueSplitEditor";
import type { EditedSeason } from "./season/api";
import { SeasonDraftContext } from "./season/ConfigFields";
import { SaveSeason } from "./season/SaveSeason";
import { ContestTab, FreeVotesTab, PricingTab, SpinWheelTab } from "./season/SeasonTabs";
import type { ArenaAdminTab } from "./tabs";
import { texts } from "./texts";

export function ConsolePage(props: ComponentProps<typeof Page>) {
  const t = useText();
  // The props come last, so a caller can replace the title or the way back.
  return <Page title={`🏢 ${t(texts.title)}`} alwaysBackTo="/home/profile" {...props} />;
}

/** The address names the first tab, and is corrected when that one is closed to this administrator. */
function useSelectedTab(tabs: ArenaAdminTab[]) {
  const [params, setParams] = useSearchParams();
  // "contests" is taken for "contest" as well; the pattern spans the whole word, so "contestants"
  // stays as it is.
  const [asked, select] = useState(params.get("tab")?.replace(/^contests$/, "contest") ?? "contest");
  // An unknown or closed key falls back to the first open tab: "pricing" with only contestants and
  // revenue open gives "contestants". Undefined means that no tab is open at all.
  const selected = (tabs.find(({ key }) => key === asked) ?? tabs[0])?.key;

  useEffect(() => {
    // Once the fallback is selected both keys are equal, so the address is corrected once and not
    // in a loop. Tabs picked later do not change it.
    if (!selected || selected === asked) return;
    select(selected);
    setParams({ tab: selected }, { replace: true });
  }, [selected, asked, setParams]);

  return [selected, select] as const;
}

export function ArenaConsole({ season, tabs }: { season: EditedSeason; tabs: ArenaAdminTab[] }) {
  const t = useText();
  const draft = useDraft(season.stored, season.form);
  const { id } = season.stored;
  const [selected, select] = useSelectedTab(tabs);
  const body = useRef<HTMLDivElement>(null);
  const fields = useRef<HTMLDivElement>(null);
  const canSend = useCanSend();
  // The ref is read at the time of the call, so this concerns the tab open at that moment. On the
  // contestants' tab it is null.
  const canLeave = () => canSend(fields.current);
  // The contestants' unsaved personas live in their rows, and outlast a look at another tab.
  const keepsContestants = useHasBeen(selected === "contestants");

  // Typed by every tab key, so a new tab does not compile until it has a body here.
  const bodies: Record<ArenaAdminTab["key"], ReactNode> = {
    contest: <ContestTab />,
    contestants: <ContestantsTab />,
    pricing: <PricingTab />,
    freeVotes: <FreeVotesTab />,
    spinWheel: <SpinWheelTab />,
    luckyDraw: <LuckyDrawConfigPanel configId={id} />,
    revenue: <RevenueSplitEditor />,
    marketplace: <NumberListingReviewPanel />,
  };

  function openTab(key: string) {
    // The selected key steers Tabs, so returning here leaves the old tab open.
    if (!canLeave()) return;
    select(key);
    // All tabs scroll in the same element; the next would otherwise open as far down as the last
    // was left.
    body.current?.scrollTo(0, 0);
  }

  // Stands below the hooks, which React needs in the same order on every render.
  if (!selected) {
    return (
      <ConsolePage bodyClassName="py-0">
        <StateMessage
          icon={KeyRound}
          tone="neutral"
          className="py-6"
          title={t(texts.noTabs)}
          description={t(texts.whoGrants)}
        />
      </ConsolePage>
    );
  }
  // canSend follows the spread and so wins over a field of that name in the draft; those below
  // call it without naming an element. Only the contestants' tab, once opened, is forced to stay
  // mounted, hidden by its class while another is shown. For the others forceMount is undefined,
  // which leaves them to the default of Tabs.
  return (
    <SeasonDraftContext value={{ ...draft, canSend: canLeave }}>
      <Tabs value={selected} onValueChange={openTab} className="h-full min-h-0 flex-1">
        <ConsolePage
          scrollRef={body}
          toolbar={
            <TabsList className="-mx-4 -mt-1 -mb-3.25 px-1 md:flex-wrap">
              {tabs.map(({ key, icon: Icon, ...label }) => (
                <TabsTrigger
                  key={key}
                  ref={key === selected ? centreInRow : null}
                  value={key}
                  className="px-2.5 text-sm md:grow md:gap-1 md:px-1.5"
                >
                  <Icon aria-hidden />
                  {t(label)}
                </TabsTrigger>
              ))}
            </TabsList>
          }
          footer={<SaveSeason id={id} />}
        >
          {tabs.map(({ key }) => (
            <TabsContent
              key={key}
              value={key}
              // The contestants' forms are sent by themselves.
              ref={key === selected && key !== "contestants" ? fields : null}
              forceMount={(key === "contestants" && keepsContestants) || undefined}
              className="@container gap-6 data-[state=inactive]:hidden"
            >
              {bodies[key]}
            </TabsContent>
          ))}
        </ConsolePage>
      </Tabs>
    </SeasonDraftContext>
  );
}
