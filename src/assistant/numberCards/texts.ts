/*
 * Keeps the wording of the number cards in English and Chinese, grouped by what the user is doing.
 * Fixed wording is a plain pair; wording with values is a function that returns such a pair, and
 * the cards pass either to `t` to get one language. Values are inserted as they come, so
 * formatting, rounding and translating them is up to the caller. Some entries are fragments meant
 * to be joined to others, and their leading or trailing spaces and separators matter.
 */
import type { Text } from "@/core/language/text";

/**
 * Passed to useText by the cards, so that they share one rule for choosing the language. Changing
 * it here changes it for each of them.
 */
export const textRule = "anyZh";

/**
 * Wording common to several flows. Cards import it as cardTexts, because they give the name
 * `texts` to the group of their own flow.
 */
export const texts = {
  unknownMarketRequest: { en: "Unknown market request", zh: "未识别的市场操作" },
  cancelled: { en: "Cancelled", zh: "已取消" },
  cancel: { en: "Cancel", zh: "取消" },
  cancelMarked: { en: "❌ Cancel", zh: "❌ 取消" },
  close: { en: "Close", zh: "关闭" },
  lookingUp: { en: "Looking the number up…", zh: "查询号码信息…" },
  lookupFailed: { en: "Could not look it up", zh: "查询失败" },
  pricePending: { en: "Price to be set", zh: "价格待定" },
  // HitRow leaves this out for a score that is missing or 0. A score of 87 reads "score 87".
  score: (score: number) => ({ en: `score ${score}`, zh: `评分 ${score}` }),
};

/**
 * Prices here are strings that already carry their currency sign, while fees and discounts are
 * bare percentages that get their "%" from the text.
 */
export const buyingTexts = {
  unbuyable: { en: "This number cannot be bought", zh: "无法购买此号码" },
  // The status is inserted as its raw code in both languages: IN_POOL reads "(status IN_POOL)".
  notNow: (number: string, status: string) => ({
    en: `${number} cannot be bought now (status ${status})`,
    zh: `${number} 当前不可购买（状态 ${status}）`,
  }),
  // Takes no status, unlike notNow, so it also fits where there is no row to read one from.
  notFound: (number: string) => ({
    en: `${number} is not on the resale market`,
    zh: `${number} 在二手市场未找到`,
  }),
  aboutToBuy: { en: "🤖 You are about to buy:", zh: "🤖 即将购买：" },
  price: { en: "Price", zh: "售价" },
  // Expects a percentage and not a fraction: 2.5 reads "Platform fee (2.5%)", but 0.025 would read
  // "0.025%".
  serviceFee: (percent: number | string) => ({
    en: `Platform fee (${percent}%)`,
    zh: `平台服务费 (${percent}%)`,
  }),
  total: { en: "Total", zh: "总额" },
  computingFees: { en: "Computing the fees…", zh: "计算费率中…" },
  // Uses the same unit as serviceFee, so 5 means 5% off.
  quonDiscount: (percent: number | string) => ({
    en: `${percent}% off if you pay in Quon`,
    zh: `Quon 支付额外 ${percent}% 折扣`,
  }),
  // With "$50" this reads "Buy Now $50". A bare 50 would leave the button without a currency.
  buyFor: (price: string) => ({ en: `Buy Now ${price}`, zh: `立即购买 ${price}` }),
  bought: (number: string) => ({ en: `Bought ${number}`, zh: `购买成功 ${number}` }),
};

/**
 * Two currencies meet here. Amounts in Quon are numbers and get their unit from the text; an
 * amount in dollars arrives as a finished string.
 */
