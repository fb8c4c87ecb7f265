import { infiniteQueryOptions, queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import { unguessableName, uploadPublicFile } from "@/core/backend/storage";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import type { MallListingSource } from "../listing/api";
import { mallKey } from "../queries";
import { ensureCreatorMerchant } from "../shop/api";
import type { Shop } from "../shop/shop";
import { listWorks } from "../works/api";
import { describeUpload } from "./uploadNames";

const SALES_READ = 60;
const NEWEST_FIRST = { ascending: false };

/** The user's creator shop, for reads that need not wait until its id is known. */
const ofCreator = (userId: string) => ({
  "mall_merchants.user_id": userId,
  "mall_merchants.merchant_type": "individual_creator",
});

/** All of them: an old one still sells, until its owner pauses it here. */
const listOwnProducts = (userId: string) =>
  readAllRows(() =>
    supabase
      .from("mall_products")
      .select(
        "id, title, description, cover_url, price_quon, product_type, digital_subtype, status, my_ai_source_id, mall_merchants!inner(id)",
      )
      .match(ofCreator(userId))
      .neq("status", "deleted")
      .order("created_at", NEWEST_FIRST)
      .order("id"),
  );

const readSales = (userId: string, before: string) =>
  unwrap(
    supabase
      .from("mall_orders")
      .select("id, title, total_quon, created_at, recipient, mall_merchants!inner(id)")
      .match({ "mall_merchants.user_id": userId, payment_status: "paid" })
      .lt("created_at", before)
      .order("created_at", NEWEST_FIRST)
      .limit(SALES_READ),
  );

/**
 * Of all the user's shops, also the one whose goods they have to send. The latest first, and page by page the older ones,
 * of which a buyer may still ask something.
 */
export const salesQuery = (userId: string | undefined) =>
  infiniteQueryOptions({
    queryKey: mallKey("sales", userId),
    queryFn: async ({ pageParam }) => (userId ? readSales(userId, pageParam) : []),
    initialPageParam: "infinity",
    getNextPageParam: (page) => (page.length === SALES_READ ? page.at(-1)?.created_at : undefined),
  });

async function loadCreatorShop(userId: string) {
  const [shop, works, products, totals] = await Promise.all([
    ensureCreatorMerchant(userId),
    listWorks(userId),
    listOwnProducts(userId),
    unwrap(supabase.rpc("my_mall_sales").single()),
  ]);
  return { shop, works, products, totals };
}

export type CreatorShop = Awaited<ReturnType<typeof loadCreatorShop>>;

/**
 * The user's creator shop with all that is in it. The first read opens the shop. Its address follows
 * the owner's number, which is therefore part of the key.
 */
export const creatorShopQuery = (userId: string | null, zumiNumber: string | null | undefined) =>
  queryOptions({
    queryKey: mallKey("creator", userId, zumiNumber),
    queryFn: userId ? () => loadCreatorShop(userId) : skipToken,
  });

export const saveShopSettings = (id: string, edits: Edits<Shop>) =>
  saveEdits("mall_merchants", { id }, edits);

/** Gives the stored file's address. Throws the backend's error. */
export function storeCreatorFile(userId: string, file: File): Promise<string> {
  const path = `${userId}/local-${unguessableName()}.${describeUpload(file).extension}`;
  return unwrap(uploadPublicFile("creator-assets", path, file));
}

/** Stores the file and gives it as a work to list. Throws the backend's error. */
export async function uploadCreatorAsset(userId: string, file: File): Promise<MallListingSource> {
  const { kind, title } = describeUpload(file);
  return {
    asset_type: kind,
    cover_url: await storeCreatorFile(userId, file),
    default_title: title,
    asset_data: { source: "local_upload", original_name: file.name, mime: file.type, size: file.size },
  };
}
