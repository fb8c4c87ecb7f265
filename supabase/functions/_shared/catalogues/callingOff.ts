/*
 * Tells whether a message does nothing but call off the current task, in English or Chinese. The
 * text is brought to one spelling, then a single anchored pattern has to cover it from end to end,
 * so "cancel my flight" does not pass.
 */
import { toSimplified } from "./simplified.ts";

const LEADS_IN =
  "((ok(ay)?|oh|ah|hm+|um+|wait|no|nah|nope|sorry|please|actually|just|嗯|哦|唉|哎|等等|不好意思|其实|那就?|还是|先)[ ,.…]*)*";
const THING =
  "(video|clip|film|movie|picture|image|poster|drawing|slides?|deck|presentation|(live)?stream|broadcast|task|idea|(whole )?thing)";
const MADE = "视频|影片|图片?|海报|直播|ppt|简报|幻灯片|微电影";
const CALLS_OFF = [
  `(forget|drop|scrap|skip|ditch|cancel|stop|never ?mind)( about)? (the|this|that|my) ${THING}`,
  `(do not|don'?t) (make|do|create|draw) (it|this|that|(an?|the|this|that|my) ${THING})( any ?more)?`,
  `(那个?|这个?)?(${MADE}|任务)就?(算了|不用?[做弄拍搞要画开]了)`,
  "(cancel|stop|quit|exit|abort)( it| this| that| everything)?( (the |this |my )?(video|task))?",
  "never ?mind|nvm|forget (it|this|that|about it)|drop it|call it off|actually,? no|(i|i've|i have) changed my mind",
  "(i )?(do|did)( not|n'?t) (want|need|ask for) (it|this|that|a video)( any ?more)?|let'?s not|(go )?back",
  `算了|作罢|取消(掉|它|任务|${MADE})?|(退出|结束|放弃)(任务)?|停|停[止下掉]来?|我?(改变?主意|反悔)了|当我没说|返回`,
  `我?(没(想|要|说要?)|不是[想要])(做|弄|拍|搞)(${MADE})`,
  `我?(别|不|不想|不用)再?(做|弄|拍|搞|要|画)(${MADE}|这个|它)?了`,
].join("|");

const TASK_EXIT_PATTERN = new RegExp(
  `^${LEADS_IN}((${CALLS_OFF})吧?[ ,]*)+[ ,]*(please|thanks|thank you|谢谢)?[ !.~。…]*$`,
  "i",
);
/**
 * Checked before the pattern runs, which keeps its nested repetitions away from long texts.
 */
const LONGEST = 60;

/** Whether a text only says that what is going on should end: "cancel", "算了". */
export function callsOff(text: string): boolean {
  // NFKC makes full-width letters and commas plain but leaves the curly apostrophe, which the
  // patterns spell straight.
  const plain = toSimplified(text.normalize("NFKC")).replaceAll("’", "'").trim();
  return plain.length <= LONGEST && TASK_EXIT_PATTERN.test(plain);
}
