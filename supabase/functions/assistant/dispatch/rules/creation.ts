import { inPlainSigns } from "../../../_shared/catalogues/figures/figures.ts";
import { NUMERAL, readNumeral } from "../../../_shared/catalogues/figures/numerals.ts";
import { type Cue, exactly, likely, named, surely } from "../cue.ts";
import type { Description, Slots } from "../description.ts";
import { operation } from "../intents.ts";
import { type Slot, text } from "../slots.ts";
import { IMAGE, LIVESTREAM, MICROFILM, SLIDE_DECK, TASK_KINDS, type TaskKind, VIDEO } from "../taskKinds.ts";
import type { Utterance } from "../utterance.ts";
import { framingOf, settingsIn } from "../video/videoBrief.ts";
import { draftOfWish, wishedTopic } from "../wishedTopic.ts";
import { anyOf } from "../words.ts";

const MAKE = {
  en: anyOf(
    "make|create|generate|produce|shoot|film|record|write|draft|design|draw|paint|sketch|build|prepare|craft",
    "direct|animate|render|post|publish",
    "(put|throw|pull|cut|knock) together|(whip|knock|mock|set|cook|draw|fire|open) up|come up with|kick off",
    "(start|begin|open|host|launch|do)(?= (me )?(an?|my|some|the) )",
  ),
  zh: anyOf(
    "制作|生成|合成|创[作建]|起草|另外?做|设计|绘制|发布|上架|准备|安排|开始|开启|发起|[变转]成|拍摄?|录制?|剪辑?",
    "(?<![这怎那]么)[做写开弄整肝]|搞(?!笑)",
    "(?<![动漫插油])画(?!$)|[赶出编攒起p](?=一?[个张份套条段部版幅期支])|发(?!.*给)",
  ),
};
const WANTED = {
  en: "(i|we) (\\w+ )?(want|need|could use|would (like|love))|(can|could|may) i (get|have)|help( me)? with|set me up with|(get|give) me",
  zh: "(我?[想需]?要|来|给我)(?=一?[几]?[个篇张份条场部段套幅支])",
};
const PIECE = "[一几]?[个篇张份条场部件段套幅]";

/** Words that describe the thing. A preposition ends the phrase that the deed is done to. */
const DESCRIBED =
  "(?:(?!(?:of|for|about|with|in|on|to|from|or|that|this|the|your|sure|not|you|i|we|people|make|any) )[\\w'%-]+ ){0,6}";

/** The thing is the head of its phrase: a video, and not a video game or a video's script. */
const AS_HEAD = {
  en: "(?=$|:| (of|about|on|for|with|from|in|out|at|by|set|where|that|which|to|called|titled|named|(?!meeting)[a-z]+ing|please|project|form|ad(vert(isement)?)?|is what|made|generated|created|drawn|fast|together|now|today|tonight|asap|and|can)\\b)",
  zh: "(?!的|[里中上]|脚本|会议|博主|[书馆表])",
};

/** What the thing is to show, or whom it is for. No word in there causes doubt. */
const SUBJECT = anyOf(
  "(of|about|on|for|with|from|no(?! (thanks|need|way|wait|not|don't|please))|in which|showing|where|that|which|called|titled|named|featuring|using|explaining) .+",
  ":.+",
  "^不要[^做画写拍弄发买卖了这那它]{1,6}$|(关于|介绍|讲|主题|标题|名字|内容).+|[给为用把][^做画写拍生制设]{1,14}(?=[做画写拍生制设弄整变])",
);
const NOT_MAKING = anyOf(
  "picture of (what|how)|句号|deck.*(garden|yard)",
  "(post|publish) (my|our|the|this|that)",
  "[找搜看买]一?[个张部场幅条]",
);

const ON_AIR = "(?<!to )live|(live ?)?(stream|broadcast)(ing)?|on (the )?air|直?播";
const GO_ON_AIR = anyOf(
  "go(ing)?|start|begin|do|get|put|take|hop|set( me)? up|open|let (me|us)|time to|ready to|want to|how do i",
  "[开上想要始在搞整去]|^(?=直播(一[场下会])?$)",
);

