/** Matches a word in whole, one that begins with a stem, or signs, which no blanks part from others. */
const anyOf = ({ words, stems, signs }: Record<"words" | "stems" | "signs", string[]>) =>
  new RegExp(
    `(?<![\\p{L}\\p{M}])(?:(?:${words.join("|")})(?![\\p{L}\\p{M}])|(?:${stems.join("|")}))|${signs.join("|")}`,
    "iu",
  );

/** Talk of money, or of what costs some. It leaves open which sum is meant, unless one is named. */
export const MONEY_TALK = anyOf({
  words: [
    "pa(?:y|ys|id|ying|yable|yments?)|pric(?:e|es|ed|ing)|costs?|invoices?|bills?|fees?|charg(?:e|es|ed|ing)|dues?|duty",
    "money|cash|funds?|coins?|tokens?|broke|skint|purse|wallets?|banks?|banking|cards?|accounts?|iban|balance|bets?",
    "deposits?|loans?|lend|ow(?:e|es|ed|ing)|debts?|outstanding|overdue|rent|lease|salary|wages?|tax(?:es)?|tips?|split",
    "wire|buy|sell|sold|sales?|orders?|offers?|deals?|tickets?|vouchers?|stakes?|shares?|prizes?|winner|worth|cheap|afford",
    "how much(?! (?:i|we|they|he|she))|top(?:ping)?[- ]?up|short (?:this|until|on|of)|(?:chip|pitch|throw) in|go halves|small sum",
    "(?:cover|spot|front|treat|tide|back|advance|help) (?:me|us|my|our|the|it|him|her|them)",
  ],
  stems: [
    "refund|borrow|transfer|purchas|reimburs|expens|donat|contribut|collecti|sponsor|fundrais|charit|invest|budget|remit",
    "arrears|mortgage|insur|subscri|renew|settle|inherit|lotter|crypto|treasur|reload|gift|paypal|venmo|zelle|revolut|alipay",
    "dinero|plata|argent|geld|soldi|dinheiro|paga|pago|prest[aáeo]|prêt|emprest|factur|fattur|fatur|rechnung|virement",
    "bonific|überweis|compra|acheter|vend[eor]|kauf|verkauf|preis|preço|precio|prezzo|prix|zahl|bezahl|leih|konto",
    "cuánto|combien|quanto|wie ?viel|деньг|денег|плат|оплат|заплат|займ|одолж|долг|сч[её]т|перевод|перевед|купи|прода|сколько",
  ],
  signs: [
    "[钱錢款费費价價债債借贷貸垫墊付汇匯账賬帐帳税稅租买買卖賣赚賺挣掙薪捐欠股押奖獎凑湊]|便宜|多少|[转轉打](?:我|给|給|过|過)",
    "刷.{0,3}卡|[卡账][号號]|[银銀]行|[充续續].{0,3}[值话話]|[话話]费|尾款|[红紅]包|[周週][转轉济濟]|支援|救急|[资資赞贊]助|[众眾][筹籌]|份子",
    "手[头頭]|投[资資]|报销|報銷|[结結](?:一下|算)|[订訂][单單]|代[购購]|[请請]客|[定订訂]金|[买買埋][单單]|[发發]票|保[险險]|[这這]批[货貨]",
    "お金|支払|払|振込|貸|請求|買|売|値段|いくら|口座|돈|결제|송금|빌려|입금|계좌|가격|얼마",
  ],
});

/** Asks for the owner's leave, promise, signature or good name. */
export const ASKS_CONSENT = anyOf({
  words: [
    "yes|terms|polic(?:y|ies)|signs?|signed|signing|initial|behalf|nod|go ahead|green light|on board|willing|in favou?r",
    "your (?:names?|photos?|pictures?|number|address|details|data|records?|passport|login|password|id|word|vote|decision|okay|ok)",
    "(?:fine|ok|okay|happy|good|all ?right) (?:by|for|if|to|with)|mind if|unless|let (?:me|us)(?! know)|opt (?:in|out)|sign (?:up|off)",
    "(?:can|may|could|might|shall|should|must) (?:i|we)|count (?:me|us|you) in|put you down|take (?:it|that|this) as|tick|click",
  ],
  stems: [
    "agree|accept|acknowledg|confirm|verif|approv|authori[sz]|permi[st]|allow|consent|contract|signatur|countersign|guarant",
    "vouch|blessing|objection|legal|commit|promis|pledg|swear|guardian|godmother|godfather|witness|regist|enrol|releas|cancel",
    "accord|acord|acuerd|acept|akzept|accett|aceit|autori[sz]|firm[aeo]|assin|contrat|conferm|einverstanden|zustimm|genehmig",
    "erlaub|unterschr|unterzeich|vertrag|bestätig|соглас|разреш|подпис|подтверд|договор|против",
  ],
  signs: [
    "同意|[赞贊]成|反[对對]|[确確][认認]|[授][权權]|批准|批一下|[审審]批|[许許]可|允[许許]|答[应應]|接受|承[诺諾]|保[证證]|[担擔]保|[见見][证證]",
    "默[认認]|[视視][为為]|生效|名[义義]|[签簽]|[盖蓋].?章|[点點].?[头頭]|拍板|登[记記]|[过過][户戶]|身份[证證]|密[码碼]|意[见見]吧|[没沒]意[见見]",
    '[没沒][问問][题題]的[话話]|就[这這][么麼]定|行不行|[用拿把以替代]你|[能可]以?.{0,12}你的|[让讓]我|回[复覆復][“"「]|合同|合[约約]|[协協][议議]',
    "承諾|許可|署名|契約|確認|동의|승인|허락|서명|계약|확인",
  ],
});
