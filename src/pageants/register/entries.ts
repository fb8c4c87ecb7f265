import * as z from "zod/mini";
import type { Text } from "@/core/language/text";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { LONGEST_PAGEANT_KNOWLEDGE } from "../../../supabase/functions/_shared/catalogues/textLimits";
import type { PageantTheme } from "../theme/theme";
import { texts } from "./texts";

const DEFAULT_KNOWLEDGE_QUESTIONS = [
  "你的国家 / 城市 / 成长背景?",
  "你为什么参加这个赛事?",
  "你的人生价值观?",
  "教育背景 / 学历 / 专业?",
  "你的爱好和才艺?",
  "如果你获奖, 你会做什么?",
  "你想对世界说的话?",
  "给所有粉丝的一段话?",
];

export const ANSWER_LENGTH = { min: 50, max: 1000 };
export const SUPPORTING_LENGTH = { min: 30, max: LONGEST_PAGEANT_KNOWLEDGE };

export const entriesSchema = z.object({
  name: z.string(),
  /** A country's code, or free text. */
  attribute: z.string(),
  number: z.string(),
  bio: z.string(),
  answers: z.array(z.string()),
  supportingText: z.string(),
});

/** What the user has typed into the wizard. */
export type Entries = z.infer<typeof entriesSchema>;

export const EMPTY_ENTRIES: Entries = {
  name: "",
  attribute: "",
  number: "",
  bio: "",
  answers: DEFAULT_KNOWLEDGE_QUESTIONS.map(() => ""),
  supportingText: "",
};

export const questionsOf = ({ kb_questions }: PageantTheme) =>
  kb_questions.length === DEFAULT_KNOWLEDGE_QUESTIONS.length ? kb_questions : DEFAULT_KNOWLEDGE_QUESTIONS;

/** The contestant's number, or null while none that exists is typed. */
export function readNumber({ number }: Entries): number | null {
  const read = Number(number);
  return Number.isInteger(read) && read >= 1 && read <= 200 ? read : null;
}

export const hasBasicInfo = (entries: Entries) =>
  entries.name.trim() !== "" && entries.attribute.trim() !== "" && readNumber(entries) !== null;

/** What is wrong with the first answer that is too short or too long. */
export function faultInAnswers(answers: string[]): Text | null {
  for (const [index, answer] of answers.entries()) {
    const length = lengthOf(answer.trim());
    if (length < ANSWER_LENGTH.min) return texts.answerTooShort(index + 1);
    if (length > ANSWER_LENGTH.max) return texts.answerTooLong(index + 1);
  }
  return null;
}
