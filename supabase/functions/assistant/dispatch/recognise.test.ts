/*
 * Checks how a typed text becomes a request or nothing: readUtterance takes the text together with
 * what is known of its speaker, and recognise turns the outcome into an intent or null. Neither a
 * database connection nor a language model is handed over, so an answer rests on the text and one
 * fixed speaker. Tables of cases feed the tests, most of them pairing an English and a Chinese
 * text that must lead to the same result. Clear requests are matched in part, ordinary talk must
 * give null, and texts with several wishes must also quote what was dropped. Finally the examples
 * in DESCRIPTIONS are held against the same recognition.
 */
import { expect, test } from "vitest";
import { DESCRIPTIONS } from "./descriptions.ts";
import { recognise } from "./recognise.ts";
import { readUtterance } from "./utterance.ts";

/**
 * The number that the speaker owns. Many rows say only "my number" and still expect this value as
 * zumi_number, so it must stay the same as the one in SPEAKER. The digit after "21" is a 1, which
 * numberWith in proposeNumber.ts cannot draw, as it picks from 2 to 9 there.
 */
const N = "21150001234";
const OTHER = "21150005678";

/**
 * Amounts in Quon are expected in dollars at this rate: 144 Quon give 144 / 1.44 = 100, and 300
 * Quon give 208.33, rounded to cents. Another rate would break the prices, loans and search limits
 * in the table. With a single owned number "my number" has one meaning, while "sell the other one"
 * has none and is expected to be refused. Nothing is listed, and "Unlist my number" is expected to
 * be refused as well, though "Take … off sale" with the number spelled out passes.
 */
const SPEAKER = { owned: [N], spare: [N], listed: [], quonPerUsd: 1.44 };
/**
 * Unlike the asynchronous function of the same name in understand.ts, which needs a user and a
 * database, this one answers at once. Each call reads its text afresh for the same speaker, so no
 * case can lean on an earlier one and "it" can only mean something within the text itself. The
 * result is null where no request is found.
 */
const understand = (text: string) => recognise(readUtterance(text, SPEAKER));
/**
 * Builds the part of an intent that holds its parameters, for a comparison in which keys that are
 * not named here go unchecked. A key given as undefined does demand something, namely that no
 * value was found. So a loan of the number "for a week" expects scopes to be undefined, while "for
 * a week, no calls" expects an empty list: no limit was named in the one, and nothing was granted
 * in the other.
 */
const params = (values: object) => ({ result: { params: values } });
const spec = (doc_type: string, format: string) => ({ result: { spec: { doc_type, format } } });
/**
 * The value is compared as a number and not as text, so "1,500" has to arrive as 1500. A text may
 * hold two figures with different roles: in "Set the 600-day multiplier to 2.5" the 600 selects
 * the key ads.multiplier.day600, and just the 2.5 becomes the new value.
 */
const setting = (param_key: string, new_value: number) => params({ param_key, new_value });
/**
 * The route is compared as a whole string, its query included, so a row also proves what was not
 * filled in. "Send 5 Quon, no, 8 Quon" expects the payee without any amount, and so does "$5",
 * whereas "12,5 Quon" must arrive as amount=12.5. Loosening this to a match on the path would lose
 * those checks.
 */
const page = (target_route: string) => ({ result: { target_route } });
const refused = { result_type: "inline_error" };

