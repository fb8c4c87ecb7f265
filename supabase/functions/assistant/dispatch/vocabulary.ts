import { anyOf } from "./words.ts";

// Words that the cues of several topics share.

export const WANT = anyOf(
  "(i|we) (really |just |also |still )?(want|need|prefer|fancy|feel like|could use|would (really |much )?(like|love|prefer|rather))",
  "(can|could|may) (i|we) (please )?(have|get)|(give|get) me",
  "我?(想要|需要)|我?要|我?想|我们来|给我|来",
);

/** Turns a wish into a question about the world, or into work for the language model. */
export const DOUBT = anyOf(
  "why|how(?! (much|many))|explain|learn|understand|mean(s|ing)?|stand for|difference|compare|versus|vs",
  "history of|should (i|we)|whether to",
  "better|worth|safe|risky?|legal|bad|normal|avoid|banks?|think|opinion|pros|advice",
  "tips?|ideas|examples?|tutorial",
  "watch|rent an?|recommend|suggest|summari[sz]e|describe|translate|improve|develop|code|css|write|poem",
  "joke|story about|essay",
  "为什么|为何|怎么|怎样|如何|解释|意思|区别|原理|起源|是否应|该不该|应该|要不要|值不值|划算|安全|习惯",
  "注意|[合违犯]法|靠谱|[能可敢你]信|风险|骗|银行|哪[个种家]好|觉得|好处|坏处",
  "学[习会]?|教程|技巧|推荐|总结一|评价|翻译|开发|代码|提高",
  "防止|[赚挣]钱|写|诗|笑话|什么软件",
);

/** Words that may stand in any request and do not change what it asks for. */
export const COURTESY = anyOf(
  "(can|could|would|will) you( mind)?|would you|(can|could|may|shall) (i|we)|is it possible",
  "is there (a|any) way|any chance( you could)?",
  `help( me)?|let (me|us)|${WANT}|i am (trying|ready|looking|hoping|interested in)`,
  "(i|it) would be (nice|great)|time|go ahead and",
  "for me|right (now|away)|thank you|at the moment|from now on|exactly|really|real quick|by the way",
  "please|kindly|just|now|again|quick(ly)?",
  "asap|actually|maybe|also|too|thanks|ty|lol|hi|hey|hello|ok|okay|well|then|and|me|my|the|an?|some|to|it",
  "them|this|that|one|up|over|here|today|dear",
  "我(准备|打算)|你好|您|请[问你]?|麻烦你?|[你我]?(能不能|可不可以|可以|能否|能)|你?(帮[我忙]?|[替为]我)",
  "我的?|好吗|行吗|好不好|现在|今天|马上|立[刻即]",
  "赶[紧快]|快点?|顺便|直接|重新|谢谢你?|拜托|一[个笔份次张]|不$",
  "[把将个下的了先再就它这那吧呢啊呀吗嘛呗哦啦哈哇呐儿~]",
);

/** Asks for whatever the other clauses spoke of: "set that up", "帮我办一下". */
export const SEE_TO_IT = anyOf(
  "set|do|sort|out|arrange|handle|start|begin|go|take|there|get|done|post|put|down|make|happen|record",
  "register|apply|for|with|that|them|him|her|how|where|i|a hand|so|get started|on|fix|launch",
  "办理?|[弄搞整做去开帮]|处理|设置?|登记|安排|操作|申请|开[始通]|带|手续|也|试试?|[上好]|怎么|在哪里?|孩子|救",
);

/** Who asks how or where to do a thing wants to do it. */
export const WHERE =
  "where (to|(do|can|could|should|would) i)|我?(要|应?该)?[在去从]哪[里儿]?(才?能|才?可以)?";
export const HOW = anyOf(
  `how (to|(do|can|could|should|would) i)|is there a way|${WHERE}`,
  "我?(要|应?该)?(怎么(?![样看这那回说])[办弄]?|怎么样|如何|怎样)(才?能|才?可以)?",
);

