import { consoleQuery } from "@/core/admin/consoleQuery";
import { decideOnce } from "@/core/admin/decideOnce";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";

export const pendingListingsQuery = consoleQuery("users", ["pending_number_listings"], () =>
  unwrap(
    supabase
      .from("number_marketplace")
      .select("id, zumi_number, price, description, created_at")
      .eq("status", "pending")
      .order("created_at", { ascending: false, nullsFirst: false }),
  ),
);

export const decideListing = ({ id, status }: { id: string; status: "active" | "rejected" }) =>
  decideOnce(
    { table: "number_marketplace", id, status },
    changeRows(
      supabase.from("number_marketplace").update({ status }).match({ id, status: "pending" }).select("id"),
    ),
  );
