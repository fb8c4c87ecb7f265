/*
 * Answers questions about what the app is and what its assistant can do with one fixed text in two
 * languages. The cues cover the platform by name with a question about its nature, the assistant's
 * own abilities, requests for a tour, and newcomers who have just installed something. No slot is
 * read, and the reply does not depend on the wording that led to it.
 */
import { asked, askedExactly, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { anyOf } from "../words.ts";

/**
 * The closing line quotes requests for the user to try. "What's my balance?" and "Export my wallet
 * statement" rely on the balance and document cues, so a change there should keep these sentences
 * working.
 */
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

/**
 * "This" alone stands for the app only at the end of the text: "what is this" fits, while "what is
 * this number" does not.
 */
const PLATFORM = anyOf(
  "my ?ai|zumi( ?chat)?|(this|the|your) (zumi |whole |new )?(app|platform)|(app|platform) is this",
  "this( place| thing)?$|(你们的?|这[个款]?|本|我们)(平台|应用|软件|app)|是个?什么(平台|应用|软件|app)",
);
/**
 * Far too general alone, hence always paired with PLATFORM. In "What is Zumi?" the "what is"
 * matches here and "zumi" there.
 */
const WHAT_IT_IS = anyOf(
  "what (\\w+ )?is|is what|what .*(do|does|for|about|offers?)|what (kind|sort)|how .*works?|why (would|should) i use",
  "tell me (\\w+ ){0,3}about|introduc(e|tion)|intro|explain|describe|get started( here)?|begin|like whatsapp",
  "tour|overview|rundown|sum up|features?|functions?|(show|walk|run) me (around|through)|more to it",
  "是个?什么|[干做]什么|提供|服务|干[嘛吗]|什么用|功能|用途|特色|介绍|了解|熟悉|讲讲?|说说|怎么个?开?始?[用玩]|哪些事|不同",
);

/** Asks the assistant about itself, in just these words. */
const ABOUT_YOU = askedExactly(
  [
    anyOf(
      "(what|how can|list|about|show|walk|introduce)(?=.* (you|can i (do|use)))",
      "(你|这里)(?=.*(什么|哪些|嘛|功能|本[事领]))|什么(?=.*你)|介绍(?=你?自己)|自我(?=介绍)",
    ),
    "can|able|capable|do|good|help|features|abilities|capabilities|skills|us(e|ing)|got|more|introduce|[能会有]|可以|介绍|功能|本[事领]",
  ],
  {
    may: [
      "you(r(self)?)?|i|here|through|things?|stuff|kinds?|sorts?|tasks|else|besides|chatting|than|for|with|be|supposed|should|to|ask|give|hand|able|of",
      "你|自己|什么|哪些|嘛|[讲说]|助手|到底|[都还做干办让些点人事]|除了聊天|好玩|帮[我人]?",
    ],
  },
);

export const introduction: Description = {
  name: "platform.introduction",
  about: "learn what this app is, or what its assistant can do",
  examples: ["What is Zumi?", "介绍一下 Zumi"],
  cues: [
    asked([PLATFORM, WHAT_IT_IS]),
    ABOUT_YOU,
    askedExactly([
      "(quick )?tour( of the features)?|how does this (thing )?work|how do i (get started|begin)|我?该?怎么开始用",
    ]),
    asked([
      "(install|download)(ed)?( this)?|this on my phone|signed up|new here|刚[下装注]|装的|新来的|新人",
      anyOf(
        "what (exactly )?(is )?(it|this)( all| is| actually| even)? (for|about|does)|what does (it|this) do",
        "干[嘛吗什]|什么用|介绍|怎么[玩用]",
      ),
    ]),
    named("help|帮助|介绍下?你?自己"),
  ],
  // Both languages are sent each time, so the choice between them is left to whoever shows the
  // result.
  answer: () => ({
    intent: "platform.introduction",
    result_type: "inline_complete",
    result: {
      handler: "platform.introduction",
      name_cn: "平台介绍",
      text_cn,
      text_en,
    },
  }),
};
