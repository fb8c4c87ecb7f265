import { createClient } from "@supabase/supabase-js";
import { deviceStore } from "@/platform/deviceStore";
import type { Database } from "../../../supabase/database.types";
import { settings } from "../settings";

type Tables = Database["public"]["Tables"];

export type TableName = keyof Tables;
export type Row<Table extends TableName> = Tables[Table]["Row"];

export const supabase = createClient<Database>(settings.backendUrl, settings.publicApiKey, {
  auth: {
    storage: { getItem: deviceStore.get, setItem: deviceStore.set, removeItem: deviceStore.remove },
    persistSession: true,
    autoRefreshToken: true,
  },
});
