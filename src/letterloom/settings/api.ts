import { queryOptions } from "@tanstack/react-query";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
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

// A user's row begins with the first save, and with the defaults that the form showed.

export async function savePreferences(user_id: string, edits: Edits<EmailPreferences>) {
  await unwrap(supabase.from("user_email_preferences").upsert({ user_id }, { ignoreDuplicates: true }));
  await saveEdits("user_email_preferences", { user_id }, edits);
}

export async function saveDelegateRules(user_id: string, edits: Edits<DelegateRules>) {
  await unwrap(supabase.from("user_email_delegate_rules").upsert({ user_id }, { ignoreDuplicates: true }));
  await saveEdits("user_email_delegate_rules", { user_id }, edits);
}

/** For a screen that does not show the lists. A muted sender would get no card, though a VIP, so one list gives way. */
export async function listContact(
  userId: string,
  list: "whitelist_contacts" | "blacklist_contacts",
  address: string,
) {
  const read = await queryClient.fetchQuery({ ...delegateRulesQuery(userId), staleTime: 0 });
  const without = (contacts: string[]) => contacts.filter((contact) => contact !== address);
  const lists = {
    whitelist_contacts: without(read.whitelist_contacts),
    blacklist_contacts: without(read.blacklist_contacts),
  };
  await saveDelegateRules(userId, { edited: { ...lists, [list]: [...lists[list], address] }, read });
}