const TURN_TO =
  "(switch|change|turn)( it| this| over)?( back)? (in)?to|another|(?<!(my|our|your) )new|[切改换转]换?[到成为个]";

/** Asks for the thing by its bare name. */
export function making({ type, thing }: TaskKind): Cue[] {
  return [
    exactly([`${thing.en}|${thing.zh}`, `${MAKE.en}|${MAKE.zh}|${TURN_TO}`], {
      may: [PIECE, "instead|task|改|任务"],
      // Whoever animates a picture wishes for a video.
      unless: type === "image" ? "animate" : undefined,
    }),
    ...(type === "livestream" ? [exactly([ON_AIR, GO_ON_AIR])] : []),
  ];
}

/** Asks for it in any words: "make a birthday video for my mum", "把这个故事做成微电影". */
function makingAny(kind: TaskKind): Cue[] {
  const en = `(${kind.thing.en})${AS_HEAD.en}`;
  const zh = `(${kind.thing.zh})${AS_HEAD.zh}`;
  const options = { may: [SUBJECT, PIECE], unless: NOT_MAKING };
  return [
    ...making(kind),
    named(`${kind.en}|${kind.zh}`.toLowerCase()),
    surely([`(${MAKE.en})( me| us)? (my |the )?${DESCRIBED}${en}`], options),
    surely([`(${WANTED.en}) ${DESCRIBED}${en}`], options),
    surely(
      [
        anyOf(
          `(put|throw|pull|get|have) (an?|some) ${DESCRIBED}${en} (together|made|done)`,
          `(turn|make|convert|cut|edit|put) .+ into ${DESCRIBED}${en}`,
          `(${MAKE.en}) .+ (as an?|in) (${kind.thing.en})( form)?$`,
        ),
      ],
      options,
    ),
    surely(
      [
        `^(an? |\\d+ |(five|six|eight|ten|twelve|fifteen|twenty) )${DESCRIBED}${en}|^${en}`,
        "please|i (need|want|would like)",
      ],
      options,
    ),
    exactly([`^(an? )?(\\d+[- ](sec(ond)?|page|slide)s? )?(${kind.thing.en})`], options),
    likely(
      [
        kind.thing.en,
        `(${MAKE.en}|do) (me )?(it|one)|(whip|put|knock|kick) (it|one) (up|together|off)|started on (it|one)`,
      ],
      options,
    ),
    surely([`(${MAKE.zh}|${WANTED.zh}).{0,28}?${zh}`], options),
    likely(
      [
        zh,
        anyOf(
          `(${MAKE.zh}|${WANTED.zh})(?=[一几]?[个篇张份条场部段套幅版支]?(出来|起来)?[吧吗呗不]?$)`,
          `(帮我|给我|替我|你来|拜托你)(${MAKE.zh})|做.{1,3}页`,
        ),
      ],
      {
        ...options,
        may: [...options.may, `^.+(?=${kind.thing.zh})`, "你来?|给|出来|.+的$"],
      },
    ),
  ];
}

/** A wish that may be only a thought. */
function pondering({ thing }: TaskKind): Cue {
  const maybe = anyOf(
    "(maybe |perhaps )?(i|we) (should|could|might)|should (i|we)|maybe|how about( we)?",
    "要不要?|也许可以|是不是该|我在考虑|我?打算",
  );
  const cue = exactly([`${thing.en}|${thing.zh}`, maybe, `${MAKE.en}|${MAKE.zh}`], { may: [PIECE] });
  return { ...cue, leeway: { wish: 0, question: 0, bare: 0, telling: 0 } };
}

