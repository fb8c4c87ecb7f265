import { type Cue, cue } from "../cue.ts";
import type { Description } from "../description.ts";
import { operation } from "../intents.ts";
import { text } from "../slots.ts";
import { LIVESTREAM, TASK_KINDS, type TaskKind, VIDEO } from "../taskKinds.ts";
import { framingOf } from "../video/videoBrief.ts";
import { HOW } from "../vocabulary.ts";

const MAKE = {
  en: "make|create|generate|produce|shoot|record|write|design|draw|paint|build|prepare|(put|throw|pull) together|whip up|craft|direct|animate|render|come up with|edit(?= an? )|set up|post|publish|(start|begin|open|host|do)(?= (an?|my) )",
  zh: "制作|生成|创作|设计|发布|上架|准备|安排|开始|开启|发起|拍摄?|录制?|剪辑?|[做写画开弄搞整]|[赶出编攒p](?=一?[个张份套])|发(?!.*给)",
};
const PIECE = "[一几]?[个篇张份条场部件段套幅]";

/** Words that describe the thing. A preposition or a verb of the past ends the phrase that the deed is done to. */
const DESCRIBED = {
  en: "(?:(?!(?:of|for|about|with|in|on|to|from|and|or|that|this|the|my|your|sure|not|you|i|we|people|make|any) )[\\w'-]+ ){0,5}",
  zh: "(?![了过完好得饭菜会车])(?:(?![是看找不没]).){0,24}?",
};
const ITS_SUBJECT =
  "(of|about|on|for|with|from|in|showing|where|that|which|to|called|titled|named|featuring|using|explaining) ?.+|:.+";
const ITS_PURPOSE = "[送发]给|用[来于]|介绍|宣传|纪念|庆祝|聊聊";
const OCCASION = "tonight|today|instead|今[晚天]|[给为用][^做画写拍生制设]{1,10}(?=[做画写拍生制设 ])|改";

/** Asks for the thing by its bare name. */
export function making({ thing }: TaskKind): Cue[] {
  return [cue([`${thing.en}|${thing.zh}`, `${MAKE.en}|${MAKE.zh}`], { may: [PIECE, "new|instead|task|改"] })];
}

/** Asks for it in any words: "make a birthday video for my mum", "把这个故事做成微电影". */
function makingAny(kind: TaskKind): Cue[] {
  const { en, zh } = kind.thing;
  const wanted = "i (want|need|would (like|love))|give me";
  return [
    ...making(kind),
    cue(
      [
        `((${MAKE.en})( me| us)?|(${wanted}|help( me)? with)(?= (an?|some|\\d+|slides) )) ${DESCRIBED.en}(${en})`,
      ],
      {
        may: [ITS_SUBJECT, OCCASION, "made|done"],
      },
    ),
    cue([`(put|throw|pull) (an?|some) ${DESCRIBED.en}(${en}) together`], { may: [ITS_SUBJECT] }),
    cue([`(can|could|may) i (get|have) (an?|some) ${DESCRIBED.en}(${en})`], { may: [ITS_SUBJECT] }),
    cue(
      [`(make|create|produce|generate|design) (it|one)|(帮我|给我)(做|生成|制作|写|弄)(一?[个份张]|出来)?`],
      {
        refersTo: `${en}|${zh}`,
      },
    ),
    cue([`(${zh})`, `(帮我|给我)(${MAKE.zh})`], { may: [`^.+的(?= )`, PIECE] }),
    cue([`(turn|make|convert) .+ into an? ${DESCRIBED.en}(${en})`]),
    cue(
      [
        `((${MAKE.zh})|(我?[想需]?要|来|给我)(?=${PIECE}))${DESCRIBED.zh}(${zh})(?=$|[:吧吗呢呗给]|好[吗不]|${ITS_PURPOSE})`,
      ],
      {
        may: [`把.+(?= )|:.+|(给|${ITS_PURPOSE}).+`, OCCASION, "(策划|构思)并?"],
      },
    ),
  ];
}

