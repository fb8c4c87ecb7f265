/*
 * Writes works and products to the backend. Listing takes two steps in a fixed order: `storeWork`
 * gives the id of the work's row, and `listWork` then puts a product on sale that points to it.
 * Edits and changes of status touch only the product.
 */
import { type Row, supabase } from "@/core/backend/client";
import { requireRows, unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { ensureCreatorMerchant } from "../shop/api";
import { mixedClip } from "../works/sound";

/** A work that is to be listed. */
export interface MallListingSource {
  /** The work's row, when it has one already. */
  asset_id?: string | null;
  /**
   * Ends up as the product's `digital_subtype`, and names the work when it has no title.
   */
  asset_type: string;
  cover_url: string | null;
  default_title?: string;
  /** Where the work came from. */
  asset_data?: Record<string, Row<"my_ai_generated_assets">["asset_data"] | null | undefined>;
  /**
   * Marks a work that came from a chat message and makes storing it repeatable; see `storeWork`.
   */
  source_message_id?: string | null;
}

export type ListedProduct = Pick<
  Row<"mall_products">,
  "id" | "title" | "description" | "price_quon" | "cover_url" | "digital_subtype"
>;

export type ProductDetails = Pick<ListedProduct, "title" | "description" | "price_quon">;

export const saveProduct = (id: string, edits: Edits<ListedProduct>) =>
  saveEdits("mall_products", { id }, edits);

/**
 * An update that matches no row is no error to the database. Selecting the ids gives `requireRows`
 * something to check.
 */
export const setProductStatus = (id: string, status: string) =>
  requireRows(supabase.from("mall_products").update({ status }).eq("id", id).select("id"));

/** A work from a chat is stored once, however often its message is listed. */
export async function storeWork(userId: string, source: MallListingSource, title: string) {
  const works = supabase.from("my_ai_generated_assets");
  // A resulting address replaces any `file_url` in the source's data; with none, that data is
  // stored as it was.
  const file_url = await mixedClip(source);
  const work = {
    user_id: userId,
    asset_type: source.asset_type,
    source_message_id: source.source_message_id ?? null,
    title,
    cover_url: source.cover_url,
    asset_data: { ...source.asset_data, ...(file_url && { file_url }) },
  };
  // With a message id, a second call updates the existing row and gives the same id. Without one
  // there is nothing to match on, so each call adds a row.
  const write = work.source_message_id
    ? works.upsert(work, { onConflict: "source_message_id" })
    : works.insert(work);
  return (await unwrap(write.select("id").single())).id;
}

const mallListing = defineDeed(
  "mall-listing",
  (workId: string, source: MallListingSource, shopId: string) => ({
    subject: workId,
    // The id is given to `act` instead of being made by the insert, and it is returned so that the
    // caller can link to the product.
    async act(details: ProductDetails, id) {
      await unwrap(
        supabase.from("mall_products").insert({
          ...details,
          id,
          merchant_id: shopId,
          product_type: "digital",
          digital_subtype: source.asset_type,
          cover_url: source.cover_url,
          my_ai_source_id: workId,
          listed_via: "chatbox_quick",
          status: "active",
        }),
      );
      return id;
    },
  }),
);

/** Puts a work on sale in the user's creator shop and gives the product's id. Throws the backend's error. */
export async function listWork(
  userId: string,
  workId: string,
  source: MallListingSource,
  details: ProductDetails,
) {
  // The shop comes first because the product needs its id as `merchant_id`.
  const shop = await ensureCreatorMerchant(userId);
  return performDeed(mallListing(workId, source, shop.id), details);
}
