import { afterEach, expect, test, vi } from "vitest";
import { ageBandOf, timeOfDayBand } from "./bands";
import { AI_CALL_GREETINGS } from "./lines";
import { fillGreetingName, pickAICallGreeting, scoreGreeting } from "./pickGreeting";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test("each pick counts as a visit, and lines for other visits are passed over", async () => {
  const stored = new Map([["zumi_ai_call_visit_count", "not a number"]]);
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: stored.set.bind(stored),
  });
  vi.spyOn(Math, "random").mockReturnValue(0);

  const ids = [];
  for (let visit = 1; visit <= 10; visit++) ids.push((await pickAICallGreeting("en")).id);
  expect(ids).toEqual(["first-1", "second-1", "third-1", ...Array(6).fill("ret-1"), "freq-1"]);

  // This draw falls on the first line at its full weight, but past it at the weight of a repeat.
  vi.spyOn(Math, "random").mockReturnValue(0.02);
  expect((await pickAICallGreeting("en")).id).toBe("freq-2");
});

test("a line weighs more where it fits", () => {
  const weights = Object.fromEntries(
    AI_CALL_GREETINGS.map((line) => [line.id, scoreGreeting(line, "first", "teen", "noon")]),
  );
  expect(weights).toMatchObject({
    "first-8": 7,
    "ret-1": -3,
    "time-noon-1": 4,
    "time-night-1": 1,
    "age-young-1": 5,
    "age-adult-1": 1,
    "gen-23": 1,
  });
});

test("hours and birth dates fall into their bands", () => {
  const hours = [4, 5, 10, 11, 12, 13, 17, 18, 21, 22].map((hour) =>
    timeOfDayBand(new Date(2026, 0, 1, hour)),
  );
  expect(hours.join(" ")).toBe("night morning morning noon noon afternoon afternoon evening evening night");

  const born = (yearsAgo: number) => new Date(Date.now() - yearsAgo * 365.25 * 86_400_000).toISOString();
  const ages = [born(-1), born(17.9), born(18.1), born(30.1), born(55.1), "soon", undefined].map(ageBandOf);
  expect(ages.join(" ")).toBe("teen teen young adult senior unknown unknown");
});

test.each([
  ["", "Hello!"],
  ["Ada", "Hello Ada!"],
  ["小明", "Hello，小明!"],
  ["$& Co", "Hello $& Co!"],
])("the name %j is joined to the line", (name, expected) => {
  expect(fillGreetingName("Hello{name}!", name)).toBe(expected);
});
