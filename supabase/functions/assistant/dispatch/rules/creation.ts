import { type Intent, operation } from "../intents.ts";
import { type Rule, rule } from "../rule.ts";
import { TASK_KINDS, type TaskKind } from "../taskKinds.ts";
import { framingOf } from "../video/videoBrief.ts";

const MAKE_EN = "(make|create|generate|shoot|record|produce)( me)?";
const MAKE_ZH = "(制作|生成|做|拍摄?|录制?|来)(一?[个段条])?";
const LIVE_EN = "(go live|(start|open|host|begin) (a |my )?(live ?stream|live broadcast))";
const LIVE_ZH = "(开播|直播|(开始|开启|发起|开|做)(一?[个场])?直播)";

/** A wish that may be only a thought is put back to the user as a question. */
function confirmationRule({ type, en, zh, request }: TaskKind): Rule {
  return rule(
    [
      `(maybe |perhaps )?(i|we) (should|could|might) (${request.en})`,
      `(should (i|we)|maybe|how about( we)?) (${request.en})`,
      `(要不要?|也许可以|是不是该|我在考虑|我?打算)(${request.zh})`,
      request.en,
      request.zh,
    ],
    (): Intent => ({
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
  );
}

export const creationRules = [
  rule(
    [
      `${MAKE_EN} an? ((\\d+[- ]?(s|seconds?)|vertical|horizontal|square|short) )*(video|clip) (of|about|showing) ?{text:prompt}`,
      `${MAKE_ZH}(\\d+秒的?|[竖横方]屏的?)*视频[:,](内容是)?{text:prompt}`,
      `(制作|生成|做|拍)一?[个段条](\\d+秒的?|[竖横方]屏的?)*(?!\\d+秒|[竖横方]屏)(关于)?{text:prompt}的视频`,
    ],
    ({ prompt }, { words }) =>
      operation("media_action", "media.video.generate", "生成视频", { prompt, ...framingOf(words) }),
  ),
  rule(
    [
      `${LIVE_EN},? (called|titled|named|about) ?{text:title}`,
      `${LIVE_ZH},?(标题|主题|名字)(是|叫|为|:){text:title}`,
    ],
    ({ title }, { chinese }) =>
      operation("live_broadcast", "live.broadcast.start", "开启直播", { title, lang: chinese ? "zh" : "en" }),
  ),
  rule(
    [`${MAKE_EN} an? (short )?video|start a video task`, `${MAKE_ZH}(\\d+秒的?|[竖横方]屏的?)*短?视频`],
    () => operation("task_action", "task.video.start", "制作视频"),
  ),
  rule([LIVE_EN, LIVE_ZH], () => operation("task_action", "task.livestream.start", "开直播")),
  ...TASK_KINDS.map(confirmationRule),
];
