import { unknownIn } from "./cue.ts";
import { LIVESTREAM, type TaskKind } from "./taskKinds.ts";
import type { Utterance } from "./utterance.ts";
import { isOnlySetting } from "./video/videoBrief.ts";
import { COURTESY } from "./vocabulary.ts";
import { anyOf, compile, countWords } from "./words.ts";

const PIECE = "一?[几]?[个张份条段部套场篇幅支]";
/** How the thing is to be, which says nothing of what it shows. */
const PLAIN = anyOf(
  "an?|the|some|my|our|short|quick|little|small|new|nice|simple|cute|vertical|square|\\d+[- ]?(s|sec(ond)?|minute|slide|page)s?",
  "短(?!视频|片)|小(?=视频|电影|短|海报|$)|简单的?|新的?|\\d+(秒钟?|分钟|页)的?|[竖横方]屏的?",
);
const DEED = "制作|生成|创作|设计|准备|来|要|[做拍弄搞整写录剪赶编p]";
/** Words that may stand in a wish and say nothing of what is to be made of it. */
const WISH = [
  COURTESY,
  PLAIN,
  "make|making|made|create|generate|produce|shoot|film|record|design|draw|paint|sketch|build|prepare|craft|do|done|need|turn|into|(put|knock|whip|cook|set|throw)( (up|together))?",
  "i|we|us|that|something|like|with|for|of|out|up|maybe|perhaps|should|could|might|how|about|time|idea|story|notes|photos|have|together|tomorrow|tonight",
  `${DEED}|${PIECE}|画|我们?|[想帮给把成用这些有再并]|要不要?|也许|是不是该|考虑|打算|策划|怎么|照片|故事|报告|左右|明天|今晚|的`,
].map(compile);
/** A poster or a logo is more than the picture of something, and stays in the topic. */
const PICTURE = "images?|pictures?|pic|photo|drawing|painting|illustration|图片?|画|插[画图]";

/** Each captures the topic. The first that fits is taken. */
const phrasesFor = (thing: string, anyThing: string) => [
  `(?:^|\\b(?:${PLAIN}) )(?:${thing})(?: together)?(?:: ?| (?:of|about|on|showing|featuring|explaining|introducing|called|titled) )(?<topic>.+)$`,
  `\\b(?:draw|paint|sketch)(?: me| us)? (?<topic>.+)$`,
  `\\b(?<topic>(?:an?|some|my|our|\\d+) (?:[\\w'-]+ ){0,5}?(?:${anyThing})\\b.+|(?:an?|some|my|our) (?!(?:${PLAIN}) ?(?:${anyThing}))(?:[\\w'-]+ ){1,5}?(?:${anyThing}))$`,
  "(?:主题|内容)[是:](?<topic>.+)$",
  `(?:${thing})(?:[,:]?(?:关于|有关|介绍|讲述?|展示)|[,:] ?)(?<topic>.+)$`,
  `(?:关于|有关|介绍|讲述?)(?<topic>.+?)的?(?:${thing})`,
  ...[`${DEED}|画`, "^"].flatMap((start) => [
    `(?:${start})(?:${PIECE})?(?:${PLAIN})*(?<topic>[^a-z ,][^,]*?)的?(?:${thing})$`,
    `(?:${start})(?:${PIECE})?(?<topic>[^a-z ,][^,]*(?:${anyThing}))$`,
  ]),
  `画(?:一?下|一?[张幅个]|[只朵])?(?<topic>.+)$`,
];

/** What a text wants the thing to show or to be about. Undefined when it only wishes for the thing. */
export function wishedTopic(
  kind: TaskKind,
  { said, words, clauses, chinese }: Utterance,
): string | undefined {
  const anyThing = `${kind.thing.en}|${kind.thing.zh}`;
  const saysMore = (part: string) =>
    countWords(unknownIn(part.toLowerCase(), [compile(anyThing), ...WISH])) > 0;
  if (kind === LIVESTREAM || !clauses.some((clause) => saysMore(clause.words))) return;

  // The opening that was taken off may have ended within a word: "给我们店做个…".
  const text = /^[们的]/.test(words) ? said : words;
  const phrases = phrasesFor(kind.type === "image" ? PICTURE : anyThing, anyThing);
  const topic =
    phrases.map((phrase) => new RegExp(phrase, "i").exec(text)?.groups?.topic ?? "").find(saysMore) ?? text;
  // A length or a format has a field of its own.
  const parts = topic.split(/, ?/).filter((part) => !isOnlySetting(part));
  return parts.join(chinese ? "，" : ", ") || undefined;
}
