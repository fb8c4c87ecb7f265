/*
 * Gives the word patterns by which an answer about a video can be read as praise, doubt, a change,
 * or a call to start, redo, show or publish. START, UNDECIDED and CONTINUE are anchored at both
 * ends and fit only when the entire text is such a phrase, while the compiled lists name single
 * words and short phrases. These lists overlap, so WISHES and LITOTES single out phrases whose
 * words would mislead by themselves. Both carry the g flag, which suits replace; with test,
 * lastIndex would carry over from one text to the next. DEED also serves the video brief, which
 * looks for a subject beside such words.
 */
import { COURTESY, SOMEONE } from "../vocabulary.ts";
import { anyOf, compile } from "../words.ts";

// The few words with which people answer while a video is planned, and once it has been shown to them.

const PRAISES = anyOf(
  "love|like|lovely|cute|adorable|beautiful|gorgeous|perfect|great|good|nice|neat|awesome|amazing|cool|fantastic",
  "wonderful|excellent|brilliant|sweet|funny|hilarious|happy|satisfied|pleased|stunning|impressive|best|exactly|nailed it|works|will do|what i (want(ed)?|had in mind)|spot on|well done",
  "喜欢|可爱|好看|漂亮|美|棒|赞|完美|厉害|牛|绝|萌|搞笑|好笑|好玩|有意思|有趣|感动|开心|满意|高级|惊艳|温馨|酷|帅|爱|太像了|笑死|6{3,}",
);
/**
 * Shares its list with WISHES, so a word added to PRAISES is also read as a wish before "if" or
 * "to have", and between 就 and 了. "It would be nice if it rained" turns into "want it rained"
 * there, and "再胖一点就完美了" is cut to "再胖一点", which leaves no praise in either. "这样就完美了" is kept
 * whole, since 这样 before 就 speaks of what is already there.
 */
export const PRAISE = compile(PRAISES);

/** Praises what is not there yet: "I'd love a hat", "it would be nice if it rained", "再胖一点就完美了". */
export const WISHES: [RegExp, string][] = [
  [/\b(i|we) would (really |also |just )?(like|love) to\b/g, ""],
  [/\b(i|we) would (really |also |just )?(like|love)\b/g, "want"],
  [new RegExp(`\\b((it )?would be )?(${PRAISES}) (if|to have)\\b`, "g"), "want"],
  [new RegExp(`(?<![这那][样下次]?|现在|^)就(更|太)?(${PRAISES}|好)了`, "g"), ""],
];

/**
 * 可以 has to stand before 可: an alternation takes the first branch that fits, and 可 would leave 以
 * behind as an unknown word. "没了" and "没有了" belong here because they say that nothing is left to
 * add, although 没 by itself is a word of DOUBT.
 */
export const ASSENT = compile(
  anyOf(
    "yes+|yep|yeah|yup|yay|aw+|sure|ok|okay|fine|right|correct|deal|wow|(ha)+|lol|omg|enough|thank(s| you)?|thx|ty|cheers",
    "keep|done|finished|all set|take it|that is (it|all)",
    "好|行|可以|可|对|嗯|哇塞?|哈|谢谢?|多谢|感谢|辛苦|收下|收到|就[用要]?[这那][样个]?|留[着下]|保留|完成|没有?了|成",
  ),
);

/**
 * Requests for a change count as doubt just as dislike does. The lookarounds keep out words of
 * wonder and emphasis: "never seen", 没见过, 没想到, and the 别 in 特别. "Not bad" holds two of these words
 * and 不错 holds 不, so LITOTES has to be considered along with this list.
 */
export const DOUBT = compile(
  anyOf(
    "no|nope|nah|not|never(?! seen)|so[- ]so|bad|ugly|awful|terrible|weird|wrong|off|hate|meh|boring|strange|disappointed|worse|better",
    "different(ly)?|change|edit|fix|adjust|modify|improve|wait|maybe",
    "不|(?<!特)别|没(?!见过|想到)|难看|丑|差|烂|怪|一般|无聊|失望|讨厌|改|调整?|优化|换|等",
  ),
);

/** Says the opposite of what is in it. */
export const LITOTES = new RegExp(
  anyOf(
    "\\bnot (too |so |half )?bad\\b|\\bcan not be better\\b|\\bno (more |other )?(changes?|problem|thanks|thank you)\\b|\\bnothing( else)?\\b",
    "不错|不赖|没(话说|得说|得挑|问题|毛病)|[没不](用|要|需要?)再?[改变换]了?|不用了?(?=谢|$)",
  ),
  "g",
);

/** A hurried writer leaves the apostrophe out. */
const whole = (text: string) => new RegExp(`^${text}$`.replaceAll("'", "'?"), "i");

