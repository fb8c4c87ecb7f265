import { deviceStore } from "@/platform/deviceStore";
import { loadGreetingProfile } from "./api";
import { type AgeBand, type TimeBand, timeOfDayBand, type VisitBand, visitBandOf } from "./bands";
import { AI_CALL_GREETINGS, type AICallGreeting } from "./lines";

const AI_CALL_VISIT_COUNT_KEY = "zumi_ai_call_visit_count";
const AI_CALL_LAST_GREETING_KEY = "zumi_ai_call_last_id";

/** What is left of the weight of the line that was used last. */
const REPEAT_SHARE = 0.15;

function bumpAICallVisitCount(): number {
  const count = (Number.parseInt(deviceStore.get(AI_CALL_VISIT_COUNT_KEY) ?? "", 10) || 0) + 1;
  deviceStore.set(AI_CALL_VISIT_COUNT_KEY, String(count));
  return count;
}

/** A line for another number of visits scores below zero, and is never said. */
export function scoreGreeting(
  { visits, times, ages }: AICallGreeting,
  visit: VisitBand,
  age: AgeBand,
  time: TimeBand,
) {
  let score = 1;
  if (visits) score += visits.includes(visit) ? 6 : -4;
  if (times?.includes(time)) score += 3;
  if (ages?.includes(age)) score += 4;
  return score;
}

function pickWeighted<T>(entries: { item: T; weight: number }[]): T | undefined {
  const candidates = entries.filter(({ weight }) => weight > 0);
  let rest = Math.random() * candidates.reduce((total, { weight }) => total + weight, 0);
  for (const { item, weight } of candidates) {
    rest -= weight;
    if (rest <= 0) return item;
  }
  return candidates.at(-1)?.item;
}

export function fillGreetingName(line: string, name: string): string {
  const separator = /^[ -~]+$/.test(name) ? " " : "，";
  return line.split("{name}").join(name && separator + name);
}

/** A line that suits how often the user was greeted, the time of day and their age. Every pick counts as a visit. */
export async function pickAICallGreeting(language: "zh" | "en") {
  const visitCount = bumpAICallVisitCount();
  const { displayName, ageBand } = await loadGreetingProfile();
  const lastId = deviceStore.get(AI_CALL_LAST_GREETING_KEY);

  const line = pickWeighted(
    AI_CALL_GREETINGS.map((item) => {
      const score = scoreGreeting(item, visitBandOf(visitCount), ageBand, timeOfDayBand());
      return { item, weight: item.id === lastId ? score * REPEAT_SHARE : score };
    }),
  );
  if (!line) throw new Error("No greeting fits");
  deviceStore.set(AI_CALL_LAST_GREETING_KEY, line.id);
  return { text: fillGreetingName(line[language], displayName), id: line.id, visitCount };
}
