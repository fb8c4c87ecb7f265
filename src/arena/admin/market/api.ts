import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { supabase } from "@/core/backend/client";
import { changeRows, readAllRows } from "@/core/backend/rows";

export const pendingListingsQuery = consoleQuery("users", ["pending_number_listings"], () =>
  // Whoever has waited longest comes first.
  readAllRows(() =>
    supabase
      .from("number_marketplace")
      .select("id, zumi_number, price, description, created_at")
      .eq("status", "pending")
      .order("created_at")
      .order("id"),
  ),
);

export type Listing = Awaited<ReturnType<NonNullable<typeof pendingListingsQuery.queryFn>>>[number];

export const decideListing = ({ id, status }: { id: string; status: "active" | "rejected" }) =>
  decideOnce(
    { table: "number_marketplace", id, status },
    changeRows(
      supabase.from("number_marketplace").update({ status }).match({ id, status: "pending" }).select("id"),
    ),
  );
