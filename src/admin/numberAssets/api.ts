import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { serverNow, serverTime } from "@/core/async/serverClock";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows, containing, ROWS_PER_REPLY, readAllRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { DAY_MS } from "@/core/format/durations";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { findAccount, type Setting } from "../panelKit/data/api";
import { openFirst } from "../panelKit/data/openFirst";

const NEWEST_FIRST = { ascending: false };
const TIMED_FREEZE_MS = 30 * DAY_MS;

export type Tier = Row<"number_tiers">;

export const tiersQuery = consoleQuery("users", ["number_tiers"], () =>
  unwrap(supabase.from("number_tiers").select().order("tier_level", { ascending: false })),
);

export const saveTier = (tier_level: number, edits: Edits<Tier>) =>
  saveEdits("number_tiers", { tier_level }, edits);

export const saveValuationParameter = (key: string, edits: Edits<Setting>) =>
  saveEdits("admin_config", { key }, edits);

export type ReservedNumber = Row<"number_reserved_pool">;

/** An empty tier stands for all. */
export const reservedNumbersQuery = (tier: string, search: string) =>
  consoleQuery("users", ["reserved_numbers", tier, search], () =>
    readAllRows(() => {
      let read = supabase.from("number_reserved_pool").select().eq("status", "reserved");
      if (tier) read = read.eq("tier_level", Number(tier));
      if (search) read = read.like("zumi_number", containing(search));
      return read.order("score", { ascending: false }).order("zumi_number");
    }),
  );

/** Gives the price. */
export const sellReservedNumber = (p_number: string) =>
  unwrap(supabase.rpc("sell_reserved_number", { p_number }));

export type Auction = Omit<Row<"number_auctions">, "my_bidder_label">;

export interface AuctionTerms {
  number: string;
  price: number;
  hours: number;
  judicial: boolean;
  notes: string;
}

const OPEN = ["active", "pending"];
export const isOpen = ({ status }: Auction) => OPEN.includes(status);

/** Ends within a minute or two of its time, unless its winner is frozen. */
export const isHeldUp = ({ status, ends_at }: Auction) =>
  status === "active" && Date.parse(ends_at) < serverNow() - 5 * 60_000;

export const auctionsQuery = consoleQuery("users", ["number_auctions"], async () =>
  openFirst(
    await readAllRows(() =>
      supabase.from("number_auctions").select().order("created_at", NEWEST_FIRST).order("id"),
    ),
    OPEN,
  ),
);

export const newAuction = defineDeed("number-auction", () => ({
  act: ({ number, price, hours, judicial, notes }: AuctionTerms, key) =>
    unwrap(
      supabase.rpc("start_number_auction", {
        p_number: normalizeCallNumber(number),
        p_price: price,
        p_hours: hours,
        p_judicial: judicial,
        p_notes: notes || undefined,
        p_key: key,
      }),
    ),
}));

export const cancelAuction = (id: string) =>
  changeRows(supabase.from("number_auctions").update({ status: "cancelled" }).eq("id", id).select("id"));

export type Freeze = Row<"user_trade_freezes">;

async function readHolder(zumiNumber: string) {
  const account = await findAccount(zumiNumber);
  if (!account) return null;
  const [holdings, freezes] = await Promise.all([
    readAllRows(() =>
      supabase
        .from("number_marketplace")
        .select("zumi_number, tier_level, status")
        .eq("holder_user_id", account.user_id)
        .order("zumi_number"),
    ),
    unwrap(
      supabase
        .from("user_trade_freezes")
        .select()
        .eq("user_id", account.user_id)
        .order("created_at", NEWEST_FIRST)
        .limit(20),
    ),
  ]);
  return { ...account, holdings, freezes };
}

export type Holder = NonNullable<Awaited<ReturnType<typeof readHolder>>>;

export const holderQuery = (zumiNumber: string) =>
  consoleQuery("users", ["number_holder", zumiNumber], () => readHolder(zumiNumber));

interface FreezeOrder {
  isPermanent: boolean;
  reason: string;
}

export const tradeFreeze = defineDeed("trade-freeze", (user_id: string) => ({
  subject: user_id,
  act: ({ isPermanent, reason }: FreezeOrder, id) =>
    unwrap(
      supabase.from("user_trade_freezes").insert({
        id,
        user_id,
        reason: reason.trim() || "admin_action",
        scope: "number_market",
        is_permanent: isPermanent,
        frozen_until: isPermanent ? null : serverTime(serverNow() + TIMED_FREEZE_MS),
      }),
    ),
}));

/** All that the operator sees in force: two may have frozen the same user, who is then free with one press. */
export const liftFreezes = (freezes: Freeze[]) =>
  changeRows(
    supabase
      .from("user_trade_freezes")
      .update({ lifted_at: serverTime() })
      .in(
        "id",
        freezes.map(({ id }) => id),
      )
      .select("id"),
  );

export type AbuseEvent = Row<"anti_abuse_log">;

export const abuseEventsQuery = consoleQuery("users", ["abuse_events"], () =>
  unwrap(supabase.from("anti_abuse_log").select().order("created_at", NEWEST_FIRST).limit(ROWS_PER_REPLY)),
);

const reviews = () => supabase.from("kyc_review_queue").select("*, document:kyc_documents(storage_path)");

/** What waits comes first, the longest first: perhaps a frozen wallet. Of the decided ones, the newest follow. */
async function readReviews() {
  const [open, decided] = await Promise.all([
    readAllRows(() => reviews().in("status", ["pending", "escalated"]).order("created_at").order("id")),
    unwrap(
      reviews()
        .in("status", ["approved", "rejected"])
        .order("resolved_at", NEWEST_FIRST)
        .order("id")
        .limit(ROWS_PER_REPLY),
    ),
  ]);
  // Anybody can hand in documents, and a heap of made-up ones must not bury the rest. What was escalated waits for SQL.
  const rank = ({ status, document_id }: (typeof open)[number]) =>
    status === "escalated" ? 2 : document_id ? 1 : 0;
  return [...open.toSorted((one, other) => rank(one) - rank(other)), ...decided];
}

export type Review = Awaited<ReturnType<typeof readReviews>>[number];

export const reviewsQuery = consoleQuery("users", ["kyc_reviews"], readReviews);

export const resolveReview = (id: string, status: string, reviewer_notes: string) =>
  decideOnce(
    { table: "kyc_review_queue", id, status },
    changeRows(
      supabase.from("kyc_review_queue").update({ status, reviewer_notes }).eq("id", id).select("id"),
    ),
  );