export const firstHandTexts = {
  elevenDigits: { en: "A Zumi number has 11 digits", zh: "号码必须 11 位" },
  appraising: { en: "Appraising…", zh: "评估中…" },
  newNumber: { en: "🤖 A new Zumi number:", zh: "🤖 一手生成 Zumi 号：" },
  // The flag only adds the words about the discount and computes nothing, so the amount must
  // already be the reduced one. With "$50" it reads "(10% off, about $50)", or "(about $50)"
  // without the flag.
  about: (usd: string, isReduced: boolean) => ({
    en: `(${isReduced ? "10% off, " : ""}about ${usd})`,
    zh: `（${isReduced ? "10% 折，" : ""}约 ${usd}）`,
  }),
  // The entries `enough` and `notEnough` begin with a separator, so that either can follow
  // directly: "My AI's wallet: 120 Quon · ✅ enough".
  aiWallet: (balance: number) => ({
    en: `My AI's wallet: ${balance} Quon`,
    zh: `My AI 钱包：${balance} Quon`,
  }),
  enough: { en: " · ✅ enough", zh: " · ✅ 够付" },
  notEnough: {
    en: " · ⚠️ not enough, so your main wallet pays",
    zh: " · ⚠️ 不够，需主钱包补付",
  },
  oneForLife: { en: "⚠️ Only one for life", zh: "⚠️ 终身限领 1 个" },
  // The price is printed without grouping or rounding, so 1200 reads "1200 Quon". The same holds
  // for payFromMain.
  letAIPay: (price: number) => ({
    en: `🤖 Let My AI pay ${price} Quon`,
    zh: `🤖 让 My AI 代付 ${price} Quon`,
  }),
  payFromMain: (price: number) => ({
    en: `Pay ${price} Quon myself`,
    zh: `用主钱包付 ${price} Quon`,
  }),
  aiPaymentFailed: { en: "My AI could not pay", zh: "代付失败" },
  paymentFailed: { en: "Payment failed", zh: "支付失败" },
  aiShort: { en: "My AI's wallet has too little.", zh: "AI 钱包余额不足。" },
  aiNotPermitted: {
    en: "This is beyond what you let My AI pay. In its wallet, the authorization must cover “All apps” and this price.",
    zh: "这笔付款超出了 My AI 的授权。请在 My AI 钱包的授权中选择「全部应用」，并确保额度不低于此价格。",
  },
  mainWalletNeeded: { en: "💳 Your main wallet is needed", zh: "💳 需主钱包支付" },
  // The 10% is fixed in the wording and does not follow from the price. A price of 900 with the
  // flag reads "900 Quon (10% off)" after the number.
  priceOf: (number: string, price: number, isReduced: boolean) => ({
    en: `${number} · ${price} Quon${isReduced ? " (10% off)" : ""}`,
    zh: `${number} · 价格 ${price} Quon${isReduced ? "（10% 折）" : ""}`,
  }),
  // Begins with a separator so that it can continue a line such as priceOf. It expects the missing
  // amount as a positive number: 300 reads " · 300 Quon short".
  shortfall: (quon: number) => ({ en: ` · ${quon} Quon short`, zh: ` · 缺 ${quon} Quon` }),
  // Tells the user of a second step as well: getting the number does not yet make them reachable
  // by it. Shortening the text to the good news would lose that.
  obtained: (number: string) => ({
    en: `You got ${number}. Nobody finds you by it yet: for that, set it as your benefit number.`,
    zh: `已成功获得 ${number}。别人暂时还无法通过它找到你，需先将其设为权益号。`,
  }),
};

/**
 * Serves two flows. The first entries are about putting a number up for sale; those from
 * checkingSale on are used by UnlistNumberCard to take one off.
 */
