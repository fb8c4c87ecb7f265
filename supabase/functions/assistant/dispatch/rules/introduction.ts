import { asked, askedExactly, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { HOW, LOOK, QUESTION } from "../vocabulary.ts";
import { anyOf } from "../words.ts";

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

const PLATFORM = anyOf(
  "my ?ai(?=是| is| do)|zumi( ?chat)?(?! numbers?| wallet|号|:)( app|平台|软件)?",
  "(this|the|your) (zumi |whole |new )?(app|platform)|(app|platform) is this|(?<=what is )this place|这里(?=.*[做干]什么)",
  "(你们的?|这[个款]?|本|我们)(平台|应用|软件|app)|这是个?什么(平台|应用|软件|app)",
);
const WHAT_IT_IS = anyOf(
  "what (\\w+ )?is|is what|what .*(do|does|for|about|offers?)|what (kind|sort)|how .*works?",
  "tell me (\\w+ ){0,3}about|introduc(e|tion)|intro|explain|describe",
  "tour|overview|rundown|sum up|features?|functions?|(show|walk|run) me (around|through)|more to it",
  "是个?什么|[干做]什么|提供|服务|干[嘛吗]|什么用|功能|用途|特色|介绍|了解|熟悉|讲讲?|说说|怎么个?[用玩]|哪些事",
);
const ABLE = anyOf(
  "what (\\w+ ){0,4}((can|could) you|are you able to) (\\w+ )?(do|help( me)? with)",
  "what features (do )?you|what (\\w+ ){0,3}you (can|are able to) (\\w+ )?(do|help( me)? with)",
  "what (\\w+ )?can i (do|use)(?=.* (here|you))",
  "what are (you (\\w+ )?(capable of|able to do|good (at|for))|your (features|abilities|capabilities|skills))",
  "what (kinds?|sorts?) of \\w+ can i (ask|give|hand)|(through|about|list|me) your (features|abilities)|what should i (be )?us(e|ing) you for|how can you help|introduce yourself",
  "(你(这个助手)?|这里[面头]?)(到底|[都还])*(能|会|可以)([帮为替给][我人])?([做干办][些点]?|[些点])?(什么|哪些|嘛)",
  "你会的|能让你.{0,3}[办做干](什么|哪些)|(你(这个助手)?|这里[面头]?|^|讲讲|说说)[都还]?有些?(什么|哪些)(好玩的)?(功能|本事|本领)|什么.{0,3}你(能|可以)帮",
  "介绍你?自己|自我介绍$",
);

export const introduction: Description = {
  name: "platform.introduction",
  about: "learn what this app is, or what its assistant can do",
  examples: ["What is Zumi?", "介绍一下 Zumi"],
  cues: [
    asked([PLATFORM, WHAT_IT_IS], {
      may: [LOOK, HOW, QUESTION, "understand"],
      unless: "best|better than|language|theme|password|pdf|file|document|文[档件]",
    }),
    asked([ABLE], { may: [LOOK], unless: "with (?!here|in|on|exactly|today)\\w+|about|语言|菜" }),
    askedExactly(["(quick )?tour( of the features)?|how does this (thing )?work"]),
    asked(
      [
        "(install|download)(ed)?( this)?|this on my phone|signed up|new here|刚[下装注]|装的这个",
        anyOf(
          "what (exactly )?(is )?(it|this)( all| is| actually| even)? (for|about|does)|what does (it|this) do",
          "干[嘛吗什]|什么用|介绍",
        ),
      ],
      { may: [LOOK] },
    ),
    named("help|帮助"),
  ],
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
