// Words that the cues of several topics share. Where one alternative begins another, the longer stands first.

export const WANT =
  "i (really |just |also )?(want|need|would (like|love|prefer|rather))|(give|get) me|我?(想要|需要)|我?要|我想|我们来|给我|来";

/** Marks a clause as the speaker's own wish. */
export const WISH =
  "please|^(can|could|would) (you|i)|^i (really |just |also )?(want|need|would (like|love|rather))|^help me|^let (us|me)|^(get|give) me|" +
  "帮[我忙]|^(请|麻烦|我?想(?![到起知不])|我要|我需要|[给替]我|你?(能不能|可不可以))|^(能|可以).+[吗不]$";

/** Turns a wish into a refusal, or into a question about the world. */
export const DOUBT =
  "not|never|no|stop|without|why|what|whether|if|who|explain|know|learn|understand|mean(s|ing)?|" +
  "should|better|best|worth|safe|legal|bad|people|banks?|about|tell|think|talk|compare|avoid|" +
  "watch|read|recommend|suggest|summari[sz]e|review|rate|translate|delete|keep|build|improve|less|[违犯]法|写|设计|开发|提高|防|看|推荐|总结|评价|翻译|介绍|讲|聊|删|夸|" +
  "[别没谁]|(?<![能可])不|为什么|什么|解释|知道|了解|学|意思|是否|应?该|划算|安全|合法|靠谱|风险|银行|哪[个种家]";

/** Marks a clause as telling: it has a subject of its own, lies in the past, or passes a judgement. */
export const TELLING =
  "^(i|you|he|she|we|they|it|my|your|his|her|our|their|the|this|that|there|some(one|body)|every(one|body)|[a-z]+ing)|" +
  "(?<=[a-z] )(is|are|was|were)(?! (my|the|in|there) )|[a-z]{3,}ed (?=an? |my |the )|yesterday|already|ago|always|" +
  "^([你他她别]|我们|我?的?([爸妈哥姐弟妹老]|朋友|同[事学]|儿子|女儿))|昨[天晚]|去年|以前|上次|已经|刚|一直|总是|听说|被|是[几在]|" +
  "(?<![通不])过(?![来去期户])|(?<!认)真|[很太挺]|特别|比较|越来越|得(?!怎)|^我.*了";

/** Words that may stand in any request and do not change what it asks for. */
export const COURTESY =
  "(can|could|would|will) you( mind)?|(can|could|may) (i|we)|is it possible|is there (a|any) way|any chance( you could)?|help( me)?|let (me|us)|" +
  `${WANT}|i am (trying|ready|looking|hoping|interested in)|(i|it) would be (nice|great)|time(?= to)|go ahead and|for me|right (now|away)|thank you|` +
  "at the moment|from now on|exactly|really|real quick|by the way|please|kindly|just|now|again|quickly|asap|actually|maybe|yo|" +
  "also|too|thanks|hi|hey|hello|ok|okay|well|then|and|me|my|the|an?|some|to|" +
  "我(准备|打算)|你好|请[问你]?|麻烦你?|[你我]?(能不能|可不可以|可以|能否|能)|你?(帮[我忙]?|[替为]我)|我的|想|好吗|行吗|好不好|" +
  "现在|马上|立[刻即]|赶紧|快点?|顺便|直接|重新|谢谢|拜托|一[个笔份次]|(?<=能.+)不$|[把将个下的先再就那吧呢啊呀吗嘛呗哦啦哈哇呐~]";

/** Who asks how or where to do a thing wants to do it. */
export const HOW =
  "(how|where) (to|(do|can|could|should) i)|is there a way|我?(要|应?该)?(怎么[样办弄]?|如何|怎样|[在去从]?哪[里儿]?)(才?能|才?可以)?";

export const OPEN =
  "(open|bring|pull) up|open|(go|get|jump|navigate|switch|head|take me|bring me)( back)? (in)?to|" +
  "show|see|view|check|find|enter|visit|access|browse|look at|where (is|are)|" +
  "打开|进入?|前往|带我[去到]|去|回到|跳转?到|切换到|查[看询查]?|看看?|显示|找到?|逛逛?|在哪[里儿]?";
export const PAGE = "page|screen|tab|section|页面?|界面";

export const LOOK =
  "show|tell|(check|see|know) (if|whether)|check( on)?|see|know|view|list|(pull|bring) up|look (at|up)|find out|remind|查[看询查]?|看看?|显示|告诉我|知道";

/** The small words of a question. They say nothing of what it is about. */
export const QUESTION =
  "how (much|many|big|large)|what|which|who|how|is|are|am|do|does|did|have|has|got|there|any|i|in|on|at|of|" +
  "current(ly)?|still|left|yet|so far|today|this (week|month|year)|lately|recently|already|total|" +
  "有没有|是不是|多[少高大]|(?<!为)什么|哪些|最近|[这本]个?[月周]|到底|怎么样|如何|目前|当前|一共|总共|已经|情况|[我是有还剩几啥里面上了没都到]";

const RELATION =
  "员工|合伙人|客户|室友|闺蜜|对象|老[爸妈]|外[公婆]|妈妈?|爸爸?|父母|父亲|母亲|儿子|女儿|孩子|孙[子女]|[男女]?朋友|好友|老[婆公师板]|妻子|丈夫|家人|同[事学]|助理|" +
  "弟弟?|妹妹?|哥哥?|姐姐?|爷爷|奶奶|别人|他人|[他她]们?|[小老][王李张刘陈明红]";

/** Another person, by relation or by number. */
export const SOMEONE =
  "(for |with )?((my|a|our) (best |little |old |big |business |new )?(?!(zumi |phone )?number)[a-z]+|some(one|body)( else)?|him|her|them)|" +
  `[向对给跟和]?(我的?)?(${RELATION}|\\d{5,11})|\\d{5,11}`;

export const DIGITS = "(zumi:? ?)?\\d{5,11}";

/** One particular Zumi number, with or without its digits. */
export const THE_NUMBER =
  `((zumi )?number |(zumi)?号码?)?${DIGITS}(这个号码?|号码?)?|(one of )?(my|this|that|the) (old |spare |lucky |other |extra |second )?(zumi )?numbers?(?! (of|one) )|` +
  "(这个?|那个?|我的?|此|该)(zumi)?靓?号码?|zumi号码?|号码|靓号|(?<=[把的卖个])号";
export const IT = "it|(this|that)( one)?|它|[这那]个";

export const PRICE =
  "((for|at|of|price|asking) |以|价格|售价|标价|定价|出价)?\\$?[\\d,.]+ ?(usd|dollars?|bucks|quon|美[元金]|[块刀元])?";
