import type { Context } from "../../_shared/serverFunction.ts";
import { hasMailbox } from "../findAccount.ts";

type Owner = {
  email: string | null;
  verified_phone: string | null;
  sign_in_phone: string | null;
  /** It was opened by text, and a text also takes it back. */
  is_of_phone: boolean;
  language: string | null;
  until: string;
};

const NOTICE = {
  en: {
    subject: "Your Zumi Chat password was reset",
    text: (until: string, way: string) =>
      "Your Zumi Chat password was just reset with the recovery questions. The account can only be " +
      `read until ${until}. If this was not you, take the account back ${way}`,
    byMail: "with an email reset:",
    byText: "by signing in with a text message:",
  },
  zh: {
    subject: "你的 Zumi Chat 密码已被重置",
    text: (until: string, way: string) =>
      `你的 Zumi Chat 密码刚刚通过答题重置。${until} 之前，账户只能查看，不能进行任何操作。` +
      `如果不是你本人操作，请通过${way}`,
    byMail: "邮箱重置密码取回账户：",
    byText: "短信验证码登录取回账户：",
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
  const [{ email, verified_phone, sign_in_phone, is_of_phone, language, until }] = await sql<[Owner]>`
    select login.email, phones.phone as verified_phone, '+' || nullif(login.phone, '') as sign_in_phone,
      coalesce(login.email, '') = '' as is_of_phone, language,
      to_char(held_until at time zone 'UTC', 'YYYY-MM-DD HH24:MI "UTC"') as until
    from auth.users login
    join public.user_profiles on user_profiles.user_id = login.id
    left join private.recovery_holds holds on holds.user_id = login.id
    left join private.user_phones phones on phones.user_id = login.id
    where login.id = ${userId}`;
  const notice = NOTICE[language?.startsWith("zh") ? "zh" : "en"];
  const link = `${appUrl}${is_of_phone ? "/login" : "/home/me/forgot"}`;
  const text = notice.text(until, `${is_of_phone ? notice.byText : notice.byMail} ${link}`);

  const mail = async (to: string) => platformPort("mail").send({ to, subject: notice.subject, text, link });
  const message = async (to: string) => platformPort("sms").send({ to, text });
  if (email && hasMailbox(settings, email)) afterReply(mail(email));
  for (const phone of new Set([verified_phone, sign_in_phone])) if (phone) afterReply(message(phone));
}