export const sellingTexts = {
  cannotList: { en: "Cannot be put up for sale", zh: "无法挂售" },
  aboutToList: { en: "🤖 You want to sell:", zh: "🤖 我理解您要挂售：" },
  price: { en: "Price (USD)", zh: "售价 (USD)" },
  valuing: { en: "Appraising…", zh: "估值计算中…" },
  // The score is a number, but the price is a string with its currency: 87 and "$50" read "score
  // 87, suggested price $50".
  reference: (score: number, price: string) => ({
    en: `Appraisal: score ${score}, suggested price ${price}`,
    zh: `估值参考：评分 ${score}，建议价 ${price}`,
  }),
  confirmList: { en: "✅ Put up for sale", zh: "✅ 确认挂售" },
  listFailed: { en: "Could not put it up for sale", zh: "挂售失败" },
  listCancelled: { en: "Not put up for sale", zh: "已取消挂售" },
  // Both values are strings, so the compiler would not notice if they were swapped. The number
  // comes first.
  listed: (number: string, price: string) => ({
    en: `${number} is for sale at ${price}`,
    zh: `已挂售 ${number} 售价 ${price}`,
  }),

  checkingSale: { en: "Checking the sale…", zh: "查询挂售状态…" },
  // For a number that has a row but is not on sale. The raw status is shown because it is the
  // reason why there is nothing to do.
  needsNoUnlisting: (number: string, status: string) => ({
    en: `${number} is not for sale (status ${status}).`,
    zh: `${number} 当前状态为 ${status}，无需下架。`,
  }),
  // For a lookup that succeeded without finding a row. A failed lookup shows its error instead, so
  // this text does not stand in for an outage.
  noSale: (number: string) => ({
    en: `${number} was never put up for sale.`,
    zh: `未找到 ${number} 的挂售记录。`,
  }),
  aboutToUnlist: { en: "🤖 You want to take off sale:", zh: "🤖 我理解您要下架：" },
  // Left out by the card when the row has no price, so it needs no wording for that case.
  currentPrice: (price: string) => ({ en: `For sale at ${price}`, zh: `当前售价 ${price}` }),
  confirmUnlist: { en: "✅ Take off sale", zh: "✅ 确认下架" },
  unlistFailed: { en: "Could not take it off sale", zh: "下架失败" },
  // Used twice by UnlistNumberCard: plain in the finished card, and with a check mark put before
  // it in the message to the conversation. A mark added here would appear twice in that message.
  unlisted: (number: string) => ({ en: `${number} is off sale`, zh: `已下架 ${number}` }),
};

/**
 * Wording for an offer to a number's holder. `sent` stays on the finished card, whereas `told` is
 * the fuller account that goes to the conversation.
 */
export const requestTexts = {
  invite: { en: "💌 An offer to the holder of:", zh: "💌 邀请购买：" },
  offer: { en: "Your offer (USD)", zh: "出价 (USD)" },
  offerExample: { en: "such as 500", zh: "例如 500" },
  message: { en: "Message (optional)", zh: "留言（可选）" },
  send: { en: "Send the offer", zh: "发送请求" },
  failed: { en: "Could not send it", zh: "发送失败" },
  sent: { en: "Your offer was sent. It holds for 7 days.", zh: "请求已发送（7 天内有效）" },
  // The two languages place the values differently, English the price first and Chinese the number
  // first, so the whole sentence is built here and not joined from parts. Both arguments are
  // finished strings.
  told: (number: string, price: string) => ({
    en: `💌 Offered ${price} to the holder of ${number}`,
    zh: `💌 已向持有人发送购买请求：${number}（出价 ${price}）`,
  }),
};

/**
 * Covers three requests about a number one holds: naming an heir, borrowing against it and letting
 * someone else use it. Their closing messages already begin with a check mark, unlike those for
 * selling, so a card need not add one. The loan's 12% and 50% are part of the wording in
 * loanExplained and must be edited by hand if the terms change.
 */
