import { supabase } from "@/core/backend/client";
import { BackendError, requireRows, unwrap } from "@/core/backend/outcome";
import type { Shop } from "./shop";

const shops = () => supabase.from("mall_merchants");
const followers = () => supabase.from("mall_shop_followers");
const COUNT_ONLY = { count: "exact", head: true } as const;

export const fetchShopById = (id: string) => shops().select().eq("id", id).maybeSingle();

export const fetchShopByNumber = (zumiNumber: string) =>
  shops().select().eq("shop_zumi_number", zumiNumber).maybeSingle();

/** The user's one creator shop, opened on first use. Throws the backend's error. */
export async function ensureCreatorMerchant(userId: string): Promise<Shop> {
  const mine = { user_id: userId, merchant_type: "individual_creator" };
  const find = () => unwrap(shops().select().match(mine).maybeSingle());
  const found = await find();
  if (found) return found;

  const owner = await supabase.from("users").select("zumi_number").eq("user_id", userId).maybeSingle();
  const { data, error } = await shops()
    .insert({ ...mine, business_name: owner.data?.zumi_number ?? "Creator", kyc_status: "pending" })
    .select()
    .single();
  if (!error) return data;

  // Another screen may have opened it since it was looked for.
  const openedMeanwhile = await find();
  if (openedMeanwhile) return openedMeanwhile;
  throw new BackendError(error);
}

async function countOf(query: PromiseLike<{ count: number | null; error: { message: string } | null }>) {
  const { count, error } = await query;
  if (error) throw new BackendError(error);
  return count ?? 0;
}

export const countFollowers = (shopId: string) =>
  countOf(followers().select("id", COUNT_ONLY).eq("shop_merchant_id", shopId));

export const countActiveProducts = (shopId: string) =>
  countOf(
    supabase.from("mall_products").select("id", COUNT_ONLY).match({ merchant_id: shopId, status: "active" }),
  );

export const countSold = (shopId: string) =>
  unwrap(supabase.rpc("mall_shop_sold_count", { p_merchant_id: shopId }));

const followRow = (shopId: string, userId: string) => ({
  shop_merchant_id: shopId,
  follower_user_id: userId,
});

export async function isFollowing(shopId: string, userId: string) {
  return (await countOf(followers().select("id", COUNT_ONLY).match(followRow(shopId, userId)))) > 0;
}

export const followShop = (shopId: string, userId: string) => followers().insert(followRow(shopId, userId));

export const unfollowShop = (shopId: string, userId: string) =>
  requireRows(followers().delete().match(followRow(shopId, userId)).select("id"));
