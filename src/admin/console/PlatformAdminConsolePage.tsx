/*
 * Draws the admin console: chips for the groups, tabs for the chosen group and the panel of the
 * chosen tab. The address decides where it opens; from then on the place is kept in state and
 * written back to the address. OperatorGate stands before the whole console and ModuleGate before
 * each live panel. While the operator's rights are still being read, the page already fetches the
 * code of the opening tab.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Clock, type LucideIcon, ShieldAlert, Siren } from "lucide-react";
import { Suspense, useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { useHideBottomNav } from "@/core/shell/bottomNav";
import { LazyScreen } from "@/core/shell/LazyScreen";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { centreInRow } from "@/ui/actions/centreInRow";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { Badge } from "@/ui/content/Badge";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useGoBack } from "@/ui/frame/useGoBack";
import { ModuleGate } from "../panelKit/access/ModuleGate";
import { OperatorGate } from "../panelKit/access/OperatorGate";
import { useConsoleText } from "../panelKit/useConsoleText";
import { splitRulesQuery } from "../revenue/api";
import { DEFAULT_TAB, openingTab } from "./openingTab";
import { type ConsoleTab, PLATFORM_CONSOLE_GROUPS } from "./registry";
import { texts } from "./texts";

export default function PlatformAdminConsolePage() {
  const { tab } = openingTab(useSearchParams()[0]);
  // Its code comes while the operator's rights are read.
  if ("panel" in tab) void tab.panel();

  // The rules for the default tab are requested ahead only if that tab is the one opening; for
  // another tab the read would be wasted.
  return (
    <OperatorGate ahead={tab.key === DEFAULT_TAB && <DefaultTabAhead />} denied={<AccessDenied />}>
      <Console />
    </OperatorGate>
  );
}

/**
 * Draws nothing. It is mounted to start the query, whose result the panel then finds in the shared
 * cache.
 */
function DefaultTabAhead() {
  useQuery(splitRulesQuery);
  return null;
}

function AccessDenied() {
  const t = useConsoleText();
  const goBack = useGoBack("/home/profile");
  return (
    <StateMessage
      className="h-full"
      icon={ShieldAlert}
      tone="warning"
      titleAs="h1"
      title={t(texts.denied)}
      description={t(texts.adminsOnly)}
      action={
        <Button variant="secondary" onClick={goBack}>
          {t(texts.back)}
        </Button>
      }
    />
  );
}

function Console() {
  const t = useConsoleText();
  const [address, setAddress] = useSearchParams();
  // The address is read once, at mounting. Later moves go through show, which sets state and
  // address together.
  const [{ group, tab }, setPlace] = useState(() => openingTab(address));
  // Called here and not in the page, so the navigation is hidden only once the gate lets the
  // console show.
  useHideBottomNav();

  // An unknown group keeps the current one, and a section the group lacks gives its first tab. A
  // chip passes no section, so choosing "operations" opens "ads", whereas the address
  // ?group=operations opens "profit_splits" through openingTab.
  function show(groupKey: string, section = "") {
    const next = PLATFORM_CONSOLE_GROUPS.find(({ key }) => key === groupKey) ?? group;
    const nextTab = next.tabs.find(({ key }) => key === section) ?? next.tabs[0];
    setPlace({ group: next, tab: nextTab });
    // Replaces the history entry, so going back leaves the console and does not step through every
    // tab visited.
    setAddress({ group: next.key, section: nextTab.key }, { replace: true });
  }

  const addressIsComplete = address.has("group") && address.has("section");
  // Fills in an address that lacks a part: opened bare, it becomes
  // ?group=operations&section=profit_splits. Afterwards both parts are present, so the effect does
  // not write again.
  useEffect(() => {
    if (!addressIsComplete) setAddress({ group: group.key, section: tab.key }, { replace: true });
  }, [addressIsComplete, setAddress, group, tab]);

  // Manual activation keeps focus moving along the tabs from opening each panel on the way. Chips
  // and tabs are compared by identity, which works because group and tab are the very objects of
  // the registry. The key on TabsContent remounts it for every tab, so no state passes from one
  // panel to the next.
  return (
    <Tabs
      value={tab.key}
      onValueChange={(key) => show(group.key, key)}
      activationMode="manual"
      className="min-h-0 flex-1"
    >
      <Page
        title={`🏛️ ${t(texts.title)}`}
        alwaysBackTo="/home/profile"
        width="wide"
        tallToolbar
        actions={
          <ButtonLink to="/admin/feedback-alerts" size="sm" variant="danger-soft" icon={Siren}>
            {t(texts.alerts)}
          </ButtonLink>
        }
        toolbar={
          <>
            <ChipRow className="md:flex-wrap" role="group" aria-label={t(texts.groups)}>
              {PLATFORM_CONSOLE_GROUPS.map((each) => (
                <Chip
                  key={each.key}
                  ref={each === group ? centreInRow : null}
                  selected={each === group}
                  onClick={() => show(each.key)}
                >
                  {t(each)}
                </Chip>
              ))}
            </ChipRow>
            <TabsList aria-label={t(group)} className="-mx-3 -mt-1 -mb-3.25 md:flex-wrap">
              {group.tabs.map((each) => (
                <ConsoleTabTrigger key={each.key} tab={each} current={each === tab} />
              ))}
            </TabsList>
          </>
        }
      >
        <TabsContent key={tab.key} value={tab.key} className="@container flex-1 gap-5">
          <Suspense fallback={<LoadingState />}>
            {"panel" in tab ? (
              <ModuleGate module={tab.module}>
                <LazyScreen code={tab.panel} />
              </ModuleGate>
            ) : (
              <PlannedTabNotice title={t(tab)} plan={t(tab.plan)} icon={tab.icon} />
            )}
          </Suspense>
        </TabsContent>
      </Page>
    </Tabs>
  );
}

/**
 * A planned tab can still be opened, but is drawn paler and with a small clock. The ref is set on
 * the current tab alone, which brings it to the middle of the row.
 */
function ConsoleTabTrigger({ tab, current }: { tab: ConsoleTab; current: boolean }) {
  const t = useConsoleText();
  const isPlanned = "plan" in tab;
  return (
    <TabsTrigger
      ref={current ? centreInRow : null}
      value={tab.key}
      className={clsx("text-sm", isPlanned && "font-normal! text-subtle! *:after:bg-line-strong!")}
    >
      <span aria-hidden className="relative">
        <tab.icon className="size-4" />
        {isPlanned && <Clock className="absolute -top-1 -right-1 size-2.5 rounded-full bg-canvas" />}
      </span>
      {t(tab)}
    </TabsTrigger>
  );
}

/**
 * Stands where a live tab has its panel. No ModuleGate surrounds it, since a planned tab names no
 * module. Line breaks in the plan are kept.
 */
function PlannedTabNotice({ title, plan, icon }: { title: string; plan: string; icon: LucideIcon }) {
  const t = useConsoleText();
  return (
    <StateMessage
      icon={icon}
      tone="neutral"
      title={title}
      description={
        <>
          <Badge variant="accent">{t(texts.comingSoon)}</Badge>
          <p className="mt-3 whitespace-pre-line">{plan}</p>
        </>
      }
    />
  );
}
