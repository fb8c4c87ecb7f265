/*
 * Lays out the contests tab: the grand prize beside the hero, the strip of contestants, then the
 * rankings beside the pool, the user's tickets and the draw results. It keeps no state of its own
 * and reports choices to the page through callbacks. The prize and pool cards appear only if the
 * season has its lucky draw enabled.
 */
import { ContestantStrip } from "../contestants/ContestantStrip";
import { ContestHero } from "../contestants/ContestHero";
import type { Contest, Contestant } from "../contestants/contestant";
import { LiveRankings } from "../contestants/LiveRankings";
import { GrandPrizeCard } from "../lucky/GrandPrizeCard";
import { LuckyDrawPoolCard } from "../lucky/LuckyDrawPoolCard";
import { LuckyDrawResults } from "../lucky/LuckyDrawResults";
import { MyLuckyTickets } from "../lucky/MyLuckyTickets";
import type { Season } from "../season/season";
import { useGuestGate } from "./useGuestGate";

interface ContestsTabProps {
  season: Season | null;
  contest: Contest;
  isOver: boolean;
  contestants: Contestant[];
  /**
   * Undefined if there are no contestants, or if the chosen one has left the list.
   */
  selectedId?: string;
  onSelect(id: string): void;
  /** Opens the picker, on that contestant if one is named. */
  onPick(id?: string): void;
  /** Opens it for a lucky vote. */
  onBuyTicket(): void;
  onChat(id: string): void;
}

export function ContestsTab({
  season,
  contest,
  isOver,
  onPick,
  onBuyTicket,
  onSelect,
  onChat,
  ...list
}: ContestsTabProps) {
  const passesGuestGate = useGuestGate();
  // A guest gets the question to register instead of the picker. Without an id, as from the hero,
  // the page keeps its current selection.
  const vote = (id?: string) => passesGuestGate() && onPick(id);
  // Tickets come with paid votes, and a season with unlimited free voting has no paid tabs in the
  // sheet. The prize card then gets no buy handler, just as when voting is over.
  const sellsTickets = !isOver && !season?.unlimited_free_voting;
  return (
    <div className="@container flex flex-col gap-6">
      <div className="grid gap-4 @2xl:auto-cols-fr @2xl:grid-flow-col">
        {season?.lucky_draw_enabled && (
          <GrandPrizeCard config={season} onBuyTicket={sellsTickets ? onBuyTicket : undefined} />
        )}
        <ContestHero contest={contest} arenaConfig={season} isOver={isOver} onVoteNow={() => vote()} />
      </div>
      {list.contestants.length > 0 && (
        <ContestantStrip {...list} onSelect={onSelect} onVote={isOver ? undefined : vote} onChat={onChat} />
      )}
      <div className="grid items-start gap-6 @2xl:auto-cols-fr @2xl:grid-flow-col">
        {list.contestants.length > 0 && <LiveRankings {...list} />}
        <div className="flex min-w-0 flex-col gap-6">
          {season?.lucky_draw_enabled && <LuckyDrawPoolCard config={season} />}
          <MyLuckyTickets maxPerUser={season?.lucky_max_tickets_per_user ?? 0} />
          <LuckyDrawResults season={season} />
        </div>
      </div>
    </div>
  );
}
