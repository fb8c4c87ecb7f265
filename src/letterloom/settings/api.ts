import { queryOptions } from "@tanstack/react-query";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { DEFAULT_PUSH_RULES } from "../../../supabase/functions/_shared/catalogues/mailPushRules";

export type EmailPreferences = Omit<Row<"user_email_preferences">, "user_id">;
export type DelegateRules = Omit<Row<"user_email_delegate_rules">, "user_id" | "enabled_at">;

const DEFAULT_EMAIL_PREFERENCES: EmailPreferences = DEFAULT_PUSH_RULES;

const DEFAULT_FORBIDDEN_KEYWORDS = ["合同", "法律", "医疗", "健康", "contract", "legal", "medical", "health"];

const DEFAULT_DELEGATE_RULES: DelegateRules = {
  enabled: false,
  wallet_threshold_pct: 50,
  forbidden_keywords: DEFAULT_FORBIDDEN_KEYWORDS,
  whitelist_contacts: [],
  blacklist_contacts: [],
};

/** A form starts from what is stored now, so nothing of these reads outlives its tab. */
function ownRowQuery<Value>(
  name: string,
  userId: string | null,
  defaults: Value,
  read: (userId: string) => Promise<Value | null>,
) {
  return queryOptions({
    queryKey: ["letterloom", name, userId],
    queryFn: async () => (userId ? await read(userId) : null) ?? defaults,
    gcTime: 0,
  });
}

export const preferencesQuery = (userId: string | null) =>
  ownRowQuery("preferences", userId, DEFAULT_EMAIL_PREFERENCES, (id) =>
    unwrap(supabase.from("user_email_preferences").select().eq("user_id", id).maybeSingle()),
  );

export const delegateRulesQuery = (userId: string | null) =>
  ownRowQuery("delegateRules", userId, DEFAULT_DELEGATE_RULES, (id) =>
    unwrap(supabase.from("user_email_delegate_rules").select().eq("user_id", id).maybeSingle()),
  );

export const savePreferences = (user_id: string, preferences: EmailPreferences) =>
  unwrap(
    supabase.from("user_email_preferences").upsert({ ...preferences, user_id }, { onConflict: "user_id" }),
  );

/** Two tabs share the row, and each writes only its own fields. */
export const saveDelegateRules = (user_id: string, change: Partial<DelegateRules>) =>
  unwrap(
    supabase.from("user_email_delegate_rules").upsert({ ...change, user_id }, { onConflict: "user_id" }),
  );