/** Whatever is drawn is a picture. */
const DRAWING = surely(
  [
    anyOf(
      "(draw|paint|sketch)( me| us)? (an?|some|my|two|three) (?!conclusion|line|bath).+",
      "画一?[只个张幅条朵座棵匹群位].+|给我?画出来|^(帮我|给我)?画.+的.+|p一?[张个只].+",
    ),
  ],
  { may: [SUBJECT], unless: NOT_MAKING },
);

/** A photo that is to move becomes a video. */
const MOVING_PHOTO = surely(
  [
    anyOf(
      "animate (this|these|that|my|our|the|an?) (\\w+ ){0,3}(photo|picture|pic|image|selfie)s?",
      "bring (this|these|that|my|our|the|an?) (\\w+ ){0,3}(photo|picture|pic|image|selfie)s? to life",
      "[让把].*(照片|相片|图片?|自拍)动起来",
    ),
  ],
  { may: [SUBJECT] },
);

/** What a wish says of the thing, for the form or the conversation in which it is made. */
const topicOf = (kind: TaskKind): Record<string, Slot> => ({
  topic: { ...text("$^"), find: (request) => wishedTopic(kind, request) },
});

/** How many are to be made: neither "the third page", "a page for each town" nor "my fifty page thesis" says so. */
const PAGES = new RegExp(
  `(?<!第[^页,]*|[每各][^页份,]*)(${NUMERAL})[- ]?(?:(?:slides?|pages?)\\b(?! (?:per|each|for (?:each|every)|thesis|book|paper|essay|document|pdf)\\b)|页(?!的?(?:论文|书|小说|文[档件])))`,
);

function draftOf({ type }: TaskKind, { topic }: Slots, utterance: Utterance) {
  const { words } = utterance;
  const said = draftOfWish(topic, utterance);
  if (type === "ppt")
    return { ...said, slide_count: readNumeral(PAGES.exec(inPlainSigns(words))?.[1] ?? "0") || undefined };
  return { ...said, ...(type === "video" ? settingsIn(words, {}) : framingOf(words)) };
}

/** A task that is put back to the user as a question, because they only think of it or it has no panel of its own. */
function confirmation(kind: TaskKind): Description {
  const { type, en, zh } = kind;
  return {
    name: `task.confirmation:${type}`,
    about: `have a ${en} made`,
    examples: [`Maybe I should make a ${kind.type === "news" ? "news story" : en}`, `要不要做个${zh}`],
    cues: [
      pondering(kind),
      ...(["moments", "product"].includes(type) ? making(kind) : []),
      ...(["blog", "news"].includes(type) ? makingAny(kind) : []),
    ],
    slots: topicOf(kind),
    answer: (slots, utterance) => ({
      intent: "task.confirmation",
      result_type: "task_confirmation",
      result: {
        params: draftOf(kind, slots, utterance),
        task_type: type,
        handler: `task.${type}.start`,
        name_cn: `${zh}任务`,
        question_cn: `要开始一个「${zh}」任务吗？`,
        question_en: `Shall I start the ${en} task?`,
      },
    }),
  };
}

/** A task that a plain wish starts. */
function start(kind: TaskKind, cues: Cue[], name_cn = `制作${kind.zh}`): Description {
  const { type, en, zh } = kind;
  const name = `task.${type}.start`;
  return {
    name,
    about: `make a ${en}`,
    examples: [`Make a ${en}`, `做一个${zh}`],
    cues,
    slots: topicOf(kind),
    answer: (slots, utterance) => operation("task_action", name, name_cn, draftOf(kind, slots, utterance)),
  };
}

/** Captures the rest of the text, without a request that follows: "waves, can you make one?", "waves and then post it". */
const TO_THE_POINT =
  "(.+?)(?:(?:[,.]? (?:can|could|would) you|[,.] (?:please|that's what)|,? and (?:then )?(?:post|publish|share|send|upload) (?:it|this|that))\\b.*)?$";
const FRAMING = "(?:\\d+秒的?|(?:[竖横方]屏|[竖横][版图])的?)";
/**
 * What is paid for is not ordered by "how do I make a video of waves?", "make a video of waves, but don't start yet" or
 * "make a video of waves if it's free".
 */