// biome-ignore format: one case to a line
const REQUESTS: [en: string, zh: string, intent: string, more?: object][] = [
  ["What’s my balance?", "请帮我查一下余额", "wallet.balance.query", { result_type: "inline_complete" }],
  ["How much Quon do I have?", "我的钱包里还有多少钱？", "wallet.balance.query"],
  ["Switch to the light theme, please", "切换到浅色模式", "settings.theme.set", params({ mode: "light" })],
  ["dark mode", "把主题改成深色", "settings.theme.set", params({ mode: "dark" })],
  ["The screen is too bright", "调暗一点", "settings.theme.set", params({ mode: "dark" })],
  ["The screen is too dark", "屏幕太暗了", "settings.theme.set", params({ mode: "light" })],
  ["Make it less bright", "屏幕太亮了", "settings.theme.set", params({ mode: "dark" })],
  ["The light mode is too bright", "浅色模式太亮了", "settings.theme.set", params({ mode: "dark" })],
  ["It's too bright, go dark", "请把深色模式打开好吗", "settings.theme.set", params({ mode: "dark" })],
  ["Turn off dark mode", "关闭深色模式", "settings.theme.set", params({ mode: "light" })],
  ["Change the language to Chinese", "切换成中文", "settings.language.set", params({ lang: "zh" })],
  ["switch to 日本語", "把语言设置为日语", "settings.language.set", params({ lang: "ja" })],
  ["I want the app in English", "换成英语", "settings.language.set", params({ lang: "en" })],
  ["Change the language to Greek", "請把語言改成希臘文", "settings.language.set", params({ lang: "el" })],
  ["Turn off dark mode", "關閉深色模式", "settings.theme.set", params({ mode: "light" })],
  ["How do I change the language?", "切换语言", "settings.language.set", refused],
  ["Everything turned into Chinese, help!", "界面突然变成英文了，怎么办", "settings.language.set", refused],
  ["Make sure the menus are in Japanese", "我想要界面全是日语的", "settings.language.set", params({ lang: "ja" })],
  ["My screen went white", "屏幕怎么变黑了", "settings.theme.set", refused],
  ["What is my VIP level?", "我的 ＶＩＰ 等级是什么", "vip.status.query"],
  ["Show my team", "我的团队有多少人", "vip.team.query"],
  ["How do I reach the next level?", "怎么升级到 V1", "vip.advice.query"],
  ["Who nominated me?", "谁推荐了我", "vip.nominations.query", params({ role: "as_nominee" })],
  ["Who did I nominate?", "我推荐了谁", "vip.nominations.query", params({ role: "as_nominator" })],
  ["What is Zumi?", "介绍一下 Zumi", "platform.introduction"],
  ["Could you open my wallet?", "打开钱包", "page.open", page("/home/wallet")],
  ["I want to buy Quon", "我要充值", "page.open", page("/home/wallet/quon-recharge")],
  ["Where is my wallet?", "钱包在哪里", "page.open", page("/home/wallet")],
  ["Top up my AI wallet", "给 AI 钱包充值", "page.open", page("/home/wallet/myai")],
  ["Send 10 Quon to Bob", "转 10 Quon 给小明", "page.open", page("/home/wallet/transfer?amount=10")],
  ["Pay 21150009999", "付款给21150009999", "page.open", page("/home/wallet/transfer?to=21150009999")],
  [`Transfer $5 to ${OTHER}`, `转5美元给${OTHER}`, "page.open", page(`/home/wallet/transfer?to=${OTHER}`)],
  [`Send 5 Quon, no, 8 Quon to ${OTHER}`, `给${OTHER}转5 Quon，不，8 Quon`, "page.open", page(`/home/wallet/transfer?to=${OTHER}`)],
  [`Pay ${OTHER} 12,5 Quon`, `给${OTHER}转12,5 Quon`, "page.open", page(`/home/wallet/transfer?to=${OTHER}&amount=12.5`)],
  [`I paid ${OTHER} 5 Quon`, `${OTHER}转给我5 Quon了吗`, "page.open", page("/home/wallet/transfer")],
  ["Show my transactions", "查一下交易记录", "page.open", page("/home/wallet/main/history")],
  ["Start a video meeting with Bo", "发起视频会议", "page.open", page("/home/meeting")],
  ["How do I verify my identity?", "我想做实名认证", "page.open", page("/home/me/kyc")],
  ["Can I make a phone call?", "给妈妈打个电话", "page.open", page("/home/dial")],
  [`Call Zumi:${N}`, `打给 ${N}`, "page.open", page(`/home/dial?to=${N}`)],
  [`Video call ${N}`, `给${N}打视频`, "page.open", page(`/home/dial?to=${N}`)],
  [`Call ${N} in French`, `用法语打给 ${N}`, "page.open", page(`/home/dial?to=${N}`)],
  ["Stop My AI", "停用My AI", "page.open", page("/home/profile")],
  [`Add ${N} as a friend`, `加${N}为好友`, "page.open", page(`/home/add-friend?u=${N}`)],
  ["How do I contact customer support?", "转人工客服", "page.open", page("/home/feedback")],
  ["Change my profile picture", "我想换个头像", "page.open", page("/home/avatar-editor")],
  ["Change my avatar to a fox", "頭像怎麼換", "page.open", page("/home/avatar-editor")],
  ["Change my AI avatar", "给 AI 换个形象", "page.open", page("/home/profile/avatar")],
  ["Stop answering my mails", "不准再回我的邮件", "page.open", page("/home/apps/letterloom")],
  ["Clone my voice", "怎么克隆声音", "page.open", page("/voice-clone-record")],
  ["Manage our contests", "进入赛事管理", "enterprise.arena.admin.request", { result: { target_route: "/home/admin/org/arena" } }],
  ["Open the platform console", "进入平台管理后台", "admin.platform.request", { result_type: "system_modal" }],
  ["Enter admin mode", "进入 Admin 模式", "admin.session.request", { result_type: "system_modal", result: { target_route: undefined } }],
  ["Set the ad click points to 3", "把广告点击积分改成 3 分", "admin.ads.updateConfig", setting("ads.click.base_points", 3)],
  ["Set the 600-day multiplier to 2.5", "将 600 天倍率调整为 2.5 倍", "admin.ads.updateConfig", setting("ads.multiplier.day600", 2.5)],
  ["set points.min_redemption to 1,500", "修改 points.min_redemption 为 1500", "admin.ads.updateConfig", setting("points.min_redemption", 1500)],
  ["Set the dwell time to forever", "把广告停留时长改成很久", "admin.ads.updateConfig", refused],
  ["Export my wallet statement as Excel", "导出我的钱包账单 Excel", "document.generate", spec("wallet_ledger", "xlsx")],
  ["I need my wallet statement", "生成钱包账单", "document.generate", spec("wallet_ledger", "pdf")],
  ["Export my product sales as Excel", "把直播收入导出成 Excel", "document.generate", spec("wallet_ledger", "xlsx")],
  ["VIP rules as a Word document", "把 VIP 规则整理成 Word 文档", "document.generate", spec("vip_rules", "docx")],
  ["Generate the meeting notes", "生成一份会议纪要", "document.generate", spec("meeting_notes", "pdf")],
  ["Make a PDF of the circle rules", "商圈规则 PDF", "document.generate", spec("business_district_rules", "pdf")],
  ["Create a Zumi introduction in Word", "生成 Word 版的平台介绍", "document.generate", spec("ecosystem_intro", "docx")],
  [`Make ${OTHER} the heir of ${N}`, `把 ${N} 的继承人设为 ${OTHER}`, "assets.inheritance.setup", params({ zumi_number: N, heir_zumi_number: OTHER })],
  [`Borrow $1,000 against ${N}`, `用 ${N} 抵押贷款 1000 美元`, "assets.loan.apply", params({ zumi_number: N, loan_amount_usd: 1000 })],
  [`Lend my number to ${OTHER} for 7 days for messages`, `把我的号码授权给 ${OTHER} 使用 7 天，仅限消息`, "assets.subgrant.create", params({ grantee_zumi_number: OTHER, duration_days: 7, scopes: ["message"] })],
  [`Sell ${N} for $99.5`, `把 ${N} 挂牌出售，价格 99.5 美元`, "assets.number.list_for_sale", params({ zumi_number: N, price_usd: 99.5 })],
  [`Take ${N} off sale`, `下架 ${N}`, "assets.number.unlist", params({ zumi_number: N })],
  ["Unlist my number", "把我的号码下架", "assets.number.unlist", refused],
  [`Buy Zumi:${N}`, `帮我买 ${N}`, "assets.number.buy", params({ zumi_number: N })],
  ["I want to buy a number", "帮我买个号码", "assets.number.buy", refused],
  ["Buy a number", "買個號碼", "assets.number.buy", refused],
  [`Get me a new number ${N}`, `申请新号码 ${N}`, "assets.number.first_hand_generate", params({ zumi_number: N })],
  [`Offer $500 for ${N}`, `求购 ${N}，出价 500 美元`, "assets.number.purchase_request", params({ zumi_number: N, proposed_price_usd: 500 })],
  ["Find numbers ending in 088 under $2,000", "找尾号 088、2000 美元以下的号码", "assets.number.search_market", params({ suffix: "088", price_max: 2000 })],
  [`Is ${N} available?`, `查 Zumi:${N}`, "assets.number.search_market", params({ contains: N })],
  [`How much is ${N}?`, `${N}多少钱`, "assets.number.search_market", params({ contains: N })],
  ["Find me a lucky number", "我想看可一手生成的靓号", "assets.number.search_market", params({})],
  ["I want to express my feelings", "我想对妈妈表达心意", "express.feeling.request", { result_type: "intent_options" }],
  ["Record a video", "制作一个视频", "task.video.start", { result_type: "task_action" }],
  ["Make a video, use my own voice", "做个猫咪视频，用我的声音配音", "task.video.start"],
  ["Make a video for our café, in my voice", "给早餐店做个视频，用我的声音介绍豆浆", "task.video.start"],
  ["Make slides on solar power, dark style", "做一个介绍太阳能的PPT，10页，深色风格", "task.ppt.start"],
  ["Make a movie", "拍一部电影", "task.microfilm.start"],
  ["Make a short film of our trip", "拍个小电影记录旅行", "task.microfilm.start"],
  ["Draft a presentation", "起草一个提案", "task.ppt.start"],
  ["Host a livestream", "发起直播", "task.livestream.start", { result_type: "task_action" }],
  ["Maybe I should write a blog post", "要不要写篇博客", "task.confirmation", { result: { task_type: "blog" } }],
  ["Generate a 10-second video of 海浪", "生成一段 10 秒的海浪的视频", "media.video.generate", params({ prompt: "海浪", duration: 10 })],
  ['Host a livestream called "Tea"', "开一场直播，主题是「Tea」", "live.broadcast.start", params({ title: "Tea" })],
  ["It's too bright, can you switch to dark mode?", "太亮了帮我换成深色模式", "settings.theme.set", params({ mode: "dark" })],
  [`I'm keeping ${N}, please delist it`, `${N}这个号我不卖了，帮我下架`, "assets.number.unlist", params({ zumi_number: N })],
  ["Has anyone nominated me?", "有没有人提名我", "vip.nominations.query", params({ role: "as_nominee" })],
  ["Let my brother use my number for two weeks", "让我弟弟用我的号两周", "assets.subgrant.create", params({ duration_days: 14 })],
  ["Lend my number to my brother", "把号码借给我弟", "assets.subgrant.create"],
  ["Start a meeting, no video", "发起视频会议", "page.open", page("/home/meeting")],
  ["Make a 10 page deck about bees, no pictures", "做10页PPT介绍蜜蜂，不要图片", "task.ppt.start", params({ slide_count: 10 })],
  ["Lend my number to my brother for a week, no calls", "把号码借给我弟用一周，不准打电话", "assets.subgrant.create", params({ scopes: [] })],
  ["Lend my number to my brother for a week", "把号码借给我弟用一周", "assets.subgrant.create", params({ scopes: undefined })],
  ["Lend my number to my brother for a week for calls, not messages", "把号码借给我弟用一周，只能打电话不能发消息", "assets.subgrant.create", params({ scopes: ["call"] })],
  ["need a pitch deck asap", "明天要汇报 帮我赶一份PPT", "task.ppt.start"],
  ["My avatar is old, change it", "头像太旧了，帮我换掉", "page.open", page("/home/avatar-editor")],
  ["Please redo my KYC", "帮我处理实名认证", "page.open", page("/home/me/kyc")],
  ["I hate dark mode, turn it off", "我不喜欢黑色背景，改成白的", "settings.theme.set", params({ mode: "light" })],
  ["Switch from light mode to dark mode", "把浅色模式换成深色模式", "settings.theme.set", params({ mode: "dark" })],
  ["Change the language from Chinese to English", "把语言从中文改成英文", "settings.language.set", params({ lang: "en" })],
  ["I'm sick of dark mode, can't read it, switch it", "不想用深色了，换回来", "settings.theme.set", params({ mode: "light" })],
  ["Generate a clip of waves at night", "再做一个 10 秒 16:9 的视频：海浪", "media.video.generate"],
  ["How do I make a video of waves?", "做一段海浪的视频，先别开始", "task.video.start"],
  ["Make a video of waves if it's free", "如果免费就做一个海浪的视频", "task.video.start"],
  ["Make a video of waves if you can", "如果可以的话，做一段海浪的视频", "media.video.generate"],
  ["Make a video call to Wei", "发起视频通话", "page.open", page("/home/dial")],
  ["Make a short video of a rainy night", "做一个关于雨夜的视频", "media.video.generate"],
  ["Make a video of these photos of our wedding", "做一段我家小猫照片的视频", "task.video.start"],
  ["Can you animate this photo?", "让这张照片动起来", "task.video.start"],
  ["Make a video of a trip to the moon and back", "做一段每天晨跑的视频", "media.video.generate"],
  ["Make a video of waves and then post it on TikTok", "做一段海浪的视频", "media.video.generate", params({ prompt: expect.stringMatching(/^(waves|海浪)$/) })],
  ["I need a clip of 海浪, can you whip one up?", "帮我做一段海浪的短视频", "media.video.generate", params({ prompt: "海浪" })],
  [`Could you get ${N} listed at 300 Quon`, `${N}，300 Quon出售`, "assets.number.list_for_sale", params({ zumi_number: N, price_usd: 208.33 })],
  ["Make a video on how to change the language to French", "帮我弄个介绍怎么换头像的视频", "task.video.start"],
  ["Export my wallet statement, as Excel please", "导出钱包账单，要 Excel 的", "document.generate", spec("wallet_ledger", "xlsx")],
  ["I need the VIP rules on paper, in Word", "给我一份 VIP 规则，Word 格式", "document.generate", spec("vip_rules", "docx")],
  ["Sell my number for 144 Quon", "把我的号码挂牌，144 Quon", "assets.number.list_for_sale", params({ zumi_number: N, price_usd: 100 })],
  ["Find numbers under 288 Quon", "找不超过 288 Quon 的号码", "assets.number.search_market", params({ price_max: 200 })],
  ["Borrow $500 with my number", "用我的号借500美元", "assets.loan.apply", params({ zumi_number: N, loan_amount_usd: 500 })],
  ["Borrow $500 with my number to repay a friend", "还想用我的号借500美元", "assets.loan.apply", params({ zumi_number: N, loan_amount_usd: 500 })],
  ["I need a loan on my number, 720 Quon", "用我的号码抵押借款，720 Quon", "assets.loan.apply", params({ zumi_number: N, loan_amount_usd: 500 })],
  [`Leave my number to my daughter, hers is ${OTHER}`, `号码留给我女儿，她的号是 ${OTHER}`, "assets.inheritance.setup", params({ zumi_number: N, heir_zumi_number: OTHER })],
  [`Leave my account to ${OTHER}`, `把財產都留給 ${OTHER}`, "assets.inheritance.setup", params({ heir_zumi_number: OTHER })],
  [`When I die, my number goes to ${OTHER}`, `我去世了，号码给 ${OTHER}`, "assets.inheritance.setup", params({ trigger_mode: "death_cert" })],
  [`Make ${OTHER} my number's heir if I'm inactive`, `一年没登录的话，号码由 ${OTHER} 继承`, "assets.inheritance.setup", params({ trigger_mode: "inactive_365d" })],
  [`My heir should be ${OTHER}, set it up for ${N}`, `${OTHER} 是我儿子，让他继承 ${N}`, "assets.inheritance.setup", params({ zumi_number: N, heir_zumi_number: OTHER })],
  [`Let my brother use my number for 7 days, he is ${OTHER}`, `把号码借给我弟用 7 天，他是 ${OTHER}`, "assets.subgrant.create", params({ zumi_number: N, grantee_zumi_number: OTHER, duration_days: 7 })],
  [`Change my heir from 21150007777 to ${OTHER}`, `把继承人从 21150007777 换成 ${OTHER}`, "assets.inheritance.setup", params({ heir_zumi_number: OTHER })],
  [`I'd really love to buy ${OTHER}`, `特别想买 ${OTHER}`, "assets.number.buy", params({ zumi_number: OTHER })],
  [`21150007777 is too expensive, buy ${OTHER}`, `21150007777 太贵了，买 ${OTHER}`, "assets.number.buy", params({ zumi_number: OTHER })],
  [`Order ${OTHER} as a gift to my wife`, `入手${OTHER}，送老婆的`, "assets.number.buy", params({ zumi_number: OTHER })],
  [`Reserve ${OTHER} for me`, `帮我预留 ${OTHER}`, "assets.number.buy", params({ zumi_number: OTHER })],
  [`Don't buy 21150007777, buy ${OTHER}`, `不买 21150007777，买 ${OTHER}`, "assets.number.buy", params({ zumi_number: OTHER })],
  [`I don't use ${OTHER} any more, sell it`, `不再用 ${OTHER} 了，卖掉`, "assets.number.list_for_sale", params({ zumi_number: OTHER })],
  [`Keep ${N} and sell the other one`, `留着 ${N}，卖另一个`, "assets.number.list_for_sale", refused],
  [`I decided to keep ${OTHER}`, `别卖 ${OTHER} 了，下架`, "assets.number.unlist", params({ zumi_number: OTHER })],
  [`I don't trust ${OTHER}, leave my number to my sister`, `别让 ${OTHER} 继承号码，让我妹妹继承`, "assets.inheritance.setup", params({ heir_zumi_number: undefined })],
  [`Lend my number to ${OTHER} until I cancel`, `号码借给 ${OTHER} 用 7 天，到期收回`, "assets.subgrant.create", params({ grantee_zumi_number: OTHER })],
  ["I need a loan of $500 on my number to repay my brother", "还差500美元，用我的号码抵押借款", "assets.loan.apply", params({ loan_amount_usd: 500 })],
  ["I want to express: my balance", "我想表达 查询余额", "wallet.balance.query"],
];

