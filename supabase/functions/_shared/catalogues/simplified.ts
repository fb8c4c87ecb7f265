/** Each traditional character that matters to a rule, followed by its simplified form. */
const PAIRS =
  "開开錢钱餘余額额詢询還还帳账賬账戶户轉转給给買买記记錄录實实認认證证驗验綁绑機机號号碼码電电話话撥拨盤盘" +
  "頭头換换編编輯辑設设傳传聲声語语題题淺浅間间麼么裡里會会員员級级訂订單单進进個个為为導导幫帮請请問问" +
  "視视頻频圖图張张畫画賣卖貸贷繼继權权團团隊队積积紹绍製制體体嗎吗這这靚靓佈布現现們们價价儲储兩两別别" +
  "劃划匯汇啟启報报場场媽妈學学將将尋寻幾几廣广愛爱擊击數数時时暫暂條条樣样檔档沒没況况煩烦當当發发簡简" +
  "紀纪細细組组結结複复見见該该誰谁講讲謝谢議议貨货購购賽赛載载過过銷销關关頁页饋馈點点來来對对讓让從从" +
  "萬万億亿週周塊块圓元後后鐘钟禮礼歐欧掛挂內内貳贰參参陸陆" +
  "殺杀殘残輕轻斷断樓楼橋桥軌轨車车農农藥药離离遺遗傷伤腦脑無无遠远" +
  "蘭兰烏乌臘腊麥麦羅罗馬马亞亚爾尔維维脫脱島岛緬缅義义薩萨約约魯鲁" +
  "與与專专業业東东臨临樂乐習习書书亂乱產产親亲倉仓優优傘伞侶侣倆俩債债償偿兒儿兌兑黨党冊册寫写衝冲決决" +
  "淨净準准減减憑凭劉刘則则剛刚創创刪删劇剧勸劝辦办務务動动勵励勁劲區区華华盧卢臥卧卻却歷历厲厉厭厌變变" +
  "臺台聽听吶呐唄呗響响圍围國国壞坏牆墙處处備备夠够獎奖孫孙寧宁寶宝審审賓宾盡尽屬属歲岁帥帅師师帶带並并" +
  "應应歸归態态總总驚惊慣惯願愿戲戏執执護护擔担擇择撾挝掙挣擠挤攝摄擺摆撐撑攢攒晝昼顯显晉晋曉晓術术極极" +
  "標标夢梦檻槛橫横歡欢氣气漢汉湯汤潑泼潔洁瀏浏濃浓溫温灣湾滿满濾滤燈灯爛烂燒烧燙烫熱热爺爷狀状礎础確确" +
  "種种稱称豎竖競竞筆笔篩筛簽签類类係系緊紧紅红紙纸紋纹線线織织終终經经繪绘絕绝統统績绩續续綠绿緩缓縊缢" +
  "網网聯联膚肤脈脉腳脚臉脸膩腻艷艳節节薦荐獲获營营藍蓝慮虑蠻蛮補补裝装觀观規规覽览覺觉計计討讨訊讯許许" +
  "論论評评識识訴诉譯译試试詩诗說说讀读課课調调談谈譜谱質质貼贴貴贵費费賀贺資资賠赔賴赖賺赚讚赞贈赠趙赵" +
  "趕赶躍跃軟软較较邊边達达違违連连適适選选遞递郵邮鄰邻釋释針针鋼钢鈕钮銀银鋪铺鏈链鎖锁錯错鍵键鏡镜長长" +
  "門门閉闭閨闺聞闻陣阵陳陈險险隨随難难靜静韓韩頂顶順顺預预領领顏颜風风飛飞飯饭餓饿館馆駕驾騙骗鳥鸟黃黄" +
  "龍龙" +
  "乾干療疗訟讼懷怀罰罚獄狱癒愈腫肿膽胆腸肠腎肾靈灵喪丧眾众衆众螢荧熒荧併并傢家僅仅儘尽凍冻勞劳唸念啓启夥伙寬宽幣币幹干庫库廳厅強强彙汇復复徵征慶庆憶忆捨舍損损擁拥據据擴扩於于曆历檢检檯台棄弃構构沖冲滙汇爲为獨独異异監监睏困範范籤签綫线綱纲繫系纔才罷罢羣群舖铺著着蓋盖虧亏衹只" +
  "裏里覈核託托診诊註注誤误諮咨諾诺豔艳負负責责贊赞迴回遊游運运醜丑醫医錶表鍾钟閱阅闆板隱隐隻只雙双項项須须顔颜顧顾髮发鬆松麵面説说丟丢嚇吓囑嘱園园壓压壽寿奧奥尷尴慘惨戀恋戰战搶抢曬晒洩泄漲涨燭烛牀床環环畢毕瘋疯" +
  "盜盗祕秘稅税絲丝練练聖圣聰聪職职興兴舊旧藝艺蘋苹蟲虫蠟蜡誕诞貓猫贏赢輛辆輸输辭辞辯辩遲迟鄉乡醬酱鐵铁鑰钥閃闪閒闲陽阳雜杂雲云飲饮餃饺餅饼養养餵喂鬧闹魚鱼麗丽";
export const pairsOf = (text: string) =>
  new Map(text.match(/../g)?.map((pair) => [pair.charAt(0), pair.charAt(1)]));
export const SIMPLIFIED = pairsOf(PAIRS);

const count = (text: string, letters: RegExp) => text.match(letters)?.length ?? 0;

/** Japanese has Chinese characters, too, and a Chinese text may name something in Japanese. */
export const isChinese = (text: string) =>
  count(text, /\p{Script=Han}/gu) > 2 * count(text, /[\p{Script=Hiragana}\p{Script=Katakana}]/gu);

/** A name in a text of the other kind does not make it one. */
export function isTraditional(text: string) {
  const signs = text.match(/\p{Script=Han}/gu) ?? [];
  return signs.filter((sign) => SIMPLIFIED.has(sign)).length * 10 > signs.length;
}

export const toSimplified = (text: string) =>
  text.replace(/\p{Script=Han}/gu, (sign) => SIMPLIFIED.get(sign) ?? sign);
