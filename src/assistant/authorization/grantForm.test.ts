import { expect, test } from "vitest";
import { groupIntoApps } from "./executableApps";
import { formOf, objectionTo } from "./grantForm";

const apps = groupIntoApps([
  { app_id: "apps:travel", risk_level: "medium" },
  { app_id: "apps:loans", risk_level: "high" },
  { app_id: null, risk_level: "high" },
  { app_id: "apps:loans", risk_level: "low" },
]);

test("one risky intent makes its whole app high-risk", () => {
  expect(apps).toEqual([
    { app_id: "apps:loans", has_high_risk: true, intent_count: 2 },
    { app_id: "apps:travel", has_high_risk: false, intent_count: 1 },
  ]);
});

test.each([
  [{ perCall: 0, daily: 0, monthly: 0 }, "errCapsZero"],
  [{}, "errEmptyScope"],
  [{ allApps: true }, "errConservativeHighRisk"],
  [{ pickedApps: ["apps:travel", "apps:loans"] }, "errConservativeHighRisk"],
  [{ pickedApps: ["apps:stock"] }, "errConservativeHighRisk"],
  [{ pickedApps: ["apps:travel"], perCall: 0, daily: 0 }, null],
  [{ allApps: true, riskLevel: "neutral" }, null],
])("a new grant with %o meets the objection %s", (change, objection) => {
  expect(objectionTo({ ...formOf(null), ...change }, apps)).toBe(objection);
});
