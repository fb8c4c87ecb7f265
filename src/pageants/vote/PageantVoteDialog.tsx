/*
 * Opens a bottom sheet in which a voter picks one of five ways to vote for a contestant. The
 * dialog loads the settings and makes one ballot from them, and the tabs receive that ballot, so
 * they share its settings and its pending state. A successful vote is meant to end in onVoted,
 * which closes the sheet through the caller's onOpenChange.
 */
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import type { Candidate } from "./api";
import { CountedTab } from "./CountedTab";
import { EngagementTab } from "./EngagementTab";
import { FreeTab } from "./FreeTab";
import { PackageTab } from "./PackageTab";
import { texts } from "./texts";
import { type Ballot, useCast } from "./useCast";
import { useVoteSettings } from "./useVoteSettings";

/**
 * Sets the order of the tabs and ties each to its panel. The const assertion keeps the modes as
 * literal types, so a mode without an entry in panels is a type error. Each entry also holds en
 * and zh, which lets it be passed to t as a text.
 */
const MODES = [
  { mode: "free", icon: "🆓", en: "Free", zh: "免费" },
  { mode: "paid", icon: "💰", en: "Paid", zh: "付费" },
  { mode: "package", icon: "📦", en: "Pack", zh: "套餐" },
  { mode: "lottery", icon: "🎰", en: "Lotto", zh: "抽奖" },
  { mode: "engagement", icon: "🤖", en: "Engage", zh: "互动" },
] as const;

interface PageantVoteDialogProps {
  contestant: Candidate;
  open: boolean;
  onOpenChange(open: boolean): void;
}

/**
 * Holds the chosen tab, while the panels hold their own counts. All of this is lost when the key
 * given by the dialog changes, and the voter is back on the free tab.
 */
function Ways({ ballot }: { ballot: Ballot }) {
  const t = useText();
  const [tab, setTab] = useState("free");
  // The test notice appears for paid, package and lottery. It is left out for free, which sends
  // test_mode as false, and for engagement, which sends nothing.
  const { testMode, pointsPerVote } = ballot.settings;
  const panels = {
    free: <FreeTab ballot={ballot} />,
    paid: <CountedTab mode="paid" ballot={ballot} />,
    package: <PackageTab ballot={ballot} />,
    lottery: <CountedTab mode="lottery" ballot={ballot} />,
    engagement: <EngagementTab pointsPerVote={pointsPerVote} />,
  };

  return (
    <Tabs value={tab} onValueChange={setTab}>
      <TabsList>
        {MODES.map((entry) => (
          <TabsTrigger key={entry.mode} value={entry.mode} className="flex-1 px-1! text-xs sm:text-sm">
            {entry.icon} {t(entry)}
          </TabsTrigger>
        ))}
      </TabsList>
      {testMode && tab !== "free" && tab !== "engagement" && (
        <p className="rounded-control bg-warning-soft px-3 py-2 text-warning text-xs">
          🧪 {t(texts.testMode)}
        </p>
      )}
      {/* Hidden tabs stay mounted, to keep their count. */}
      {MODES.map(({ mode }) => (
        <TabsContent key={mode} value={mode} forceMount hidden={mode !== tab} className="gap-3">
          {panels[mode]}
        </TabsContent>
      ))}
    </Tabs>
  );
}

export function PageantVoteDialog({ contestant, open, onOpenChange }: PageantVoteDialogProps) {
  const t = useText();
  const settings = useVoteSettings();
  // Made here and not inside Ways, so the hook outlives the remount that new settings cause.
  const ballot = useCast({ contestant, settings, onVoted: () => onOpenChange(false) });
  return (
    <BottomSheet open={open} onOpenChange={onOpenChange} title={t(texts.title(contestant))}>
      {/* With a new price, or when the test ends, it begins anew: nobody pays what they have not chosen. */}
      <Ways key={JSON.stringify(settings)} ballot={ballot} />
    </BottomSheet>
  );
}
