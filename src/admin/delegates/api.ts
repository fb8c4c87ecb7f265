import * as z from "zod/mini";
import { consoleQuery } from "@/core/admin/consoleQuery";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const text = z.nullish(z.string());
const grantSchema = z.object({
  id: z.string(),
  user_id: z.string(),
  scope_module: text,
  notes: text,
  granted_at: z.string(),
  display_name: text,
  email: text,
  zumi_number: text,
});

export type Grant = z.infer<typeof grantSchema>;

async function readGrants(): Promise<Grant[]> {
  const { data } = await callApi(
    "admin-list-delegates",
    {},
    { schema: z.object({ rows: z.array(grantSchema) }) },
  );
  // Without the server function, the row rules still give the operator's own grants.
  return (
    data?.rows ?? unwrap(supabase.from("admin_roles").select().eq("tier", "platform").is("revoked_at", null))
  );
}

/** Read without the server function, which knows the holders. */
export const isUnnamed = ({ email }: Grant) => email === undefined;

export const delegatesQuery = consoleQuery("*", ["delegates"], readGrants);
