import type { ISql } from "postgres";
import { z } from "zod";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { issueBindingCode } from "../messaging/outside/bindingCodes.ts";

const rateLimit = { calls: 20, seconds: 600 };

const tokenFunction = <Name extends string>(name: Name, platform: "line" | "messenger") =>
  userFunction({
    name,
    input: z.object({}),
    rateLimit,
    refusalForm: okFalse,
    handle: async ({ user, ...context }) => ({ token: await issueBindingCode(context, user.id, platform) }),
  });

export const issueLineToken = tokenFunction("line-issue-binding-token", "line");
export const issueMessengerToken = tokenFunction("messenger-issue-binding-token", "messenger");

const INSTRUCTIONS = {
  telegram: {
    en: "Find the bot “Zumi Chat” on Telegram, and send it this within 10 minutes: ",
    zh: "在 Telegram 搜索「Zumi Chat」机器人，10 分钟内向它发送：",
  },
  discord: {
    en: "Write to the bot “Zumi Chat” on Discord, and send it this within 10 minutes: ",
    zh: "在 Discord 私信「Zumi Chat」机器人，10 分钟内向它发送：",
  },
  whatsapp: {
    en: "From the number that you entered, send this to “Zumi Chat” on WhatsApp within 10 minutes: ",
    zh: "用你填写的号码，10 分钟内在 WhatsApp 向「Zumi Chat」发送：",
  },
};

async function readStanding(sql: ISql, userId: string, platform: string) {
  const [standing] = await sql<{ verified: boolean; bound: boolean }[]>`
    select kyc_status = 'verified' as verified, exists (
      select from user_external_accounts where user_id = ${userId} and platform = ${platform} and verified
    ) as bound
    from users where user_id = ${userId}`;
  return standing;
}

export const bindExternalAccount = userFunction({
  name: "bind-external-account",
  input: z.object({
    platform: z.enum(["telegram", "discord", "whatsapp"]),
    whatsapp_number: z.string().max(32).optional(),
  }),
  rateLimit,
  refusalForm: okFalse,
  async handle({ input: { platform, whatsapp_number }, user, ...context }) {
    const standing = await readStanding(context.sql, user.id, platform);
    if (!standing?.verified) throw new Refusal("kyc_required");
    if (standing.bound) return { already_bound: true as const };

    const sender = platform === "whatsapp" ? whatsapp_number?.match(/^\+?([1-9]\d{7,14})$/)?.[1] : null;
    if (sender === undefined) throw new Refusal("invalid_number");
    const token = await issueBindingCode(context, user.id, platform, sender);
    const { en, zh } = INSTRUCTIONS[platform];
    return { token, instruction: zh + token, instruction_en: en + token };
  },
});
