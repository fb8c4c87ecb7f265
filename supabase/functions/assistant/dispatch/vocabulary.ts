// Words that the cues of several topics share. Where one alternative begins another, the longer stands first.

export const WANT =
  "i (really |just |also )?(want|need|would (like|love|prefer))|(give|get) me|我?(想要|需要)|我?要|我想|给我|来";

/** Marks a clause as the speaker's own wish. */
export const WISH =
  "please|^(can|could|would) (you|i)|^i (really |just |also )?(want|need|would like)|^help me|^let us|" +
  "帮我|^(请|麻烦|我?想(?![到起知])|我要|我需要|你?(能不能|可不可以))";

/** Turns a wish into a refusal, or into a question about the world. */
export const DOUBT =
  "not|never|no|stop|without|why|what|whether|if|who|explain|know|learn|understand|mean(s|ing)?|" +
  "[别没]|(?<![能可])不|为什么|什么|解释|知道|了解|学|意思|是否";

/** Words that may stand in any request and do not change what it asks for. */
export const COURTESY =
  "(can|could|would|will) you( mind)?|(can|could|may) (i|we)|is it possible|help( me)?|let (me|us)|" +
  `${WANT}|i am (trying|ready|looking|hoping|interested in)|(i|it) would be (nice|great)|time(?= to)|go ahead and|for me|right (now|away)|thank you|` +
  "please|pls|kindly|just|now|again|quickly|also|too|thanks|hi|hey|hello|ok|okay|well|then|and|me|my|the|an?|some|to|" +
  "你好|请[问你]?|麻烦你?|[你我]?(能不能|可不可以|可以|能否|能)|你?(帮[我忙]?|[替为]我)|我的|想|好吗|行吗|好不好|" +
  "现在|马上|赶紧|快点?|谢谢|一个|[把将个下的先再就那吧呢啊呀吗嘛呗哦~]";

/** Who asks how or where to do a thing wants to do it. */
export const HOW =
  "(how|where) (to|(do|can|could|should) i)|is there a way|我?(要|应?该)?(怎么样?|如何|怎样|[在去从]?哪[里儿]?)(才?能|才?可以)?";

export const OPEN =
  "(open|bring|pull) up|open|(go|get|jump|navigate|switch|head|take me|bring me)( back)? (in)?to|" +
  "show|see|view|check|find|enter|visit|access|browse|look at|where (is|are)|" +
  "打开|进入?|前往|带我[去到]|去|回到|跳转?到|切换到|查[看询查]?|看看?|显示|找到?|逛逛?|在哪[里儿]?";
export const PAGE = "page|screen|tab|section|页面?|界面";

export const LOOK =
  "show|tell|check|see|know|view|list|look (at|up)|find out|查[看询查]?|看看?|显示|告诉我|知道";

/** The small words of a question. They say nothing of what it is about. */
export const QUESTION =
  "how (much|many|big|large)|what|which|who|how|is|are|am|do|does|did|have|has|got|there|any|i|in|on|at|of|" +
  "current(ly)?|still|left|yet|so far|today|lately|recently|already|total|" +
  "有没有|是不是|多少|什么|哪些|怎么样|如何|目前|当前|一共|总共|已经|情况|[我是有还剩几啥里面上了没都到]";

const RELATION =
  "妈妈?|爸爸?|父母|父亲|母亲|儿子|女儿|孩子|孙[子女]|[男女]?朋友|好友|老[婆公师板]|妻子|丈夫|家人|同[事学]|助理|" +
  "弟弟?|妹妹?|哥哥?|姐姐?|爷爷|奶奶|别人|他人|[他她]们?|[小老][王李张刘陈明红]";

/** Another person, by relation or by number. */
export const SOMEONE =
  "(for )?((my|a|our) (best |little |old )?(?!(zumi |phone )?number)[a-z]+|some(one|body)( else)?|him|her|them)|" +
  `[向对给跟和]?(我的?)?(${RELATION}|\\d{5,11})|\\d{5,11}`;

export const DIGITS = "(zumi:? ?)?\\d{5,11}";

/** One particular Zumi number, with or without its digits. */
export const THE_NUMBER =
  `((zumi )?number |(zumi)?号码?)?${DIGITS}(这个号码?|号码?)?|(one of )?(my|this|that|the) (old |spare |lucky )?(zumi )?numbers?|` +
  "(这个?|那个?|我的?|此|该)(zumi)?靓?号码?|zumi号码?|号码|靓号|(?<=把)号";
export const IT = "it|(this|that)( one)?|它|[这那]个";

export const PRICE =
  "((for|at|of|price|asking) |以|价格|售价|标价|定价|出价)?\\$?[\\d,.]+ ?(usd|dollars?|bucks|quon|美[元金]|[块刀元])?";