export const assetTexts = {
  // A missing handler is not replaced: it reads "Unknown request: undefined".
  unknown: (handler: string | undefined) => ({
    en: `Unknown request: ${handler}`,
    zh: `未识别的资产操作：${handler}`,
  }),
  yourNumber: { en: "Your Zumi number", zh: "您的 Zumi 号" },
  numberExample: { en: "such as 88888", zh: "例如 88888" },
  otherExample: { en: "such as 12345", zh: "例如 12345" },

  heirTitle: { en: "Name an heir for your number", zh: "设置号码继承人" },
  heirExplained: {
    en: "When the condition is met, the number passes to the heir by itself.",
    zh: "在符合触发条件时，号码将自动转给继承人。",
  },
  heirOnlyNoted: {
    en: "⚠️ For now this is only noted: no number passes by itself yet.",
    zh: "⚠️ 目前仅作登记，号码还不会自动转移。",
  },
  heir: { en: "The heir's Zumi number", zh: "继承人 Zumi 号" },
  // The mode appears unchanged in both languages, so it has to be worded for the reader before it
  // is passed in.
  trigger: (mode: string) => ({ en: `Condition: ${mode}`, zh: `触发方式：${mode}` }),
  confirmHeir: { en: "✅ Name the heir", zh: "✅ 确认设置" },
  heirNamed: { en: "Done", zh: "已设置完成" },
  // The number comes first among the arguments although the English sentence starts with the heir.
  // All three are strings, so a mix-up would compile and name the wrong person.
  heirTold: (number: string, heir: string, mode: string) => ({
    en: `✅ ${heir} is now the heir of Zumi number ${number} (condition: ${mode})`,
    zh: `✅ 已为 Zumi 号 ${number} 设置继承人 ${heir}（触发方式：${mode}）`,
  }),
  heirFailed: { en: "Could not name the heir", zh: "设置失败" },
  needsNumber: { en: "Please enter your Zumi number", zh: "请提供您的 Zumi 号" },
  needsHeir: { en: "Please enter the heir's Zumi number", zh: "请提供继承人的 Zumi 号" },

  loanTitle: { en: "Borrow against your number", zh: "号码抵押借款" },
  loanExplained: {
    en: "Your number is the collateral, and the money comes at once. 12% a year, at most 50% of its value.",
    zh: "号码作为抵押品，资金即时到账。年化 12%、最高 50% LTV。",
  },
  staysLocked: {
    en: "⚠️ It cannot be paid back yet, so the number stays locked.",
    zh: "⚠️ 目前还不能还款，号码会一直锁定。",
  },
  collateral: { en: "Zumi number to pledge", zh: "抵押的 Zumi 号" },
  valuation: { en: "Valuation:", zh: "估值：" },
  mostLoan: { en: "At most:", zh: "最高可借：" },
  yearlyRate: { en: "Yearly rate:", zh: "年化利率：" },
  value: { en: "📊 Appraise first", zh: "📊 先估值" },
  loanAmount: { en: "Amount (USD)", zh: "借款金额 (USD)" },
  amountExample: { en: "such as 1000", zh: "例如 1000" },
  confirmLoan: { en: "✅ Borrow", zh: "✅ 确认借款" },
  loanPaid: { en: "The money has arrived", zh: "资金已到账" },
  // Adds the dollar sign itself, so the amount must be a bare number: 1000 reads "$1000", whereas
  // "$1000" from a formatter would double the sign. The rate is a percentage, 12 and not 0.12.
  loanTold: (number: string, amount: number, apr: number) => ({
    en: `✅ Borrowed $${amount} against Zumi number ${number} (${apr}% a year)`,
    zh: `✅ 已用 Zumi 号 ${number} 抵押贷款 $${amount}（年化 ${apr}%）`,
  }),
  loanFailed: { en: "Could not borrow", zh: "申请失败" },
  cannotPledge: { en: "Cannot be pledged", zh: "无法抵押" },
  valuationFailed: { en: "Could not appraise it", zh: "估值失败" },
  needsLoanFields: { en: "Please enter a Zumi number and an amount", zh: "请填写 Zumi 号和借款金额" },

  grantTitle: { en: "Let someone use your number", zh: "授权他人使用号码" },
  grantExplained: {
    en: "The number stays yours. They only use it for a while, for what you permit.",
    zh: "所有权不变，仅授权对方在指定范围内临时使用。",
  },
  grantOnlyNoted: {
    en: "⚠️ For now this is only noted: they cannot use the number yet.",
    zh: "⚠️ 目前仅作登记，对方还不能使用该号码。",
  },
  grantee: { en: "Their Zumi number", zh: "被授权人 Zumi 号" },
  scopes: { en: "What they may do", zh: "授权范围" },
  call: { en: "Calls", zh: "通话" },
  sendMessages: { en: "Messages", zh: "消息" },
  shareQr: { en: "Share the QR code", zh: "二维码分享" },
  days: { en: "Days", zh: "有效天数" },
  confirmGrant: { en: "✅ Allow it", zh: "✅ 确认授权" },
  granted: { en: "Done", zh: "授权已登记" },
  // The scopes arrive as one string, already translated and joined, for instance "Calls,
  // Messages". With 30 days the English text ends "(Calls, Messages, 30 days)".
  grantTold: (number: string, grantee: string, scopes: string, days: number) => ({
    en: `✅ ${grantee} may use Zumi number ${number} (${scopes}, ${days} days)`,
    zh: `✅ 已授权 ${grantee} 使用 Zumi 号 ${number}（${scopes}，${days} 天）`,
  }),
  grantFailed: { en: "Could not allow it", zh: "授权失败" },
  needsGrantee: { en: "Please enter both Zumi numbers", zh: "请填写 Zumi 号和被授权人" },
  needsDays: { en: "Please enter the days", zh: "请填写有效天数" },
  needsScope: { en: "Choose at least one thing that they may do", zh: "至少选择一项授权范围" },
};

