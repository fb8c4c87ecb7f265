import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, countOf, ROWS_PER_REPLY, readAllRows } from "@/core/backend/rows";
import { deleteRow } from "@/core/editing/deleteRow";
import { SUMMARY_COLUMNS } from "../catalog/api";
import { mallKey } from "../queries";
import type { Shop } from "./shop";

const shops = () => supabase.from("mall_merchants");
const followers = () => supabase.from("mall_shop_followers");

export const shopQuery = (id: string) =>
  queryOptions({
    queryKey: mallKey("shop", id),
    queryFn: () => unwrap(shops().select().eq("id", id).maybeSingle()),
  });

const listProducts = (shopId: string) =>
  readAllRows(() =>
    supabase
      .from("mall_products")
      .select(SUMMARY_COLUMNS)
      .match({ merchant_id: shopId, status: "active" })
      .order("created_at", { ascending: false })
      .order("id"),
  );

async function readStorefront(zumiNumber: string) {
  const found = await unwrap(
    supabase
      .rpc("shop_by_number", { p_number: zumiNumber })
      .select(`*, mall_products(${SUMMARY_COLUMNS})`)
      .eq("mall_products.status", "active")
      .order("created_at", { referencedTable: "mall_products", ascending: false })
      .maybeSingle(),
  );
  if (!found) return null;
  const { mall_products: products, ...shop } = found;
  // The reply leaves out whatever is beyond.
  return { shop, products: products.length < ROWS_PER_REPLY ? products : await listProducts(shop.id) };
}

/** The shop of that number, or of whoever gave it up lately, with what it has on sale. */
export const storefrontQuery = (zumiNumber: string) =>
  queryOptions({ queryKey: mallKey("storefront", zumiNumber), queryFn: () => readStorefront(zumiNumber) });

/** The user's one creator shop, opened on first use. Throws the backend's error. */
export async function ensureCreatorMerchant(userId: string): Promise<Shop> {
  const mine = { user_id: userId, merchant_type: "individual_creator" };
  const find = () => unwrap(shops().select().match(mine).maybeSingle());
  const [found, owner] = await Promise.all([
    find(),
    unwrap(supabase.from("users").select("zumi_number").eq("user_id", userId).maybeSingle()),
  ]);
  if (found) return found;

  const { data, error } = await shops()
    .insert({ ...mine, business_name: owner?.zumi_number ?? "Creator", kyc_status: "pending" })
    .select()
    .single();
  if (!error) return data;

  // Another screen may have opened it since it was looked for.
  const openedMeanwhile = await find();
  if (openedMeanwhile) return openedMeanwhile;
  throw new BackendError(error);
}

export const followerCountQuery = (shopId: string) =>
  queryOptions({
    queryKey: mallKey("followers", shopId),
    queryFn: () => unwrap(supabase.rpc("mall_shop_follower_count", { p_merchant_id: shopId })),
  });

export const productCountQuery = (shopId: string) =>
  queryOptions({
    queryKey: mallKey("productCount", shopId),
    queryFn: () =>
      countOf(
        supabase
          .from("mall_products")
          .select("id", COUNT_ONLY)
          .match({ merchant_id: shopId, status: "active" }),
      ),
  });

export const soldCountQuery = (shopId: string) =>
  queryOptions({
    queryKey: mallKey("sold", shopId),
    queryFn: () => unwrap(supabase.rpc("mall_shop_sold_count", { p_merchant_id: shopId })),
  });

const followRow = (shopId: string, userId: string) => ({
  shop_merchant_id: shopId,
  follower_user_id: userId,
});

async function isFollowing(shopId: string, userId: string) {
  return (await countOf(followers().select("id", COUNT_ONLY).match(followRow(shopId, userId)))) > 0;
}

/** Stands below the count's key, so that one reload covers both. */
export const followingQuery = (shopId: string, userId: string | null) =>
  queryOptions({
    queryKey: [...followerCountQuery(shopId).queryKey, userId],
    queryFn: userId ? () => isFollowing(shopId, userId) : skipToken,
  });

export const followShop = (shopId: string, userId: string) => followers().insert(followRow(shopId, userId));

export const unfollowShop = (shopId: string, userId: string) =>
  deleteRow("mall_shop_followers", followRow(shopId, userId));
