/*
 * Reads, creates, saves and deletes the ai_vendors rows behind the vendors panel. The list is read
 * in full and ordered by vendor_key, so a card can change its place after its key has been edited.
 */
import { consoleQuery } from "@/core/admin/consoleQuery";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { deleteRecord } from "../panelKit/data/deleteRecord";

export type Vendor = Row<"ai_vendors">;

const vendors = () => supabase.from("ai_vendors");

export const vendorsQuery = consoleQuery("*", ["vendors"], () =>
  readAllRows(() => vendors().select().order("vendor_key")),
);

/**
 * The deed hands in the id of the row, and act returns it so that the panel can find the new card.
 */
export const newVendor = defineDeed("ai-vendor", () => ({
  async act(vendor_name: string, id) {
    // A starting key to be edited in the card. It takes the last five digits of the millisecond
    // clock, so 1700000012345 gives new_vendor_12345, and the digits run round every 100 seconds.
    const vendor_key = `new_vendor_${String(Date.now()).slice(-5)}`;
    await unwrap(vendors().insert({ id, vendor_key, vendor_name }));
    return { id };
  },
}));

export const saveVendor = (id: string, edits: Edits<Vendor>) => saveEdits("ai_vendors", { id }, edits);

export const deleteVendor = (id: string) => deleteRecord("ai_vendors", { id });
