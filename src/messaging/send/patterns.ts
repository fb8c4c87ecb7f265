import { normalizeFullWidth } from "@/core/language/fullWidth";
import type { TaskType } from "@/studio/tasks/chatTask";

const MICROFILM_PATTERN =
  /微电影|小电影|短片|微影|拍一?部?电影|做一?部?电影|拍一?部?微?电影|microfilm|short\s*film|make\s*(a\s*)?(short\s*)?(film|movie)/i;

// A video call is no creation task.
const VIDEO_PATTERN =
  /(?:我要(做|拍|生成|来个)?视频|想(做|拍|生成)?视频|做个视频|拍个视频|来个视频|生成视频|切换到视频|切到视频|改成视频|换成视频|switch\s*to\s*(a\s*)?video|make\s*(a\s*)?video|create\s*(a\s*)?video|generate\s*(a\s*)?video|i\s*want\s*(a\s*)?video)(?!\s*calls?\b|通话|电话)/i;

const IMAGE_PATTERN =
  /(?:画|做|设计|弄|搞|生成|帮.{0,5}做|create|draw|make|design).{0,5}(?:一张|一幅|一只|一个|个|张|幅|份)?\s*(?:图|画|广告图|海报|插画|图片|封面|配图|picture|image|drawing|poster|banner|illustration)|画一(?:张|幅|只|个)|图片生成|插画/i;

const PPT_PATTERN =
  /(?:做|创建|生成|帮.{0,5}做|制作|准备|起草|想.{0,3}做|我要.{0,5}做?|再.{0,5}做?|重新.{0,5}做?|换.{0,3}个?|另.{0,3}做|写.{0,5}个?|create|make|generate|build|prepare|draft|i\s*want|another|new).{0,10}(?:个|份|场|套)?\s*(?:P\s*P\s*T|幻\s*灯\s*片|演\s*示\s*文\s*稿|提\s*案|路\s*演|presentation|deck|slides?)|做.{0,5}(?:复盘|年终总结)演讲|帮.{0,5}上台|路演PPT/i;

const LIVESTREAM_PATTERN =
  /我要(开|做|去)?直播|想(开|做|去)?直播|开个直播|做个直播|来个直播|切换到直播|切到直播|改成直播|换成直播|开播|直播一下|switch\s*to\s*(a\s*)?livestream|start\s*(a\s*)?(livestream|live\s*stream)|go\s*live|i\s*want\s*to\s*(go\s*live|livestream)/i;

export const TASK_EXIT_PATTERN =
  /^(退出任务|不做了|取消任务|结束任务|exit\s*task|cancel\s*task|nevermind|never\s*mind)\s*[!.！。]?$/i;

export const EXPRESS_TRIGGER_PATTERN = /我想表达(祝福|感谢|告白|道歉|鼓励自己|回忆)/;

export const REGENERATE_PATTERN = /^(重新生成|重生成|重做|再来一次|再生成一次|regenerate|redo)\s*[!.！。]?$/i;

export const ATTACHMENT_WORDS_PATTERN =
  /附件|上传|按这个|参考|根据|利用|这些文件|我传的|我上传|这张|这些|attachment|uploaded|reference|based on/i;

const VIDEO_START_PATTERN =
  /^(开始制作吧?|开始吧?|做吧|做|行了|够了|准备好了?|好了?|可以了?|go|start|let'?s\s*go|let'?s\s*do\s*it|ready)\s*[!.！。]?$/i;

const LEADING_ASSENT = /^(好的?|可以|行|对|嗯|ok|okay|yes|great)\s*[,，!！]\s*/i;

/** "好的，开始吧" asks for the same as "开始吧". */
export const startsVideo = (text: string) =>
  VIDEO_START_PATTERN.test(text.trim().replace(LEADING_ASSENT, ""));

export const BUY_NUMBER_PATTERN =
  /帮我?(买|购买)|买(这|那|此|该|个)?(号|号码)|购买(这|那|此|该)(个)?号码|想买这个|i\s*want\s*to\s*buy|buy\s*(this|that|it)/i;

export const ELEVEN_DIGITS_PATTERN = /\b\d{11}\b/;

/** A text that fits several gets the first. */
const LAUNCH_PATTERNS: [TaskType, RegExp][] = [
  ["microfilm", MICROFILM_PATTERN],
  ["video", VIDEO_PATTERN],
  ["image", IMAGE_PATTERN],
  ["ppt", PPT_PATTERN],
  ["livestream", LIVESTREAM_PATTERN],
];

export function detectTaskType(text: string): TaskType | null {
  const normalized = normalizeFullWidth(text);
  return LAUNCH_PATTERNS.find(([, pattern]) => pattern.test(normalized))?.[0] ?? null;
}