/** What is paid for is asked for in so many words: "谢谢，好了" only thanks. */
export const START = whole(
  `((好的?|可以了?|行了?|对|嗯|没有?了|就这样吧?|谢谢(?=.*[始成做拍])|ok|okay|yes|yeah|sure|please|great|perfect|looks good|that's (it|all)|nothing else|thank(s| you))[ ,!]*)*(${anyOf(
    "start|begin|generate|go( go)*( ahead)?|let's (go|do it|start|begin|roll|make it)|(i'm )?ready( to go)?|(make|do|create|generate|shoot|start) (it|that|the video)",
    "可?以?开始(制作|生成|做|拍)?了?(吧?[ ,]?谢谢)?|做|拍|行了|够了|准备好了?|好了?|可以了?|开拍|开工|动手|走起|生成(视频)?",
  )})吧?( now| please)*[ !.~。]*`,
);

/** Whoever is asked what a video is to show may not know yet, and that is no subject. */
export const UNDECIDED = whole(
  `((ok|okay|oh|well|um+|hm+|no|wait|please|sorry|嗯|呃|额|哦|那|我)[ ,.…]*)*(${anyOf(
    "(hold|hang) on( a (sec(ond)?|minute|moment|bit))?|not (yet|now)|(just )?(wait|one|a|give me a)( a)? ?(sec|second|minute|moment|bit)?|(let me|i'll|i need to) think( about it)?",
    "idk|(i )?(don't|do not|dunno)( really)?( know)?( yet)?( what( to (make|do|say|show))?)?|(i have )?no (idea|clue)|(i'm )?not sure( yet)?",
    "(you|u) (decide|choose|pick)|(it's )?up to you|your (choice|call)|surprise me|whatever( you (like|want))?|anything( is fine)?|(don't|do not) (start|begin|make it|do it)( yet| now)?",
    "稍等|等(一?下|等|会儿?)|先?(别|不要|不)(开始|做|急)|还?没(想好|想法|主意)|(让我)?(再|先)?(想想|考虑一?下|想一?下)",
    "随便你?|都(行|可以)|什么都(行|可以)|你(看着办|来?决定|来?定|来?选)|(还|也)?不(知道|清楚|确定|晓得)(做什么|拍什么)?",
  )})[吧呢啊]?[ !.~。…]*`,
);
/**
 * After the verb only 吧, "please" and closing marks may follow. "继续吧。" fits, but "continue the
 * story of my dog" does not, as it brings words of its own.
 */
export const CONTINUE =
  /^(continue|resume|go on|carry on|继续(做|生成)?|接着(做|来)?|恢复)吧?( please)?[ !.~。]*$/i;

/**
 * The branches that end in $ need the end of the text, because what follows would change the
 * meaning: "换一个" asks for another video, "换一个音乐" only for other music. In the same way a bare
 * "again" counts only when it stands alone, since elsewhere it is a mere courtesy.
 */
export const REDO = compile(
  anyOf(
    "redo|regenerate|retry|remake|(try|do|make|generate|render)( it| that| this)? (again|over)|start (over|again)|from scratch|^again$|(do|make|try) another$",
    "((do|make|try|get|have|want|give me|create|generate) )?((another|a (new|different|fresh)) (one|version|take|try|go)|one more( time)?|once more)",
    "重新(生成|做|制作|来|拍|弄)(一?[版次个遍条])?|重[做来拍试弄]|[再另](做|来|拍|生成|试|出|弄)一?[版次个遍条]|换一?(个?版本?|[个条])$",
  ),
);

/**
 * A single 发 begins many other words, such as 发型, so it counts only before a destination or 个, or
 * at the end with at most 吧 or 了 after it. "发朋友圈" and "发吧" both fit.
 */
export const PUBLISH = compile(
  anyOf(
    "publish|post|share|upload|download|export|save|send|release|forward|(put|get) (it|this|that) (up|out|on(line)?)",
    "发布|发出去|分享|上传|传上?[去到]|下载|保存|存[到下]|转发|转给|上架|发(?=[到给个朋抖微小时圈]|[吧了]*$)",
  ),
);
/**
 * People count as places through SOMEONE, so "my sister" or a number of 5 to 11 digits can be
 * where a video goes. The lone 个 is for "发个朋友圈", where it stands between the verb and the place.
 * 朋友圈 comes before 朋友, or 圈 would be left over.
 */
export const PLACE = compile(
  anyOf(
    "everywhere|online|moments?|feed|timeline|story|profile|page|blog|mall|tiktok|instagram|insta|facebook|youtube|wechat|phone|gallery|album|friends?|family|everyone|people",
    "(朋友圈|朋友|时光|动态|博客|商城|抖音|快手|微博|微信|小红书|视频号|手机|相册|本地|群|大家|网|平台|主页)[上里]?|个",
    SOMEONE,
  ),
);

/**
 * 看 needs a lead such as 给我 or 再, because 好看 is praise. The English branch takes in a trailing
 * "once more", which by itself is a cue of REDO: "show it once more" fits here as one phrase.
 */
export const SHOW = compile(
  "(show|see|watch|play|view|replay)( me)?( it| that| this| the video)?( once more| one more time)?|where is|where did( it| the video)? go|(给我|让我|我想|再)+看|再?放|播放|在哪里?|打开",
);

