import { cue, named, wishFor } from "../cue.ts";
import type { Description } from "../description.ts";
import { HOW, LOOK, QUESTION } from "../vocabulary.ts";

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

const PLATFORM =
  "zumi( chat)?( app|平台|软件)?|(this|the|your) (app|platform|application)|(app|platform) is this|(你们的?)?(这[个款]?)?(平台|应用|软件|app)";
const ITS_USE =
  "给我|这|good|can|here|kind|sort|purpose|point|through|around|with|about|for|all about|do|does|used?|works?|offers?|features?|functions?|exactly|actually|introduce|explain|describe|" +
  "(quick |brief |short )?(tour|overview|introduction|intro)|a (bit|little)|more|give|" +
  "干[嘛吗啥]|[做干]|功能|用途|用|介绍|了解|讲讲?|说说?|到底|简单|玩|平台|软件|特色|东西";

export const introduction: Description = {
  name: "platform.introduction",
  about: "learn what this app is, or what its assistant can do",
  examples: ["What is Zumi?", "介绍一下 Zumi"],
  cues: [
    cue(
      [
        PLATFORM,
        "what|how|tell|introduce|explain|describe|(quick |short )?tour|overview|intro(duction)?|什么|啥|干[嘛吗]|哪些|介绍|了解|讲讲|说说|怎么",
      ],
      {
        may: [ITS_USE, LOOK, HOW, QUESTION],
      },
    ),
    cue(
      [
        "what (else |all |things )?(can|could) (you|i) (do|help( me)? with)|what are (you (capable of|able to do)|your features)|introduce yourself",
      ],
      {
        may: ["here|all|for me"],
      },
    ),
    cue([
      "你[都还]?(能|会|可以)(帮我)?([做干]些?|些)(什么|啥|哪些事)|你?都?有(什么|哪些|啥)(功能|本事)|介绍你?自己|自我介绍",
    ]),
    wishFor(["(show|walk) me (around|through)|带我(了解|熟悉)", PLATFORM]),
    named("help|帮助"),
  ],
  answer: (_, { chinese }) => ({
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
};
