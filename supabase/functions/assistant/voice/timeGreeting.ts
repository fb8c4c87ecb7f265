const LATE = { en: "You're up late!", zh: "夜深了，还没休息呀！" };

const FROM_HOUR = [
  { hour: 23, ...LATE },
  { hour: 18, en: "Good evening!", zh: "晚上好！" },
  { hour: 12, en: "Good afternoon!", zh: "下午好！" },
  { hour: 5, en: "Good morning!", zh: "早上好！" },
];

const NEW_YEAR = { en: "Happy New Year!", zh: "新年快乐！" };
const WEEKEND = { en: "I hope you're enjoying the weekend.", zh: "周末愉快！" };
const OFFER = { en: "This is My AI. What can I do for you?", zh: "我是 My AI，有什么可以帮你的？" };

/**
 * The opening words for a line such as "TIME_GREETING|hour=9|month=1|day=1|dayOfWeek=4|lang=en"; null for
 * any other text. No model is asked, so that a call opens without a wait.
 */
export function timeGreeting(line: string): string | null {
  if (!line.startsWith("TIME_GREETING|")) return null;
  const fields = new URLSearchParams(line.replaceAll("|", "&"));
  const parts = [FROM_HOUR.find(({ hour }) => Number(fields.get("hour")) >= hour) ?? LATE];
  if (fields.get("month") === "1" && fields.get("day") === "1") parts.push(NEW_YEAR);
  else if (["0", "6"].includes(fields.get("dayOfWeek") ?? "")) parts.push(WEEKEND);
  parts.push(OFFER);
  return fields.get("lang") === "zh"
    ? parts.map(({ zh }) => zh).join("")
    : parts.map(({ en }) => en).join(" ");
}
