/*
 * Takes one vote from the choice of a tab to its outcome. The season decides which tabs exist. A
 * free vote passes the account check and goes out through the parent's handler, while a paid one
 * runs through `usePaidVote`, whose success is kept in `cast` and replaces the sheet with the
 * success card. Both kinds share one busy state, so a second vote can't be started from another
 * tab meanwhile.
 */
import { Sparkles } from "lucide-react";
import { useState } from "react";
import { BindAccountDialog } from "@/accounts/phoneSignIn/BindAccountDialog";
import { useRequireAuth } from "@/core/auth/useRequireAuth";
import { langCodeOf } from "@/core/language/text";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/actions/Tabs";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { SeasonView } from "../season/SeasonView";
import type { Season } from "../season/season";
import type { LuckyTicket, PaidVoteType } from "./api";
import { FreeVoteTab } from "./FreeVoteTab";
import { PaidVoteTab } from "./PaidVoteTab";
import { texts } from "./texts";
import { usePaidVote } from "./usePaidVote";
import { VoteSuccessCard } from "./VoteSuccessCard";

interface VoteSheetProps {
  isCn: boolean;
  selectedName: string;
  contestantId: string;
  /** The first tab, if the season has it. */
  startsWith?: PaidVoteType;
  photoUrl?: string | null;
  referralCode?: string;
  freeVotesLeft: number;
  /** Casts the free vote, and tells what came of it. */
  onFreeVote(): void;
  votingFree: boolean;
  onPaidVoteSuccess?(votes: number): void;
  onClose(): void;
}

/**
 * Unlimited free voting overrides the other switch and leaves no paid tabs. Only an explicit false
 * removes the free tab, so without a season all three appear.
 */
function tabsOf(season: Season | null): ("free" | PaidVoteType)[] {
  if (season?.unlimited_free_voting) return ["free"];
  return season?.free_voting_enabled === false ? ["normal", "lucky"] : ["free", "normal", "lucky"];
}

/** One vote for one contestant. It is open while mounted, and turns into the success card. */
export function VoteSheet(props: VoteSheetProps) {
  const { isCn, selectedName, contestantId, onClose } = props;
  const lang = langCodeOf(isCn);
  const { requireAuth, isAsking, bindOpen, setBindOpen, onBound } = useRequireAuth();
  // Null until a paid vote has gone through. The ticket is wrapped in an object because a vote
  // that was cast may itself have a null ticket.
  const [cast, setCast] = useState<{ ticket: LuckyTicket | null } | null>(null);
  const voting = usePaidVote(lang, {
    contestantId,
    onCast(ticket) {
      setCast({ ticket });
      // The sheet casts a single vote, hence the fixed 1 here and on the success card.
      props.onPaidVoteSuccess?.(1);
    },
  });
  // The account check disables the tabs and the voting but still lets the user close the sheet. A
  // vote under way blocks closing as well.
  const isVoting = props.votingFree || voting.isPending;
  const busy = isAsking || isVoting;

  // Reached by paid votes alone, as a free vote's outcome is the parent's to show. Spreading
  // `cast` hands the card its ticket.
  if (cast) return <VoteSuccessCard {...props} {...cast} contestantName={selectedName} voteCount={1} />;

  // `defaultValue` counts only when the tabs mount, so they are keyed by their own list: if the
  // season changes from "free,normal,lucky" to "free", they mount again and can't stay on a tab
  // that is gone. A `startsWith` that the season lacks gives way to the first tab.
  return (
    <BottomSheet open onOpenChange={onClose} dismissible={!isVoting} title={texts.title(selectedName)[lang]}>
      <SeasonView>
        {(season) => (
          <Tabs
            key={tabsOf(season).join()}
            defaultValue={tabsOf(season).find((tab) => tab === props.startsWith) ?? tabsOf(season)[0]}
          >
            <TabsList>
              {tabsOf(season).map((tab) => (
                <TabsTrigger key={tab} value={tab} disabled={busy} className="grow">
                  {tab === "lucky" && <Sparkles aria-hidden className="text-warning" />}
                  {texts[tab][lang]}
                </TabsTrigger>
              ))}
            </TabsList>
            {tabsOf(season).map((tab) => (
              <TabsContent key={tab} value={tab} className="gap-3 empty:hidden">
                {tab === "free" ? (
                  <FreeVoteTab
                    lang={lang}
                    season={season}
                    left={props.freeVotesLeft}
                    busy={busy}
                    onVote={() => requireAuth(props.onFreeVote)}
                  />
                ) : (
                  <PaidVoteTab
                    lang={lang}
                    season={season}
                    vote={{ contestantId, contestantName: selectedName, voteType: tab }}
                    voting={{ ...voting, isPending: busy }}
                    requireAuth={requireAuth}
                  />
                )}
              </TabsContent>
            ))}
          </Tabs>
        )}
      </SeasonView>
      <BindAccountDialog
        open={bindOpen}
        onOpenChange={setBindOpen}
        onBound={onBound}
        reason={texts.bindReason[lang]}
      />
    </BottomSheet>
  );
}
