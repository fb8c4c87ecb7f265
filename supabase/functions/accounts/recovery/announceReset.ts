import type { Context } from "../../_shared/serverFunction.ts";
import { hasMailbox } from "../findAccount.ts";

type Owner = {
  email: string | null;
  verified_phone: string | null;
  sign_in_phone: string | null;
  language: string | null;
  until: string;
};

const NOTICE = {
  en: {
    subject: "Your Zumi Chat password was reset",
    text: (until: string, way: string) =>
      "Your Zumi Chat password was just reset with the recovery questions. The account can only be " +
      `read until ${until}. If this was not you, ${way}`,
    byMail: "take the account back with an email reset:",
    byText: "take the account back by signing in with a text message:",
    byHand: "write to us at once:",
  },
  zh: {
    subject: "你的 Zumi Chat 密码已被重置",
    text: (until: string, way: string) =>
      `你的 Zumi Chat 密码刚刚通过答题重置。${until} 之前，账户只能查看，不能进行任何操作。` +
      `如果不是你本人操作，请${way}`,
    byMail: "通过邮箱重置密码取回账户：",
    byText: "通过短信验证码登录取回账户：",
    byHand: "立即联系我们：",
  },
};

/**
 * Tells the owner by every way that reaches them: whoever had their phone for a minute may have verified another number
 * than the one that they sign in with. The budget is not the caller's, who could use it up first.
 */
export async function announceReset(
  { sql, settings, appUrl, platformPort, afterReply }: Context,
  userId: string,
) {
  const [{ email, verified_phone, sign_in_phone, language, until }] = await sql<[Owner]>`
    select login.email, phones.phone as verified_phone, '+' || nullif(login.phone, '') as sign_in_phone,
      language,
      to_char(held_until at time zone 'UTC', 'YYYY-MM-DD HH24:MI "UTC"') as until
    from auth.users login
    join public.user_profiles on user_profiles.user_id = login.id
    left join private.recovery_holds holds on holds.user_id = login.id
    left join private.user_phones phones on phones.user_id = login.id
    where login.id = ${userId}`;
  const notice = NOTICE[language?.startsWith("zh") ? "zh" : "en"];
  const mailbox = email && hasMailbox(settings, email) ? email : null;
  // Nothing takes back the account of a one-tap sign-up that gave only a phone number.
  let [path, way] = ["/home/feedback", notice.byHand];
  if (mailbox) [path, way] = ["/home/me/forgot", notice.byMail];
  else if (sign_in_phone) [path, way] = ["/login", notice.byText];
  const link = appUrl + path;
  const text = notice.text(until, `${way} ${link}`);

  const mail = async (to: string) => platformPort("mail").send({ to, subject: notice.subject, text, link });
  const message = async (to: string) => platformPort("sms").send({ to, text });
  if (mailbox) afterReply(mail(mailbox));
  for (const phone of new Set([verified_phone, sign_in_phone])) if (phone) afterReply(message(phone));
}