test.each(REQUESTS)("%s · %s", (en, zh, intent, more = {}) => {
  // A subset match: fields that the row does not mention may hold anything, but null fails, since
  // it is no object. For "Generate a 10-second video of 海浪" the answer must have the intent
  // media.video.generate and, in its parameters, the prompt "海浪" and the number 10 as duration.
  // Lists inside are compared in full, so scopes of ["call"] would not accept a second scope.
  expect(understand(en)).toMatchObject({ intent, ...more });
  // Reached only when the English text has passed, so a failure there hides how the Chinese one
  // fares. After a change to the rules, run the case again before taking the Chinese side as
  // settled.
  expect(understand(zh)).toMatchObject({ intent, ...more });
});

// biome-ignore format: one case to a line
const ORDINARY_TALK = [
  ["Hello!", "你好"],
  ["Thank you", "谢谢"],
  ["How do I get a better work-life balance?", "余额宝和定期存款哪个好"],
  ["I lost my wallet yesterday", "我昨天把钱包丢了"],
  ["Don't switch to the light theme", "不要切换到浅色模式"],
  ["Is dark mode better for the eyes?", "深色模式对眼睛好吗"],
  ["Translate this to Chinese", "把这句话改成英文"],
  ["Call me Sam", "别给我打电话"],
  ["Is the light theme good?", "深色模式好吗"],
  ["What is KYC?", "头像是什么意思"],
  ["How much is a coffee?", "苹果多少钱"],
  ["My team lost again", "我的团队今天加班"],
  ["I want to buy a house", "我想买一杯咖啡"],
  ["Buy it", "买这个"],
  ["Find Greek restaurants in the app", "世界语言有哪些"],
  ["Is the app available in French?", "这个应用有法语版吗"],
  ["Talk to My AI", "我想要法语的课程"],
  ["Find me a French teacher", "我要法語的老師"],
  [`My number is ${N}`, `我不想卖 ${N}`],
  ["Find the number of primes under 100", "找不到他的号码"],
  ["Express 0.5 as a fraction", "正则表达式怎么写"],
  ["I watched a video of a cat", "来看看这个搞笑的视频"],
  ["How do I write good meeting notes?", "会议纪要应该怎么写"],
  ["She said, open my wallet", "他说：打开钱包"],
  ["my friend said can you make a video of cats", "我妈说帮我做个视频"],
  ["She told me please switch to dark mode", "他问我能不能把号码卖了"],
  ["Don't answer that email", "我不想回邮件"],
  ["Remind me to call mum", "提醒我明天给妈妈打电话"],
  ["My avatar never needs changing", "头像不用换"],
  ['"Make a video"', "「做一个视频」"],
  ["Draw up a rental contract", "起草一份租房合同"],
  ["Write a video script", "做视频好难"],
  ["Selling my number was a mistake", `${N}被人买走了`],
  ["I want to build an admin panel", "帮我写个订单确认邮件"],
  ["My essay's theme is war, make it darker", "这首诗的主题不错，改亮一点"],
  ["I'm never going to sell my number", "我可没打算拿号码去抵押"],
  ["Our competitor makes a video every day", "邻居天天半夜开直播，吵得很"],
  ["How do I get dark mode on my camera?", "为什么有人愿意花几十万买靓号"],
  ["Export my contacts as Excel", "把聊天记录导出成 Word"],
  ["Export my slides as PDF", "把PPT导出成PDF"],
  [`I want to gift ${N} to my son`, `把${N}送给我老婆`],
  [`${N} stays mine, you may not sell it`, "号码不许卖"],
  ["Forget the video", "今天的会议太无聊了，纪要都没人写"],
  ["I have a team", "钱包，钥匙，都带了"],
  ["Publish my video to TikTok", "把我的视频发布到抖音"],
  ["I want to express: my feelings", "我想表达 对妈妈表达心意"],
  [`I want to report ${OTHER}`, `我想跟 ${OTHER} 聊天`],
  [`Pass this on to ${OTHER}`, `把文件传给 ${OTHER}`],
  [`Cancel the heir of ${N}`, `取消授权 ${OTHER} 使用 ${N}`],
  ["Pay back the 100 dollars I borrowed against my number", "还号码抵押的贷款"],
  [`Sell ${N}, no wait, don't`, `卖 ${N}，不对，别卖`],
  [`Don't leave my number to ${OTHER}`, `不要让 ${OTHER} 用我的号码`],
];

