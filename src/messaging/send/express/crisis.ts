const CRISIS_KEYWORDS = [
  "自杀",
  "自残",
  "活不下去",
  "不想活",
  "结束生命",
  "跳楼",
  "上吊",
  "服药",
  "我想死",
  // As written in Hong Kong and Taiwan.
  "自殺",
  "自殘",
  "結束生命",
  "跳樓",
  "服藥",
  "suicide",
  "suicidal",
  "kill myself",
  "killing myself",
  "self-harm",
  "self harm",
  "hurt myself",
  "cut myself",
  "can't go on",
  "cannot go on",
  "don't want to live",
  "do not want to live",
  "want to die",
  "end my life",
  "end it all",
  "ending my life",
  "take my own life",
  "jump off a building",
  "hang myself",
  "overdose",
];

export function containsCrisisKeyword(text: string): boolean {
  // A phone curls the apostrophe, and a hurried writer leaves it out. A Chinese keyboard widens the letters.
  const plain = text.normalize("NFKC").toLowerCase().replace(/\s+/g, " ");
  const spelledOut = plain.replace(/\b(ca|do)n’?t\b/g, "$1n't");
  return CRISIS_KEYWORDS.some((keyword) => spelledOut.includes(keyword));
}

const CRISIS_REPLY = `我听到你说的了。你正在经历的这种感受是真实的，然而你不是一个人。如果现在需要谈谈，以下服务全天 24 小时免费且保密：

中国大陆：全国心理援助热线 400-161-9995
香港：生命线 2382-0000
台湾：安心专线 1925
澳大利亚：Lifeline 13 11 14
美国：988

你愿意跟我说说你现在最不好受的是什么吗？`;

const CRISIS_REPLY_IN_ENGLISH = `I hear you. What you are feeling is real, and you are not alone. If you need to talk right now, these services are free and confidential, 24 hours a day:

United States: 988
Australia: Lifeline 13 11 14
Mainland China: national psychological support line 400-161-9995
Hong Kong: Life Line 2382-0000
Taiwan: 1925

Would you tell me what feels hardest right now?`;

/** In the language that the person has just written, whatever the app is set to. */
export function crisisReplyTo(text: string): string {
  return /\p{Script=Han}/u.test(text) ? CRISIS_REPLY : CRISIS_REPLY_IN_ENGLISH;
}
