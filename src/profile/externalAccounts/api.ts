/*
 * Reads, starts and removes the links between a user and outside accounts. Starting one calls a
 * backend function chosen by platform and brings the different answers into a single type, from
 * which the caller learns what the user has to do next.
 */
import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { deleteRow } from "@/core/editing/deleteRow";
import type { Text } from "@/core/language/text";
import { TOKEN_INSTRUCTIONS } from "./texts";

export type Platform = "telegram" | "discord" | "messenger" | "line" | "gmail" | "whatsapp";

async function readBoundAccounts() {
  return unwrap(
    supabase.from("user_external_accounts").select("id, platform, external_username").eq("verified", true),
  );
}

/**
 * The account id is part of the key, so accounts do not share a cached list. Without one the list
 * is empty and no request is made.
 */
export const boundAccountsQuery = (userId: string | null) =>
  queryOptions({ queryKey: ["bound-accounts", userId], queryFn: () => (userId ? readBoundAccounts() : []) });

export const unlinkAccount = (id: string) => unwrap(deleteRow("user_external_accounts", { id }));

const TOKEN_FUNCTIONS = {
  line: "line-issue-binding-token",
  messenger: "messenger-issue-binding-token",
} as const;

/**
 * Exactly one of these shapes comes back, and callers tell them apart by testing for url or token.
 */
type NextStep = { already_bound: true } | { token: string; instruction: Text } | { url: string };

/** What the user does next: send a code, give consent at an address, or nothing. */
export async function startBinding(platform: Platform, whatsappNumber?: string): Promise<NextStep> {
  if (platform === "gmail") {
    return unwrap(callApi("gmail-oauth-start", {}));
  }
  if (platform === "line" || platform === "messenger") {
    const { token } = await unwrap(callApi(TOKEN_FUNCTIONS[platform], {}));
    const { en, zh } = TOKEN_INSTRUCTIONS[platform];
    // These two platforms return a bare token, so the instruction is put together here: the text
    // ends in "send: " or the like, and the token follows directly.
    return { token, instruction: { en: en + token, zh: zh + token } };
  }
  const step = await unwrap(callApi("bind-external-account", { platform, whatsapp_number: whatsappNumber }));
  // Tested first, because an account that is already bound needs no code.
  if (step.already_bound) return { already_bound: true };
  return { token: step.token, instruction: { en: step.instruction_en, zh: step.instruction } };
}
