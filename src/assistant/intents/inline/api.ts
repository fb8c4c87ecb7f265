/*
 * Reads the wallet, VIP, circle and nomination rows from which the inline replies are built.
 * Nothing is caught here, so callers decide what a failure shows.
 */
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";

const NOMINATIONS_READ = 20;

/**
 * A user without a wallet row gives null, not an error, and `balanceReply` has a text for it.
 */
export function readWallet(userId: string) {
  return unwrap(
    supabase
      .from("quon_wallets")
      .select("quon_balance, usd_balance, frozen_quon, frozen_usd")
      .eq("user_id", userId)
      .maybeSingle(),
  );
}

/**
 * Unlike the wallet, a missing profile row counts as an error here.
 */
export function readStanding(userId: string) {
  return unwrap(
    supabase
      .from("user_profiles")
      .select("vip_level, demotion_warning_since, demotion_warning_target")
      .eq("user_id", userId)
      .single(),
  );
}

export function readNaturalLevel(userId: string) {
  return unwrap(supabase.rpc("compute_natural_vip_level", { _user_id: userId }));
}

/** One level for each activated member of the user's first circle. */
export async function readDirectMemberLevels(): Promise<string[]> {
  const members = await readAllRows(() =>
    supabase
      .from("circle_members")
      .select("vip_level")
      .eq("circle_level", 1)
      .eq("status", "activated")
      .order("referred_id"),
  );
  // A null level turns into an empty array and vanishes, so the list can be shorter than the
  // circle: v, null, none gives two entries.
  return members.flatMap((member) => member.vip_level ?? []);
}

export function readNominations(userId: string, role: string | undefined) {
  // Each role drops the opposite side, and any other value, or none, keeps both. No role drops
  // both, so the `or` filter is never empty.
  const sides = [
    ...(role === "as_nominee" ? [] : [`nominator_user_id.eq.${userId}`]),
    ...(role === "as_nominator" ? [] : [`nominee_user_id.eq.${userId}`]),
  ];
  return unwrap(
    supabase
      .from("vip_nominations")
      .select("target_level, status, expires_at, nominator_user_id")
      .or(sides.join(","))
      .order("created_at", { ascending: false })
      .limit(NOMINATIONS_READ),
  );
}
