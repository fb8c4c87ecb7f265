import { rule } from "../rule.ts";

const text_en = `Zumi Chat puts your conversations, your assistant and your wallet in one place.

💬 Chat and call, with live translation
💰 Hold, send and gift Quon, and shop in the mall
🎬 Create videos, pictures and slides with My AI
👑 Grow your circle and climb the VIP ladder

Try "What's my balance?", "Open my wallet", "Verify my identity", "Change my avatar", "Switch to the light theme" or "Export my wallet statement".`;

const text_cn = `Zumi Chat 把聊天、AI 助手和钱包放在了一起。

💬 聊天与通话，支持实时翻译
💰 持有、转账、赠送 Quon，在商城购物
🎬 和 My AI 一起创作视频、图片与幻灯片
👑 经营你的商圈，晋升 VIP 等级

试试对我说「查询余额」「打开钱包」「实名认证」「换头像」「切换到浅色模式」或「导出钱包账单」。`;

const PLATFORM_EN = "(zumi( chat)?|this (app|platform))";
const PLATFORM_ZH = "(zumi( chat)?(平台)?|(这个|你们的?)?(平台|应用|app))";

export const introductionRules = [
  rule(
    [
      `(what('s| is)|tell me about|introduce) ${PLATFORM_EN}|what can ${PLATFORM_EN} do`,
      `help|what can (you|i) do( here)?|how (does ${PLATFORM_EN} work|do i use ${PLATFORM_EN})`,
      `帮助|(你会)?做些?什么|你?有(什么|哪些)功能|${PLATFORM_ZH}怎么用`,
      `(介绍|了解)${PLATFORM_ZH}|什么是zumi( chat)?|(zumi( chat)?|这个(平台|应用|app))(是什么|是做什么的|能做什么|有什么功能)`,
    ],
    (_, { chinese }) => ({
      intent: "platform.introduction",
      result_type: "inline_complete",
      result: {
        handler: "platform.introduction",
        name_cn: "平台介绍",
        text_cn,
        text_en,
        text: chinese ? text_cn : text_en,
      },
    }),
  ),
];
