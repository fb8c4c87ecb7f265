/*
 * Runs the arena page as a small state machine over two reads, the season and the standings, which
 * it joins into one contest and one selected contestant. While browsing it draws the tabs; picking
 * and chatting replace the whole page; voting mounts the vote sheet next to the tabs. `go` moves
 * to a step and fixes the contestant for it, and `close` leads back to browsing from any of them.
 */
import { usePrefetchQuery, useQuery } from "@tanstack/react-query";
import { Trophy, Users } from "lucide-react";
import { lazy, useState } from "react";
import { useHasPassed } from "@/core/async/useNow";
import { useLanguage } from "@/core/language/LanguageProvider";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { EmptyState } from "@/ui/frame/EmptyState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { QueryView } from "@/ui/frame/QueryView";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";
import { ContestantList } from "../contestants/ContestantList";
import { ContestantPicker } from "../contestants/ContestantPicker";
import type { Contest } from "../contestants/contestant";
import { LiveRankings } from "../contestants/LiveRankings";
import { texts as contestantTexts } from "../contestants/texts";
import { ticketsSoldQuery } from "../lucky/api";
import { SeasonView } from "../season/SeasonView";
import { type Season, votingEnd } from "../season/season";
import { useArenaConfig } from "../season/useArenaConfig";
import { usePaidVote } from "../vote/usePaidVote";
import { ArenaFrame } from "./ArenaFrame";
import { standingsQuery } from "./api";
import { ContestsTab } from "./ContestsTab";
import { texts } from "./texts";

/**
 * Kept apart from `lazy` so that `go` can start the same import early. A module that has loaded is
 * cached, so the later render reuses it.
 */
const loadVote = async () => ({ default: (await import("./ArenaVote")).ArenaVote });
const ArenaVote = lazy(loadVote);
const AvatarChatPanel = lazy(async () => ({
  default: (await import("@/assistant/avatarChat/AvatarChatPanel")).AvatarChatPanel,
}));

/** A vote goes through the picker to the sheet; from a chat it goes straight there. */
type Step = "browsing" | "picking" | "chatting" | "voting";

/** With no active contest, a season that has a contest name is its own. */
function contestOfSeason(season: Season | null): Contest | null {
  // An empty name counts as none. The one name serves both languages, and the season's id serves
  // as the contest's.
  if (!season?.contest_name) return null;
  return {
    id: season.id,
    title_en: season.contest_name,
    title_cn: season.contest_name,
    end_at: season.end_date,
  };
}

export default function ArenaPage() {
  const t = useText();
  const isCn = readsChinese("zhOnly", useLanguage().lang);
  const { config: season } = useArenaConfig();
  const standings = useQuery(standingsQuery);
  // The season's cards need it as soon as they are drawn.
  usePrefetchQuery(ticketsSoldQuery);
  const [chosenId, setChosenId] = useState<string>();
  const [step, setStep] = useState<Step>("browsing");
  const [wantsTicket, setWantsTicket] = useState(false);

  // The active contest wins. The season's own is used when the read found none, and also while the
  // standings are still loading.
  const contest = standings.data?.contest ?? contestOfSeason(season);
  const contestants = standings.data?.contestants ?? [];
  // Voting is over once the clock passes its end, or as soon as the season's status says "ended",
  // even if the end date is still ahead.
  const hasPassedEnd = useHasPassed(votingEnd(season, contest));
  const isOver = hasPassedEnd || season?.contest_status === "ended";
  // Until someone is chosen, the first in the standings is selected. A chosen id that has left the
  // list gives undefined rather than the leader, so neither the chat nor the sheet can open for
  // somebody else.
  const selected = chosenId ? contestants.find(({ id }) => id === chosenId) : contestants[0];
  const list = { contestants, selectedId: selected?.id };

  // The choice is pinned, or a change of leader would change whom the open sheet is for.
  function go(next: Step, id = selected?.id) {
    setChosenId(id);
    setStep(next);
    // Fetches the sheet's code while the user is still picking. A failure is ignored because this
    // is only a head start: the sheet asks for the code again when it is drawn.
    if (next === "picking") void loadVote().catch(() => {});
  }

  // Forgets the wish for a ticket too, or the next ordinary vote would open on the lucky tab. The
  // chosen contestant stays chosen.
  function close() {
    setStep("browsing");
    setWantsTicket(false);
  }
  useCloseOnBack(step === "picking" || step === "chatting", close);
  // The page may have closed before the card's charge was answered.
  usePaidVote(langCodeOf(isCn));

  // The early returns stand below all the hooks, because React needs the same hooks in the same
  // order on every render.
  if (step === "picking") {
    return (
      <ContestantPicker {...list} onSelect={setChosenId} onConfirm={() => go("voting")} onClose={close} />
    );
  }
  if (step === "chatting" && selected) {
    return (
      <OnDemand onFail={close} fallback={<LoadingState className="h-full" />}>
        <AvatarChatPanel
          avatarId={selected.id}
          contestantId={selected.id}
          avatarName={selected.name}
          avatarImage={selected.photo_url}
          badgeLabel="AI分身"
          isCn={isCn}
          onVote={isOver ? undefined : () => go("voting")}
          onClose={close}
        />
      </OnDemand>
    );
  }

  // The contests tab needs a contest but can do without contestants. The other tabs need
  // contestants but no contest, since the standings then hold those of every contest.
  function drawTab(tab: string) {
    if (tab === "contests") {
      if (!contest) return <EmptyState icon={Trophy} title={t(texts.noContest)} />;
      return (
        <ContestsTab
          {...list}
          season={season}
          contest={contest}
          isOver={isOver}
          onSelect={setChosenId}
          onPick={(id) => go("picking", id)}
          onBuyTicket={() => {
            // Lasts through the picking step until `close`, and reaches the sheet as `startsWith`.
            setWantsTicket(true);
            go("picking");
          }}
          onChat={(id) => go("chatting", id)}
        />
      );
    }
    if (contestants.length === 0) return <EmptyState icon={Users} title={t(contestantTexts.none)} />;
    return tab === "rankings" ? <LiveRankings {...list} /> : <ContestantList contestants={contestants} />;
  }

  // The season and the standings are awaited inside each tab, so the header and the tabs are drawn
  // without waiting for either.
  return (
    <>
      <ArenaFrame>
        {(tab) => (
          <SeasonView>{() => <QueryView query={standings}>{() => drawTab(tab)}</QueryView>}</SeasonView>
        )}
      </ArenaFrame>
      <OnDemand onFail={close}>
        {step === "voting" && contest && selected && (
          <ArenaVote
            isCn={isCn}
            contestId={contest.id}
            contestant={selected}
            startsWith={wantsTicket ? "lucky" : undefined}
            onClose={close}
          />
        )}
      </OnDemand>
    </>
  );
}
