/** Each traditional character that the common requests use, followed by its simplified form. */
const PAIRS =
  "開开錢钱餘余額额詢询還还帳账賬账戶户轉转給给買买記记錄录實实認认證证驗验綁绑機机號号碼码電电話话撥拨盤盘" +
  "頭头換换編编輯辑設设傳传聲声語语題题淺浅間间麼么裡里會会員员級级訂订單单進进個个為为導导";
const SIMPLIFIED = new Map(PAIRS.match(/../g)?.map((pair) => [pair.charAt(0), pair.charAt(1)]));

/** Chinese often names the thing first: "头像怎么换" asks the same as "换头像". */
const THING_FIRST = /^把?(.+?)(?:(?:怎么|如何|在哪[里儿]?)(\p{Script=Han}{1,2})|(打开))$/u;

/** The text as it was said, and then the plainer forms in which the rules may know it. */
export function readingsOf(words: string): string[] {
  const simplified = words.replace(/\p{Script=Han}/gu, (character) => SIMPLIFIED.get(character) ?? character);
  return [...new Set([words, simplified, simplified.replace(THING_FIRST, "$2$3$1")])];
}