/**
 * Besides labels and hints, this group holds sentences that are sent to the assistant as if the
 * user had said them, such as askForNew and requestOffer; rewording those changes what it is
 * asked. `conditions` and the English `firstHandPrice` end in a space because another text is
 * joined directly to them.
 */
export const searchTexts = {
  searching: { en: "Searching…", zh: "搜索中…" },
  conditions: { en: "Looking for: ", zh: "条件：" },
  allNumbers: { en: "all Zumi numbers", zh: "全部 Zumi 号" },
  // Receives the digits as the user gave them, wildcards included, although these are stripped for
  // the search itself. "211" reads "beginning 211".
  prefix: (digits: string) => ({ en: `beginning ${digits}`, zh: `前缀 ${digits}` }),
  suffix: (digits: string) => ({ en: `ending ${digits}`, zh: `尾号 ${digits}` }),
  // Stands for `contains` and `pattern` alike, since both have become one query by the time the
  // summary is made.
  containing: (digits: string) => ({ en: `with ${digits}`, zh: `包含 ${digits}` }),
  // The count leaves out leading zeros, as rankHits does: 00880099001 is found under "9 digits".
  digitCount: (count: number) => ({ en: `${count} digits`, zh: `${count} 位` }),

  notAccepted: { en: "❗ You cannot buy it like this", zh: "❗ 购买请求未受理" },
  notDirectly: {
    en: "This number is not for direct sale now. See below what you can do.",
    zh: "该号当前无法直接成交，请按下方提示操作。",
  },
  pools: {
    en: "Resales, the platform's own numbers, auctions and numbers that others hold, and whether it can be issued new",
    zh: "含二手 / 平台直售 / 拍卖 / 别人持有 共 4 个已发行池 + 一手生成判定",
  },
  // What goes between the quotes is the query or, without one, the whole summary, such as
  // "beginning 211 · ending 88". The pools named here and in `pools` must agree with those that
  // searchPools asks.
  nothing: (what: string) => ({
    en: `Nothing matches “${what}” among resales, the platform's own numbers, auctions and those that others hold.`,
    zh: `已查过 二手 / 平台直售 / 拍卖 / 别人持有 全部 4 个已发行池子，没找到含「${what}」的 Zumi 号。`,
  }),
  browseAll: { en: "Browse all", zh: "浏览全部" },
  seeNew: { en: "✨ See numbers you can get", zh: "✨ 看可一手生成的号" },
  /** What the user then says. */
  askForNew: { en: "Find me a lucky number", zh: "我想看可一手生成的靓号" },
  // Speaks of resales alone, while `nothing`, shown above it, covers the four pools.
  noResale: (digits: string) => ({
    en: `ℹ️ No resale contains “${digits}”.`,
    zh: `ℹ️ 没查到「${digits}」为子串的二手号。`,
  }),
  // Only the ending depends on the flag. With suggestions it points down at them, so they have to
  // be drawn below this text; without them the sentence simply closes.
  howToComplete: (hasSuggestions: boolean) => ({
    en: `A Zumi number has 11 digits. Enter all of them to see whether it can be issued new${hasSuggestions ? ", or try one of these 👇" : "."}`,
    zh: `Zumi 号必须 11 位。输入完整 11 位号可查询是否能一手生成${hasSuggestions ? ",或试试下面的补齐方案 👇" : "。"}`,
  }),
  birthday: {
    en: "🎂 That looks like a birthday (YYYYMMDD). Within the open ranges it could be:",
    zh: "🎂 看起来像生日（YYYYMMDD）。请嵌入已开放号段，例如：",
  },
  completed: { en: "Completed to 11 digits:", zh: "补齐为 11 位查询：" },
  tapToCheck: { en: "Tap one to see whether it can be issued new.", zh: "点击直接查询是否可一手生成。" },

  firstHandPrice: { en: "new ", zh: "一手价 " },
  noValuation: {
    en: "It cannot be appraised right now. Please try again later.",
    zh: "暂时无法计算估值，请稍后重试",
  },
  notIssued: { en: "This number cannot be issued new now", zh: "该号当前不可一手生成" },

  resale: { en: "🔁 Resale", zh: "🔁 二手" },
  platform: { en: "🏛️ From the platform", zh: "🏛️ 平台直售" },
  auction: { en: "🔨 In auction", zh: "🔨 拍卖中" },
  held: { en: "👤 Held by someone", zh: "👤 别人持有" },
  firstHand: { en: "✨ New · can be issued", zh: "✨ 未发行 · 可一手生成" },
  auctionOnly: { en: "🔨 By auction only", zh: "🔨 需走拍卖" },
  notYet: { en: "⚠️ Cannot be issued", zh: "⚠️ 暂不可一手生成" },
  buyNow: { en: "Buy now", zh: "立即购买" },
  bid: { en: "Bid", zh: "出价" },
  buyNew: { en: "Get it new", zh: "一手购买" },
  makeOffer: { en: "Make an offer", zh: "出价求购" },
  seeAuctions: { en: "See auctions", zh: "查看拍卖" },
  seeOthers: { en: "Other numbers", zh: "看看其他号" },

  askHolder: {
    en: "It is not for sale, but you can make its holder an offer.",
    zh: "该号未挂售，但你可以向持有人出价求购。",
  },
  /** What the user then says. */
  requestOffer: (number: string) => ({ en: `Make an offer for ${number}`, zh: `求购 ${number}` }),
  auctionsSoon: {
    en: "It scores too high to be sold directly. Requests for auctions are coming soon.",
    zh: "评分较高，需走拍卖流程。「拍卖申请」即将开放。",
  },
  chooseOpenRange: {
    en: "It cannot be issued new now. Choose one from 21150000000 to 21999999999.",
    zh: "当前不可一手生成。建议改选 21150000000 - 21999999999 的号。",
  },
};

