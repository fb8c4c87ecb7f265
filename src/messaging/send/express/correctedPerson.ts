const CORRECTION = new RegExp(
  [
    "^(?:(?:oh|no|sorry|wait|oops|actually)[ ,.!]+)+i meant?(?: to say)? (?!to |it |that |well\\b|every)(.+)",
    // "啊，是他送我去医院" answers the question.
    "^(?:(?:哦|啊|抱歉)[ ,，。!！]+)?(?:不对|不是|说错了?|错了|等等)[ ,，。!！]+(?:(?:我(?:是|想)?说的?|应该)是?|是|换成|改成)(.+)",
    "^(?:哦|啊|抱歉)[ ,，。!！]+(?:我(?:是|想)?说的?是|应该是|换成|改成)(.+)",
  ].join("|"),
  "i",
);

/** Whom somebody means who has just named another: "No, I meant my dad". */
export function correctedPerson(text: string): string | undefined {
  const [, ...found] = CORRECTION.exec(text.trim()) ?? [];
  return found.find(Boolean)?.replace(/[ .,!。，！]+$/, "") || undefined;
}