/**
 * Left as source text because COMPARISON builds it in several times. A quality alone is no
 * comparison; it needs a word of degree, as in "too dark" or "亮一点". The forms in "-er" are listed
 * there by their stems, so a new English adjective here does not bring its comparative along.
 */
const LOOK = anyOf(
  "dark|bright|light|small|big|large|tiny|long|short|slow|fast|quick|loud|quiet|noisy|blurry|close|far|high|low|wide|narrow",
  "colou?rful|busy|crowded|shaky|fat|thin|thick|sharp|soft|warm|cold|calm|dramatic|realistic|romantic|modern|serious|cheesy|plain",
  "[大小亮暗黑白快慢长短高低吵静响糊远近密花艳淡浓深浅粗细胖瘦挤乱红蓝绿黄粉假硬软]|清楚|清晰|模糊|活泼|欢快|柔和|真实|浪漫",
);
/** How the video is, and is not to be: "too dark", "亮一点". */
export const COMPARISON = compile(
  anyOf(
    `((a (little )?bit|a little|slightly|kind of|way|much|far) )?(too|a (little )?bit|a little|slightly|kind of|not (so|as|that)|more|less) (${LOOK})`,
    "(bigg|small|larg|bright|dark|light|slow|fast|quick|long|short|loud|quiet|clos|wid|tall|warm|cool|soft|sharp|high|low|old|young|clear|thick|thin|fatt|funni|cut|calm|simpl)er",
    `((?<!不)太|有点|不够|更|再)(${LOOK})|(${LOOK}|可爱|温馨|搞笑)(一点|一些|点儿?|些)`,
  ),
);

/** What may be seen and heard in any video. */
export const THING = compile(
  anyOf(
    "background|music|sound|song|voice|text|words|title|subtitles?|captions?|logo|names?|colou?rs?|light(ing)?|sunlight|sky|scene|shot|camera|angle|face|eyes|hair|mood",
    "person|people|man|woman|girl|boy|end(ing)?|beginning|intro|style|filter|effects?|speed|sunset|sunrise|night|rain|snow|clothes|dress|hat|red|blue|green|yellow|black|white|pink",
    "背景|音乐|配乐|声音|配音|字幕|文字|字|标题|名字|颜色|色调|光线?|灯光|天空|场景|镜头|角度|画面|脸|眼睛|头发|人物|女孩|男孩|主角|结尾|开头|风格|滤镜|特效|节奏|速度|画质",
    "日落|夜景|衣服|裙子|帽子|动作|表情|[红蓝绿黄粉黑白]色",
  ),
);

/**
 * Tells only that music is meant, whereas the list of the same name in the video brief picks its
 * kind. "Another song" is covered as a whole, and REDO does not claim it, since there "another"
 * must be followed by a word such as "one" or "version".
 */
export const MUSIC = compile(
  anyOf(
    "((an)?other|new) (music|song|track)|(background )?music|song|soundtrack|bgm",
    "(一?首)?(背景)?(音乐|配乐|歌曲?|曲子)",
  ),
);

/**
 * The last branch names a place in the film and no voice, so that in "视频里的声音" both 视频里 and 声音 are
 * covered. 的 between them is one of the SMALL_WORDS.
 */
export const VOICE = compile(
  anyOf(
    "((my|own|cloned) )*voice([- ]?over)?|narrat(e|ion)",
    "(我(自己)?的(克隆)?)?(声音|配音|旁白)|(视频|片子?)[里中]面?",
  ),
);

/** What is done to the things in a video, and to many others. */
export const DEED = compile(
  anyOf(
    "make|turn|change|add|put|include|use|give|lose|drop|cut|zoom|adjust|fix|switch|get rid of|remove|delete|take (out|away|off)",
    "should|needs|without|with|want|no|more|less|fewer|too (much|many)|can|could",
    "换掉?|改|变|加上?|去掉|删[掉除]?|减|调|移|用|把|让|戴|穿|不要|(?<!特)别|需要|应该|最好|希望|少|多|能不能",
  ),
);

/** The same, when only the video can be meant. */
export const EXCHANGE = compile(
  "make it|turn it into|change it (in)?to|replace|swap|instead|rather (have|see)|prefer|[换改变]成",
);

/** Words that may stand beside all of these and ask for nothing themselves. */
export const SMALL_WORDS = compile(
  anyOf(
    COURTESY,
    "is|was|are|am|be|i|you|we|they|so|very|much|really|quite|pretty|super|truly|absolutely|totally|bit|a lot|with|of|for|all|as|at|in|on",
    "have|has|do|did|been|job|ai|work|video|clip|film|version|result|looks?|looking|turned out|came out|what|how|there|something|everything|than|any|too|even|if|think|guess|about",
    "视频|短片|片子?|版本?|效果|拍|看|来|做|很|太|真|超|挺|非常|特别|蛮|还|最|多|我|你|是|有|得|也|都|极|死|爆|嘞|滴|想|要|样|一?[点些]|几|怎么|觉得|感觉|的|起来|出来|到|为|帮|一?[遍次]",
  ),
);
