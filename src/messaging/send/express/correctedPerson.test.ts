/*
 * Each row pairs a message with the person it corrects to, or with undefined for an ordinary
 * answer that merely sounds like a correction.
 */
import { expect, test } from "vitest";
import { correctedPerson } from "./correctedPerson";

test.each([
  ["No, I meant my dad.", "my dad"],
  ["oh wait, sorry, I mean my teacher", "my teacher"],
  ["不对，是爸爸", "爸爸"],
  ["说错了，我是说王老师。", "王老师"],
  ["不是大事，是一顿饭", undefined],
  ["我想说谢谢你", undefined],
  ["No big deal, a phone call at night", undefined],
  ["Oh, I meant to call her and never did", undefined],
  ["啊，是他陪我去医院的那一晚", undefined],
])("'%s' means %s", (text, person) => {
  expect(correctedPerson(text)).toBe(person);
});
