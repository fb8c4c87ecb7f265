/*
 * Checks the balance and VIP replies and the choice of the balance language on hand-made rows,
 * without a backend. Small helpers build the dates, circles and profiles. The expected strings
 * hold wording as well as numbers, so a changed text or threshold has to be changed here too.
 */
import { expect, test } from "vitest";
import { balanceLanguage, balanceReply } from "./balanceReply";
import { adviceReply, nominationsReply, statusReply, teamReply } from "./vipReplies";

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
const members = (count: number, level: string) => Array<string>(count).fill(level);
/**
 * Without a number of days, or with 0, there is no warning date, and the target is then the only
 * warning field filled.
 */
const standing = (vip_level: string, warnedDaysAgo?: number) => ({
  vip_level,
  demotion_warning_since: warnedDaysAgo ? inDays(-warnedDaysAgo) : null,
  demotion_warning_target: "cv",
});

test.each([
  ["查询余额", "en", "zh"],
  ["my balance", "zh", "en"],
  ["123", "zh-TW", "zh"],
  ["¿saldo?", "es", "en"],
])("the balance asked as %s in a %s interface is told in %s", (words, lang, side) => {
  expect(balanceLanguage(words, lang)).toBe(side);
});

test("frozen money gets a line only when there is some", () => {
  const wallet = { quon_balance: 12.5, usd_balance: 0, frozen_quon: 0, frozen_usd: 0 };
  expect(balanceReply(wallet).en).toMatch(/Quon: 12\.50\n• USD: \$0\.00$/);
  // One frozen amount is enough to show both, hence the 0.00 Quon.
  expect(balanceReply({ ...wallet, frozen_usd: 3 }).en).toMatch(/\n\(Frozen: 0\.00 Quon \/ \$3\.00\)$/);
});

// In the first row 40 of 100 members leave 60 to go. In the third, 13 more where 15 are needed
// means that just two of the three levels count. The warnings fit a term of 30 days rounded up and
// held at zero: 30 - 10.5 = 19.5 gives 20, and 31 days ago gives 0.
test.each([
  [standing("none"), members(40, "none"), "To Qualified: 60 more"],
  [standing("qualified"), [...members(17, "none"), ...members(3, "qualified")], "To CV: 12 more"],
  [standing("qualified"), ["qualified", "v", "pseudo_cv"], "To CV: 13 more"],
  [standing("v3"), [], "Top level V3 reached"],
  [standing("pseudo_v"), [], "1st Circle active: 0"],
  [standing("v", 10.5), [], "drops to CV in 20 days"],
  [standing("v", 31), [], "drops to CV in 0 days"],
])("the status of %o ends rightly", (held, circle, ending) => {
  // Comparing the cut-off ending, not a yes or no, lets a failed test print the text that was
  // really there.
  expect(statusReply(held, "none", circle).en.slice(-ending.length)).toBe(ending);
});

test("the team and the advice depend on the level", () => {
  const circle = ["v", "none", "qualified", "v"];
  expect(teamReply("qualified", circle).en).toBe("Team view requires CV or higher.");
  expect(teamReply("cv", circle).en).toBe(
    "👥 B · 1st Circle: 4 (depth 1 visible)\n  • Qualified: 1\n  • V: 2",
  );
  // The `s` flag lets the dot run across the line breaks between the two phrases.
  expect(teamReply("v", circle).en).toMatch(/depth 3.*Deeper layers/s);
  // Two of the four members are at V, and 15 are needed, so 13 are missing; the 16 in the next
  // check are enough.
  expect(adviceReply("v", circle).en).toContain("Need 13 more V-level");
  expect(adviceReply("v", members(16, "v")).en).toContain("met all V1 criteria");
  expect(adviceReply("pseudo_v3", circle).en).toContain("evaluated as Pseudo V3");
});

test("ten nominations are listed, with the days left of an approved one", () => {
  const nomination = {
    target_level: "v1",
    status: "approved",
    expires_at: inDays(2.5),
    nominator_user_id: "me",
  };
  // The heading counts all 20 rows but only ten are listed, and 2.5 days left are rounded up to 3.
  const lines = nominationsReply(Array(20).fill(nomination), "me").zh.split("\n");
  expect(lines).toEqual([
    "📋 共 20 条推荐记录：",
    ...Array(10).fill("  • → V1 · approved · 我推荐他人（剩 3 天）"),
  ]);
});
