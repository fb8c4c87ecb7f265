/** Each traditional character that matters to a rule, followed by its simplified form. */
const PAIRS =
  "開开錢钱餘余額额詢询還还帳账賬账戶户轉转給给買买記记錄录實实認认證证驗验綁绑機机號号碼码電电話话撥拨盤盘" +
  "頭头換换編编輯辑設设傳传聲声語语題题淺浅間间麼么裡里會会員员級级訂订單单進进個个為为導导幫帮請请問问" +
  "視视頻频圖图張张畫画賣卖貸贷繼继權权團团隊队積积紹绍製制體体嗎吗這这靚靓佈布現现們们價价儲储兩两別别" +
  "劃划匯汇啟启報报場场媽妈學学將将尋寻幾几廣广愛爱擊击數数時时暫暂條条樣样檔档沒没況况煩烦當当發发簡简" +
  "紀纪細细組组結结複复見见該该誰谁講讲謝谢議议貨货購购賽赛載载過过銷销關关頁页饋馈點点來来對对讓让從从" +
  "萬万億亿週周塊块圓元後后鐘钟禮礼歐欧掛挂內内壹一贰二貳二叁三參三肆四伍五陆六陸六柒七捌八玖九拾十佰百仟千" +
  "殺杀殘残輕轻斷断樓楼橋桥軌轨車车農农藥药離离遺遗傷伤腦脑無无遠远" +
  "蘭兰烏乌臘腊麥麦羅罗馬马亞亚爾尔維维脫脱島岛緬缅義义薩萨約约魯鲁";
const SIMPLIFIED = new Map(PAIRS.match(/../g)?.map((pair) => [pair.charAt(0), pair.charAt(1)]));

export const toSimplified = (text: string) =>
  text.replace(/\p{Script=Han}/gu, (sign) => SIMPLIFIED.get(sign) ?? sign);
