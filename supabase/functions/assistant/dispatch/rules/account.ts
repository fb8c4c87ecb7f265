import { operation } from "../intents.ts";
import { ASK, HOW, rule } from "../rule.ts";

// Questions about the user's own account. The client reads the figures, so that they are never stale.

const query = (handler: string, name: string, params?: object) => () =>
  operation("inline_complete", handler, name, params);

const nominations = (role: string) => query("vip.nominations.query", "查询 VIP 推荐记录", { role });

const NEXT_LEVEL = "(the next (vip )?level|vip|cv|v[123]?)";

export const accountRules = [
  rule(
    [
      `${HOW.en}${ASK.en}(my |the )?(current |remaining )?((wallet|quon|account) )?balance( (of|in) my (wallet|account))?( today| check)?|${ASK.en}my (money|quons?)`,
      `${ASK.en}how (much|many)( money| cash| quons?| coins)? ((do )?i have|have i got|i've got)( left)?( in my (wallet|account))?`,
      "how (much|many)( money| quons?)? (is|are)( left)? in my (wallet|account)|how much (money|quon) is left",
      "how much is my balance|(tell me|know) what my balance is|what('?s| is)( left)? in my wallet",
      "do i have any (money|quons?)( left)?",
      `${HOW.zh}${ASK.zh}(我的?)?(现在|当前|目前)?的?(钱包|账户|账号|quon)?里?的?余额(查询|(是|还有|还剩|剩|有)?多少钱?了?)?`,
      `${ASK.zh}我?(现在)?(还有|还剩下?|剩|有)(多少个?|几个)(quon|余额)|${ASK.zh}(我(现在)?(还有|还剩下?|有)|还剩)多少钱`,
      `${ASK.zh}(我的?)?(钱包|账[户号]?)(里面?|上)?(现在)?((还有|还剩下?|剩|有)多少(钱|quon|余额)?|还?有钱)`,
    ],
    query("wallet.balance.query", "查询钱包余额"),
  ),
  rule(
    [
      `${ASK.en}((my )?(current )?(vip|member(ship)?)|my( current)?) (status|level|rank|tier)`,
      "(what|which) (vip )?level am i( at| on)?|am i (a )?vip",
      `${ASK.zh}(我的?)?(现在|当前)?的?(vip|会员)(等级|状态|级别)(是什么|是多少|怎么样)?`,
      `${ASK.zh}我的等级(是什么|是多少)?|我(现在)?是((什么|几级)?(等级|级别|vip|会员)|vip几级?)`,
    ],
    query("vip.status.query", "查询 VIP 状态"),
  ),
  rule(
    [
      `${ASK.en}my (vip )?(team|circle|downline)( size| structure)?`,
      "how (big is|many (people|members) are in) my (team|circle)",
      `${ASK.zh}我的?(团队|商圈)(结构|情况|成员|人数|有多少人|有几个人)?`,
    ],
    query("vip.team.query", "查询我的团队"),
  ),
  rule(
    [
      `how (to|do i|can i) (reach|get to|become( a)?|upgrade to|get promoted to) ${NEXT_LEVEL}`,
      `${HOW.en}((upgrade|raise) my (vip( level)?|level)|level up)|(give me )?(some )?vip (advice|tips)`,
      `(how far am i from|what do i need (for|to reach)) ${NEXT_LEVEL}`,
      "我?(怎么|如何|怎样)(才能|才可以)?(升级|晋升|提升|成为|升)到?(我的)?(vip|会员|下一级|cv|v[123]?)(等级)?",
      "我?(距离?|离)(下一级|升级|晋升|cv|v[123]?)还差多少|(vip(升级|晋升)|晋升)建议",
    ],
    query("vip.advice.query", "VIP 晋升建议"),
  ),
  rule(
    ["who(m)? (have|did) i nominated?", "我(推荐|提名)[了过]谁", `${ASK.zh}我发起的(推荐|提名)`],
    nominations("as_nominator"),
  ),
  rule(
    ["who (has )?nominated me", "谁(推荐|提名)[了过]我", `${ASK.zh}我收到的(推荐|提名)`],
    nominations("as_nominee"),
  ),
  rule(
    [`${ASK.en}my (vip )?nominations`, `${ASK.zh}(我的)?(vip)?(推荐|提名)记录|${ASK.zh}我的(vip推荐|提名)`],
    nominations("all"),
  ),
];