/** Why a number is not issued, by the backend's code. */
export const refusedRanges = (number: string, tier: number | string): Partial<Record<string, Text>> => ({
  phase_not_opened: {
    en: `${number} lies in a range that is not open yet. Choose one from 21150000000 to 21999999999.`,
    zh: `${number} 所在号段尚未开放（当前 Phase 1 开放 21150000000 - 21999999999 的号）。建议改选该范围内的号。`,
  },
  legacy_211_reserved: {
    en: `${number} is reserved for earlier accounts (21100000000–21149999999). Choose one from 21150000000 on, such as 21150088000.`,
    zh: `${number} 在老账号迁移保留区（21100000000-21149999999）。建议改选 ≥21150000000 的号，例如 21150088000、21188888000。`,
  },
  in_reserved_pool: {
    en: `${number} is kept by the platform for an auction.`,
    zh: `${number} 在平台保留池中，将走拍卖流程。`,
  },
  in_auction: {
    en: `${number} is up for auction: find it among the live or the upcoming ones.`,
    zh: `${number} 已进入拍卖，请在进行中或即将开始的拍卖中查看。`,
  },
  already_owned: {
    en: `Someone already holds ${number}.`,
    zh: `${number} 已被持有，无法一手生成。`,
  },
  tier_requires_auction: {
    en: `${number} scores too high (L${tier}) to be sold directly. Requests for auctions are coming soon.`,
    zh: `${number} 评分较高（L${tier}），需走拍卖流程。「拍卖申请」即将开放。`,
  },
});