/** A wish that may be only a thought. */
function pondering({ thing }: TaskKind): Cue {
  const maybe =
    "(maybe |perhaps )?(i|we) (should|could|might)|should (i|we)|maybe|how about( we)?|要不要?|也许可以|是不是该|我在考虑|我?打算";
  return cue([`${thing.en}|${thing.zh}`, maybe, `${MAKE.en}|${MAKE.zh}`], { may: [PIECE] });
}

/** A task that is put back to the user as a question. */
function confirmation(kind: TaskKind): Description {
  const { type, en, zh } = kind;
  return {
    name: `task.confirmation:${type}`,
    about: `have a ${en} made`,
    examples: [`Maybe I should make a ${kind.type === "news" ? "news story" : en}`, `要不要做个${zh}`],
    cues: [
      pondering(kind),
      ...(["moments", "product"].includes(type) ? making(kind) : makingAny(kind)),
      ...(type === "image"
        ? [
            cue([
              `(draw|paint|sketch)( me)? (an?|some) (?!conclusion|line|comparison|bath|card).+|(draw|sketch) my .+|画一?[只个张幅条朵座棵].+|^(帮我|给我)?画(?![画得了的面家展]).+的.+`,
            ]),
          ]
        : []),
    ],
    answer: () => ({
      intent: "task.confirmation",
      result_type: "task_confirmation",
      result: {
        task_type: type,
        handler: `task.${type}.start`,
        name_cn: `${zh}任务`,
        question_cn: `要开始一个「${zh}」任务吗？`,
        question_en: `Shall I start the ${en} task?`,
      },
    }),
  };
}

const FRAMING = "(?:\\d+秒的?|[竖横方]屏的?)";
const VIDEO_CUES = makingAny(VIDEO);
const LIVE_CUES = [
  ...makingAny(LIVESTREAM),
  cue(
    [
      "(go|broadcast|stream) live|start (streaming|broadcasting)|go on air|start (my|a) live|live ?stream( my .+)?|(?<=i want to )stream( my .+)?|(?<=(准备|要|想))开直?播了|开播|(?<=[想要])直播([^吗]{2,4}$)?|^直播$",
    ],
    { may: [ITS_SUBJECT, OCCASION], lenient: true },
  ),
  cue(["go live|开直?播", HOW]),
];

export const creations: Description[] = [
  {
    name: "media.video.generate",
    about: "have a clip of a named scene generated at once",
    examples: ["Generate a 10-second video of waves", "生成一段 10 秒的海浪的视频"],
    slots: {
      prompt: text(
        "(?:video|clip) (?:of|about|showing) ?(.+)|视频[:,](?:内容是)(.+)|视频:(.+)|" +
          `(?:制作|生成|做|拍)一?[个段条]${FRAMING}*(?!\\d+秒|[竖横方]屏)(?:关于)?(.+)的短?视频$`,
      ),
    },
    cues: VIDEO_CUES,
    byRulesOnly: true,
    answer: ({ prompt }, { words }) =>
      prompt
        ? operation("media_action", "media.video.generate", "生成视频", { prompt, ...framingOf(words) })
        : null,
  },
  {
    name: "live.broadcast.start",
    about: "open a live room under a title that they give",
    examples: ['Host a livestream called "Tea"', "开一场直播，主题是「茶」"],
    slots: { title: text("\\b(?:called|titled|named|about) ?(.+)|(?:标题|主题|名字)[是叫为:](.+)") },
    cues: LIVE_CUES,
    byRulesOnly: true,
    answer: ({ title }, { chinese }) =>
      title
        ? operation("live_broadcast", "live.broadcast.start", "开启直播", {
            title,
            lang: chinese ? "zh" : "en",
          })
        : null,
  },
  {
    name: "task.video.start",
    about: "make a video",
    examples: ["Make a birthday video", "做一个生日视频"],
    cues: VIDEO_CUES,
    answer: () => operation("task_action", "task.video.start", "制作视频"),
  },
  {
    name: "task.livestream.start",
    about: "go live",
    examples: ["I want to go live", "发起直播"],
    cues: LIVE_CUES,
    answer: () => operation("task_action", "task.livestream.start", "开直播"),
  },
  ...TASK_KINDS.map(confirmation),
];
