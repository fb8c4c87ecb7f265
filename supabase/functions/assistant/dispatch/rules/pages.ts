import { jump } from "../intents.ts";
import { OPEN, rule } from "../rule.ts";

type Page = [route: string, en: string, zh: string, otherWords?: string];

/** The first Chinese word names the page on its card. */
const PAGES: Page[] = [
  ["/home/wallet", "wallet", "钱包", "(my )?wallet|(查看|看看?)?(我的)?钱包"],
  ["/home/wallet/myai", "ai wallet", "AI钱包|AI执行钱包"],
  [
    "/home/wallet/transfer",
    "transfers?",
    "转账",
    "(send|transfer) (money|(\\d+ )?quon)( to \\w+)?|转账(给[^,]{1,6})?",
  ],
  [
    "/home/wallet/quon-recharge",
    "recharge|top[- ]up",
    "充值",
    "buy quon|top up my wallet|充值(quon)?|购?买quon",
  ],
  ["/home/wallet/main/history", "(wallet|transaction) history", "交易记录|钱包明细|账单"],
  ["/home/messages", "messages|chats", "消息|聊天列表"],
  ["/home/dial", "dial ?pad|dialer", "拨号盘|拨号"],
  ["/home/apps", "apps( hub)?", "应用中心"],
  ["/home/mall", "mall", "商城"],
  ["/home/mall/orders", "orders", "订单"],
  ["/home/apps/marketplace", "(number )?market(place)?", "号码市场|号码商城"],
  ["/home/me/numbers", "numbers", "号码"],
  ["/home/create", "create page|feeds?", "创作中心|创作"],
  ["/home/arena", "arena", "竞技场|擂台"],
  ["/home/profile", "profile", "个人主页|个人中心|个人资料"],
  ["/home/profile/points", "points", "积分"],
  ["/home/vip", "vip", "VIP|会员中心"],
  ["/home/invite", "invite|invitations?", "邀请", "invite (a friend|friends)|邀请(好友|朋友)"],
  ["/home/notifications", "notifications", "通知"],
  ["/home/settings", "settings", "设置"],
  ["/home/feedback", "feedback", "意见反馈|反馈"],
];

function pageRule([route, en, zh, otherWords]: Page) {
  const phrasings = [`${OPEN.en}(${en})( page)?`, `${OPEN.zh}(${zh})(页面?)?`];
  return rule(otherWords ? [...phrasings, otherWords] : phrasings, () =>
    jump("page.open", `打开${zh.split("|")[0]}`, route),
  );
}

export const pageRules = PAGES.map(pageRule);
