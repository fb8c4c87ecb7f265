import { expect, test } from "vitest";
import { DEFAULT_PUSH_RULES } from "../_shared/catalogues/mailPushRules.ts";
import { localTime, obstacleTo, type PushRules, type RatedMail } from "./pushRules.ts";

const NOON = "2026-03-04T04:00Z";
const NIGHT = "2026-03-04T16:30Z";
/** Still Friday in UTC. */
const SATURDAY = "2026-03-06T17:00Z";
const nightShift = { active_hours_start: "22:00:00", active_hours_end: "06:00:00" };

test.each<[Partial<RatedMail>, Partial<PushRules>, string, string | null]>([
  [{}, {}, NOON, null],
  [{ sender: "muted", priority: "need_action" }, {}, NOON, "muted"],
  [{ priority: "low" }, {}, NOON, "below_threshold"],
  [{ zone: "notification" }, {}, NOON, "type_filtered"],
  [{ sender: "vip", priority: "low", zone: "notification" }, {}, NOON, null],
  [{ sender: "vip" }, {}, NIGHT, "outside_hours"],
  [{ priority: "need_action" }, {}, NIGHT, null],
  [{}, nightShift, NIGHT, null],
  [{}, nightShift, NOON, "outside_hours"],
  [{}, { active_hours_end: "08:00:00" }, NIGHT, null],
  [{ priority: "need_action" }, { weekend_mode: true }, SATURDAY, "weekend"],
  [{ priority: "need_action", zone: "privacy" }, { weekend_mode: true }, SATURDAY, null],
])("in Shanghai, %j under %j at %s meets %s", (mail, rules, instant, expected) => {
  expect(
    obstacleTo(
      { priority: "informational", zone: "business", sender: "other", ...mail },
      { ...DEFAULT_PUSH_RULES, ...rules },
      localTime(new Date(instant), "Asia/Shanghai"),
    ),
  ).toBe(expected);
});
