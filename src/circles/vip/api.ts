/*
 * Reads the user's standing on the ladder and the list of active VIP pools, and shapes both for
 * the cards. Without a user id, the standing is a constant and the pools are read without a
 * membership.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { parseJson } from "@/platform/text/parseJson";
import type { Standing } from "./ladder";

const textList = z.array(z.string());

/** Benefits are stored as a list or as its JSON text; anything else lists nothing. */
const readBenefits = (stored: unknown) =>
  (typeof stored === "string" ? parseJson(stored, textList) : textList.safeParse(stored).data) ?? [];

/**
 * Puts a visitor below the first rung.
 */
const VISITOR: Standing = { level: "none", next: { level: "qualified", members: 0, needed: 100 } };

async function readStanding(): Promise<Standing> {
  // An empty `next_level` becomes a null `next`, which the cards read as the top.
  const { level, next_level, members, needed } = await unwrap(supabase.rpc("my_vip_standing").single());
  return { level, next: next_level ? { level: next_level, members, needed } : null };
}

export const ladderStandingQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["vip-standing", userId],
    queryFn: () => (userId ? readStanding() : VISITOR),
  });

async function readPools(userId: string | undefined) {
  // Only builds the request; Supabase sends it when awaited, so nothing goes out for a visitor.
  const memberships = supabase.from("user_vip_memberships").select("tier_id").eq("status", "active");
  const [tiers, membership] = await Promise.all([
    unwrap(supabase.from("vip_tiers").select().eq("is_active", true).order("sort_order")),
    userId ? unwrap(memberships.maybeSingle()) : null,
  ]);
  // Benefits are paired by position, and a missing Chinese entry repeats the English: two English
  // and one Chinese leave the second in English. Without a membership, no tier is current.
  return tiers.map(({ benefits, benefits_cn, ...tier }) => ({
    ...tier,
    isCurrent: tier.id === membership?.tier_id,
    benefits: readBenefits(benefits).map((en, index) => ({ en, zh: readBenefits(benefits_cn)[index] ?? en })),
  }));
}

export type Pool = Awaited<ReturnType<typeof readPools>>[number];

export const poolsQuery = (userId: string | undefined) =>
  queryOptions({ queryKey: ["vip-pools", userId], queryFn: () => readPools(userId) });