// These texts lie close to real requests on purpose: refusals, quoted or reported speech,
// questions about a thing instead of for it, and the app's words used in another sense. "She said,
// open my wallet" must not open anything, although "Could you open my wallet?" does. When a rule
// is widened to catch one more request, this table shows whether it now catches talk too, so a new
// rule deserves a near miss here.
test.each(ORDINARY_TALK)("ordinary talk: %s · %s", (en, zh) => {
  // Both answers are compared in one go, so a failure shows the English and the Chinese result
  // side by side. Nothing but null will do: a recognised intent that ends in an inline error fails
  // as well, because the text would then have been taken for a request.
  expect([understand(en), understand(zh)]).toEqual([null, null]);
});

// biome-ignore format: one case to a line
test.each([
  ["dark mode, no wait, light mode", "深色模式，不对，浅色模式", { result: { params: { mode: "light" } } }],
  ["light mode, no wait, dark mode", "淺色模式，不對，深色模式", { result: { params: { mode: "dark" } } }],
  ["Change the language to French, I mean German", "语言换成法语，说错了，德语", { result: { params: { lang: "de" } } }],
  ["Make a clip of a cat, no, a dog", "做一段小猫的视频，不对，小狗", { intent: "task.video.start" }],
  ["Draw a cat, no a dog", "画一只猫，不对，一只狗", { result: { params: { topic: expect.stringMatching(/^(a dog|一只狗)$/) } } }],
  [`Sell ${N} for $80, no, $100`, `${N}卖80美元，不，100美元`, { result: { params: { price_usd: 100 } } }],
  [`Sell ${N} for $80 no sorry $100`, `把${N}卖80美元啊说错了是100美元`, { result: { params: { price_usd: 100 } } }],
  [`Sell ${N} for 80, no, it's 100`, `把${N}卖80，不对，是100`, { result: { params: { price_usd: 100 } } }],
  [`Sell ${N} for $500, not $50`, `${N}卖500美元，不是50美元`, { result: { params: { price_usd: "" } } }],
  ["Set the dwell time to 8, no, 9", "把广告停留时间改成8秒，不对，9秒", { result: { params: { new_value: 9 } } }],
  ["Make slides about bees, no, ants", "做个关于蜜蜂的PPT，不对，是蚂蚁", { result: { params: { topic: expect.stringMatching(/^(ants|蚂蚁)$/), wish: { words: expect.stringMatching(/ants|蚂蚁/) } } } }],
  ["Open my wallet, sorry, my settings", "打开钱包，不对，打开设置", page("/home/settings")],
  ["Open my wallet and switch to dark mode", "打开钱包，再切到深色模式", { intent: "settings.theme.set", left_out: [/^(Open my wallet|打开钱包)$/] }],
  ["Change my avatar and my password", "换头像和改密码", { ...page("/home/me/forgot"), left_out: [/^(Change my avatar|换头像)$/] }],
  ["Sell my number, then buy a new one", "把号码卖了，再买个新的", { intent: "assets.number.first_hand_generate", left_out: [/^(Sell my number|把号码卖了)$/] }],
  ["What's my balance? Sell my number for $50", "我余额多少？ 我的号码卖50", { result: { params: { zumi_number: N, price_usd: 50 } }, left_out: [/^(What's my balance|我余额多少)$/] }],
  ["Show my VIP level and my balance", "看看VIP等级和余额", { intent: "wallet.balance.query", left_out: [/^(Show my VIP level|看看VIP等级)$/] }],
  [`Buy ${OTHER}, 21150007777 is too expensive`, `买${OTHER}，不买21150007777`, { result: { params: { zumi_number: OTHER } }, left_out: undefined }],
  [`Buy 21150007777 and ${OTHER}`, `买21150007777和${OTHER}`, { result: { params: { zumi_number: OTHER } }, left_out: [/^(Buy |买)21150007777$/] }],
  ["Make a video about how to open a wallet and transfer money", "做一个爸爸和妈妈的视频", { intent: "media.video.generate", left_out: undefined }],
  ["Make a video for my wife and tell her how grateful I am", "我想做个视频送给妈妈，祝她生日快乐", { intent: "express.feeling.request", left_out: undefined }],
  ["Forget the video, draw a cat", "视频算了，画一只猫", { intent: "task.image.start", left_out: undefined }],
  ["Don't draw a cat, draw a dog", "别画猫了，画只狗", { intent: "task.image.start", result: { params: { topic: expect.stringMatching(/^(a dog|狗)$/) } } }],
  ["What's my balance and who nominated me", "我余额多少，谁提名我了", { intent: "vip.nominations.query", left_out: [/^(What's my balance|我余额多少)$/] }],
  ["What's my balance? And who nominated me?", "我余额多少？谁提名我了？", { intent: "vip.nominations.query", left_out: [/^(What's my balance|我余额多少)$/] }],
  ["It's too bright, switch to dark mode", "太亮了，切到深色模式", { intent: "settings.theme.set", left_out: undefined }],
])("the last of several wishes counts: %s · %s", (en, zh, expected) => {
  // Takes left_out away from the rest, because it holds patterns that must first become matchers
  // and would not equal a string as they are. The default in front gives rows without the key the
  // value undefined, which is a demand and not an omission. "Dark mode, no wait, light mode"
  // therefore also checks that a corrected wish is not reported as one that was left out.
  const { left_out, ...answer } = { left_out: undefined, ...expected };
  // One expectation serves both languages, which is why patterns in the rows offer an English and
  // a Chinese form, such as /^(a dog|一只狗)$/. The English text goes first, and its failure ends the
  // case.
  for (const intent of [understand(en), understand(zh)]) {
    // Comes before the check of left_out, so a text that was not understood at all fails here on
    // null. Otherwise a row that expects nothing left out would pass the next check even without
    // an intent, since undefined would meet undefined.
    expect(intent).toMatchObject(answer);
    // The list must agree in length and order, and be absent altogether where the row names none.
    // "Buy 21150007777 and …" keeps the second number as its answer and must report exactly one
    // dropped wish, "Buy 21150007777": the verb belongs to the quotation, and the anchors in the
    // pattern forbid anything around it.
    expect(intent?.left_out).toEqual(left_out?.map((wish) => expect.stringMatching(wish)));
  }
});

// biome-ignore format: one case to a line
test.each([
  ["生成一段 10 秒的雲和貓的影片", { intent: "media.video.generate", ...params({ prompt: "雲和貓", duration: 10 }) }],
  ["幫我做一份關於貓咪學校的簡報", params({ topic: "貓咪學校" })],
  ["做一支直式的貓咪影片", params({ aspect_ratio: "9:16" })],
  ["做一支影片，主題是視力保健", params({ topic: "視力保健" })],
  ["開一場直播，主題是「貓咪學校」", { intent: "live.broadcast.start", ...params({ title: "貓咪學校" }) }],
  ["開直播，標題是貓咪學校", params({ title: "貓咪學校" })],
  ["找尾號 088 的號碼", params({ suffix: "088" })],
  ["找尾數是 088 的號碼", params({ suffix: "088" })],
  [`我想加 ${N} 做朋友`, page(`/home/add-friend?u=${N}`)],
  ["做一支介紹我們咖啡店的影片，配上輕快音樂，不要旁白", { intent: "task.video.start" }],
  ["把號碼借給我弟用一週，只能傳訊息不能打電話", params({ duration_days: 7, scopes: ["message"] })],
  ["把號碼借給我弟用七天，只能打電話", params({ duration_days: 7, scopes: ["call"] })],
  ["我的隊伍有多少人", { intent: "vip.team.query" }],
  ["我的號碼賣參佰伍拾美元", params({ price_usd: 350 })],
  ["換頭像和改密碼", { left_out: ["換頭像"] }],
  ["別再幫我回電郵了", page("/home/apps/letterloom")],
  [`賣 ${N}，不對，別賣`, null],
])("traditional characters are understood, and quoted as they were typed: %s", (text, expected) => {
  // A row with null needs its own branch, as a subset match takes no null for its expectation.
  // Strings in left_out are compared exactly here, so "換頭像" must come back in the characters that
  // were typed and not as "换头像". Values are still worked out: 參佰伍拾 is 3 × 100 + 5 × 10 and must
  // give a price of 350.
  if (expected) expect(understand(text)).toMatchObject(expected);
  else expect(understand(text)).toBeNull();
});

// Three different reasons for silence: a wish that is taken back, a number with no word about what
// to do with it, and a long message. The last one puts 20 × 19 = 380 characters of talk before two
// wishes that would each be plain on their own. The input schema of myaiDispatch accepts up to
// 10,000 characters, so texts of this length do arrive.
test.each([
  "Open my wallet. Never mind.",
  "打开钱包，算了",
  N,
  `${"It was a long day. ".repeat(20)}Open my wallet. Switch to dark mode.`,
])("%s asks for nothing", (text) => {
  // The whole answer has to be null. It would not be enough to drop the withdrawn wish and report
  // it in left_out, or to return a refused intent.
  expect(understand(text)).toBeNull();
});

// Ties the descriptions to the rules: an example added to DESCRIPTIONS is tested without a new row
// here. The check is looser than the tables above, as it looks at the intent and, for pages, the
// route. An example that is recognised but ends in an inline error passes, and a description with
// an empty list of examples adds nothing.
test("each description's own examples are recognised as that request", () => {
  // Gathers the failing examples of all descriptions into one flat list before anything is
  // asserted, so a single run shows every mistaken example and not just the first. A description
  // whose examples are all recognised contributes an empty list, which flatMap makes vanish.
  const mistaken = DESCRIPTIONS.flatMap((description) =>
    description.examples.filter((example) => {
      // A name may carry a detail behind a colon: "page.open:/home/wallet" would split into the
      // intent "page.open" and the detail "/home/wallet". Without a colon the detail is undefined.
      // Anything behind a second colon would be dropped, so a detail must not contain one.
      const [intent, detail] = description.name.split(":");
      // This is null when the example is not understood. The optional access below then yields
      // undefined, which differs from the intent, and the example counts as mistaken instead of
      // throwing.
      const answer = understand(example);
      // Only a detail that begins with a slash is a route that the answer can be held against.
      // With any other detail, or none, the example is judged by its intent alone.
      const isPage = detail?.startsWith("/");
      // Several descriptions can share one intent and differ only in the page, so the intent by
      // itself would not tell them apart. The route must be equal to the last character: an
      // example that also names a number, and so leads to "/home/dial?to=…", would be mistaken for
      // a description of "/home/dial".
      return answer?.intent !== intent || (isPage && answer?.result.target_route !== detail);
    }),
  );
  // Comparing with an empty list, and not its length with zero, makes a failure print the texts
  // that went wrong.
  expect(mistaken).toEqual([]);
});