export const OPEN = anyOf(
  "(open|bring|pull) up|open",
  "(go|get|jump|navigate|switch|head|(take|bring|pop|send|drop) me|(let|get) me)( back| over)? (in)?to|take me there",
  "show|see|view|check|find|enter|visit|access|browse|(have a |take a |a )?look (at|a?round|through)",
  "where (is|are)|catch (me )?up on",
  "[打点]开|开启|翻出来|进[入去到]?|前往|带我[去到]?|去|回到|跳转到?|跳到|切换?到|调出来?|查[看询查]?|看看?",
  "显示|找(到|出来)?|逛逛?|转转|翻翻|在哪[里儿]?",
);
export const PAGE = "page|screen|tab|section|app('s)?|zumi|那?一?页面?|界面|入口|里面?";

export const LOOK = anyOf(
  "show|tell|give|(check|see|know)( if| whether| on)?|view|list|display|read|count|confirm",
  "(pull|bring|dig) (up|out)|catch up|look( at| up)?|find out|remind|rundown|go through|peek|overview",
  "查[看询查]?|看看?|显示|告诉|知道|好奇|问问?|报我|翻翻?|了解|统计|确认|找出来|核实|[报列核数算]|[调列翻]出来?",
);

/** The small words of a question. They say nothing of what it is about. */
export const QUESTION = anyOf(
  "how (much|many|big|large)|what|which|who|how|is|are|am|do|does|did|have|has|got|there|any|i|in|on|at|of|all",
  "can|where|when|to|for|with|from|like|look(s|ing)?|going|doing|new|current(ly)?|still|left|yet|so far|(this|last) (week|month|year)|these days|lately|recently|already|total",
  "有没有|是不是|多[少高大]|什么|哪[些几]|最近|[这本上]个?[月周]|到底|怎么样|如何|目前|当前|一共",
  "总共|已经|情况|来着|[是有还剩几里面上没都到和了谁新]",
);

export const MINE = "my|mine|our|me|i|我|名下|自己";

export const RELATION = anyOf(
  "员工|合伙人|客[户人]|室友|闺蜜|对象|爱人|老[爸妈伴]|外[公婆]|妈妈?|爸爸?|父母|父亲|母亲|儿子|女儿|孩子",
  "[外孙侄][子女孙甥]|[男女]?朋友|好友|[男女]友",
  "老[婆公师板]|师傅|妻子|丈夫|家人|同[事学桌]|助理|店[员长]|弟弟?|妹妹?|哥哥?|姐姐?|爷爷|奶奶|姥[姥爷]",
  "[叔舅姑姨]|别人|他人|[他她]们?|[小老][王李张刘陈明红赵周]",
);

/** Another person, by relation or by number. */
export const SOMEONE = anyOf(
  "(for |with )?((my|a|our) (best |little |old |big |business |new )?[a-z]+|some(one|body)( else)?|him|her|them|mum|mom|dad|grand[mp]a)",
  `[向对给跟和]?(我的?)?[表堂]?(${RELATION}|\\d{5,11})|\\d{5,11}`,
);

export const DIGITS = "(zumi:? ?)?\\d{5,11}";

/** "号" ends many words that have nothing to do with a number of one's own. */
export const HAO = "(?<!账|账户)号(?![称召码人])|(?<!手机|电话)号码";

/** One particular Zumi number, with or without its digits. */
export const THE_NUMBER = anyOf(
  `((zumi )?number |(zumi)?号码?)?${DIGITS}(这个号码?|号码?)?`,
  "(one of )?(my|our|its|this|that|the) ([\\w']+ ){0,3}numbers?",
  "number(?=[- ](backed|inheritance|loan))",
  `(这个?|那个?|我的?|此|该|名下的?)?(zumi|靓)?(${HAO})`,
);

/** A sum as `respell` leaves it, or one in a currency that the app does not know. */
export const PRICE = "((for|at|of|price|asking) |以|价格|售价|标价|定价|出价)?\\$?\\d[\\d,.]*( quon|[块元])?";