const HOLDS_BACK =
  /\b(?:if(?! (?:you can|possible)$)|cost|(?:ask|tell) me|tomorrow|every day)\b|(?:如果|要是)(?!(?:可以|方便)(?:的话)?$)|免费|[明每]天|为什么|^(?:sorry )?(?:no|wait|later)(?: thanks)?$|^how |^我?(?:怎么|如何)|^(?:do )?not (?:now|yet|start|begin|make|do)\b|^先?[别不].*(?:做|开始|急)/;
/** Only a task adds music, whatever is said of it. */
const MUSIC = /\b(?:music|songs?|soundtrack|melody|bgm)\b|音乐|配乐|歌曲/i;
/** "These photos of our wedding" are the user's own, and only a task takes them up. */
const FROM_PICTURES = /\b(?:photos?|pictures?|pics?|images?|selfies?)\b|照片|相片|图片|自拍/i;
const VIDEO_CUES = makingAny(VIDEO);
const LIVE_CUES = [
  ...makingAny(LIVESTREAM),
  likely([ON_AIR, GO_ON_AIR], {
    may: [SUBJECT, "my|now|room|to my .+|一[场下会]"],
    unless: `看.{0,4}[直开]播`,
  }),
];

export const creations: Description[] = [
  {
    name: "media.video.generate",
    about: "have a clip of a named scene generated at once",
    examples: ["Generate a 10-second video of waves", "生成一段 10 秒的海浪的视频"],
    slots: {
      prompt: text(
        `(?:video|clip) (?:of|about|showing) ?${TO_THE_POINT}|视频[:](?:内容是)(.+)|视频:(.+)|` +
          `(?:制作|生成|做|拍)一?[个段条]${FRAMING}*(?:关于)?(.+)的短?视频$`,
      ),
    },
    cues: VIDEO_CUES,
    byRulesOnly: true,
    likeness: "task.video.start",
    answer({ prompt }, utterance) {
      const { words, correction, clauses, chinese } = utterance;
      // A Chinese scene ends before the thing, so "每天晨跑" in it puts nothing off.
      const scene = chinese && prompt ? String(prompt) : "";
      const holdsBack = clauses.some((clause) => HOLDS_BACK.test(clause.words.replace(scene, "")));
      // "A beautiful video" names no scene.
      if (!wishedTopic(VIDEO, utterance) || holdsBack) return null;
      // A voice is only added in a task, and what was corrected is planned with its user: "a clip of a cat, no, a dog".
      const { music_type, voiceover_needed } = settingsIn(words, {});
      if (!prompt || correction || music_type || voiceover_needed) return null;
      if (MUSIC.test(words) || FROM_PICTURES.test(words)) return null;
      return operation("media_action", "media.video.generate", "生成视频", { prompt, ...framingOf(words) });
    },
  },
  {
    name: "live.broadcast.start",
    about: "open a live room under a title that they give",
    examples: ['Host a livestream called "Tea"', "开一场直播，主题是「茶」"],
    slots: {
      title: text(`\\b(?:called|titled|named|about) ?${TO_THE_POINT}|(?:标题|主题|名字)[是叫为:](.+)`),
    },
    cues: LIVE_CUES,
    byRulesOnly: true,
    likeness: "task.livestream.start",
    answer: ({ title }, { chinese }) =>
      title
        ? operation("live_broadcast", "live.broadcast.start", "开启直播", {
            title,
            lang: chinese ? "zh" : "en",
          })
        : null,
  },
  start(MICROFILM, makingAny(MICROFILM)),
  start(VIDEO, [...VIDEO_CUES, MOVING_PHOTO]),
  start(IMAGE, [...makingAny(IMAGE), DRAWING]),
  start(SLIDE_DECK, makingAny(SLIDE_DECK)),
  start(LIVESTREAM, LIVE_CUES, "开直播"),
  ...TASK_KINDS.map(confirmation),
];
