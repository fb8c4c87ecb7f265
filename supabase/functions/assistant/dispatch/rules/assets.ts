import { operation } from "../intents.ts";
import { rule } from "../rule.ts";
import { MY_NUMBER } from "./numberPhrases.ts";

const HEIR = "{number:heir_zumi_number}";
const LOAN = "{amount:loan_amount_usd}";
const GRANTEE = "{number:grantee_zumi_number}";
const FOR_DAYS = "( for {amount:duration_days} days?)?";

const SCOPE_WORDS = { call: /call|通话/i, message: /messag|消息/i, share_qr: /\bqr\b|二维码/i };
const SCOPES_EN = "( for ((calls?|messages?|qr sharing)(, | and )?)+)?";
const SCOPES_ZH = "(,?(用于|仅限)((通话|消息|二维码(分享)?)[、和]?)+)?";

const scopesIn = (words: string) =>
  Object.entries(SCOPE_WORDS).flatMap(([scope, pattern]) => (pattern.test(words) ? scope : []));

export const assetRules = [
  rule(
    [
      `(set( up)?|name|add|choose) (an? |the )?(heir|inheritance) (for|of) ${MY_NUMBER.en}( to ${HEIR})?`,
      `(make|set|name) ${HEIR} (as )?(the heir (of|to|for) ${MY_NUMBER.en}|my heir)`,
      `leave ${MY_NUMBER.en} to ${HEIR}`,
      `[给为]?${MY_NUMBER.zh}(设置|指定)继承人([为是]?${HEIR})?`,
      `(设置|指定)(${MY_NUMBER.zh}的?)?继承人?([为是]?${HEIR})?`,
      `把${MY_NUMBER.zh}(的继承人设置?[为成]|留给|传给)${HEIR}`,
    ],
    (slots) => operation("asset_action", "assets.inheritance.setup", "设置号码继承人", slots),
  ),
  rule(
    [
      `(borrow( ${LOAN}| money)?|(get|take out|apply for) a loan( of ${LOAN})?) (against|on|with|using) ${MY_NUMBER.en}`,
      `(用|拿|抵押)?${MY_NUMBER.zh}(抵押)?(贷款|借款|借钱|借|贷)${LOAN}?`,
    ],
    (slots) => operation("asset_action", "assets.loan.apply", "号码抵押借款", slots),
  ),
  rule(
    [
      `lend ${MY_NUMBER.en}( to ${GRANTEE})?${FOR_DAYS}${SCOPES_EN}`,
      `(let|allow|authori[sz]e) ${GRANTEE} (to )?use ${MY_NUMBER.en}${FOR_DAYS}${SCOPES_EN}`,
      `把?${MY_NUMBER.zh}(授权|借)给(${GRANTEE}|别人|朋友)(使用|用)?(,?{amount:duration_days}天)?${SCOPES_ZH}`,
      `授权(${GRANTEE}|别人|朋友)使用${MY_NUMBER.zh}(,?{amount:duration_days}天)?${SCOPES_ZH}`,
    ],
    (slots, { words }) =>
      operation("asset_action", "assets.subgrant.create", "授权他人使用号码", {
        ...slots,
        scopes: scopesIn(words),
      }),
  ),
];
