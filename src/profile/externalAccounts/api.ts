import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export type Platform = "telegram" | "discord" | "messenger" | "line" | "gmail" | "whatsapp";

async function readBoundAccounts() {
  return unwrap(
    supabase.from("user_external_accounts").select("platform, external_username").eq("verified", true),
  );
}

export const boundAccountsQuery = (userId: string | null) =>
  queryOptions({ queryKey: ["bound-accounts", userId], queryFn: () => (userId ? readBoundAccounts() : []) });

const TOKEN_INSTRUCTIONS = {
  line: "在 LINE 加好友「Zumi Chat」（扫 Bot QR 或搜 Channel ID），然后发送：",
  messenger: "在 Facebook 搜索「Zumi Chat」公共主页，点击发消息，发送下面这个 6 位绑定码：",
};

const TOKEN_FUNCTIONS = {
  line: "line-issue-binding-token",
  messenger: "messenger-issue-binding-token",
} as const;

type NextStep = { already_bound: true } | { token: string; instruction: string } | { url: string };

/** What the user does next: send a code, give consent at an address, or nothing. */
export async function startBinding(platform: Platform, whatsappNumber?: string): Promise<NextStep> {
  if (platform === "gmail") {
    return unwrap(callApi("gmail-oauth-start", {}));
  }
  if (platform === "line" || platform === "messenger") {
    const { token } = await unwrap(callApi(TOKEN_FUNCTIONS[platform], {}));
    return { token, instruction: TOKEN_INSTRUCTIONS[platform] + token };
  }
  return unwrap(callApi("bind-external-account", { platform, whatsapp_number: whatsappNumber }));
}
