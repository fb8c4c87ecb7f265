import type { ISql } from "postgres";
import { digest } from "../../_shared/digest.ts";
import type { MessengerPlatform, MessengerText } from "../../_shared/ports/messenger.ts";
import { DIGITS, randomCode } from "../../_shared/randomCode.ts";

/** Without the signs that are mistaken for each other. */
const LEGIBLE = "23456789ABCDEFGHJKMNPQRSTUVWXYZ";

/** Whoever was talked into sending another's code, or has lost that Zumi account, gets out again by this text. */
const UNLINK = /^(unlink|解绑)$/i;
const HINT = "发送“解绑”可解除 · Send “unlink” to end that.";

const ANSWERS = {
  bound: `✅ 绑定成功 · Your account is now linked to Zumi Chat. ${HINT}`,
  taken: `此账号已绑定其他 Zumi 用户 · This account is linked to another Zumi user. ${HINT}`,
  unlinked: "已解除绑定 · This account is no longer linked to Zumi Chat.",
  wrong: "绑定码无效或已过期 · This code is wrong or has expired.",
  ignored: null,
};

/** A code that binds the account it is sent from. With a `sender`, it counts from that account alone. */
export async function issueBindingCode(
  { sql, port }: { sql: ISql; port(name: "messenger"): unknown },
  userId: string,
  platform: MessengerPlatform,
  sender: string | null = null,
): Promise<string> {
  // Refuses where no messenger is connected: nobody would take the code.
  port("messenger");
  const code = platform === "messenger" ? randomCode(DIGITS, 6) : randomCode(LEGIBLE, 8);
  const [{ issued }] = await sql<[{ issued: boolean }]>`
    select private.issue_binding_code(${userId}, ${platform}, ${await digest(code)}, ${sender}) as issued`;
  return issued ? code : issueBindingCode({ sql, port }, userId, platform, sender);
}

/** Takes a text to the app's own account as a code, and gives the answer to its sender, if they get one. */
export async function redeemBindingCode(sql: ISql, { platform, contact, text }: MessengerText) {
  const sender = platform === "whatsapp" ? contact.replace(/^\+/, "") : contact;
  if (UNLINK.test(text.trim())) {
    const freed = await sql`
      delete from user_external_accounts where platform = ${platform} and external_id = ${sender} returning id`;
    return freed.length > 0 ? ANSWERS.unlinked : null;
  }
  const codeDigest = await digest(text.trim().toUpperCase());
  const [{ outcome }] = await sql<[{ outcome: keyof typeof ANSWERS }]>`
    select private.redeem_binding_code(${platform}, ${sender}, ${codeDigest}) as outcome`;
  return ANSWERS[outcome];
}
