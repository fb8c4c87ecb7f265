import { expect, test } from "vitest";
import { conflictsOf, type Edits, keepMine, takeTheirs, withChange, withoutSaved } from "./draft";

interface Rule {
  price: number;
  active: boolean;
}

const shown = (stored: Rule) => ({ stored, form: stored });
const RULE: Rule = { price: 1, active: true };
const NONE: Edits<Rule> = { edited: {}, read: {} };
const PRICED = withChange(NONE, shown(RULE), { price: 2 });

test("only what differs from the record is edited, from the value that showed first", () => {
  expect(PRICED).toEqual({ edited: { price: 2 }, read: { price: 1 } });
  expect(withChange(PRICED, shown({ ...RULE, price: 5 }), { price: 3 }).read).toEqual({ price: 1 });
  expect(withChange(PRICED, shown(RULE), { price: 1 })).toEqual(NONE);
});

test.each<[string, Rule, Partial<Rule>]>([
  ["nothing", RULE, {}],
  ["another field", { ...RULE, active: false }, {}],
  ["the same field to the same value", { ...RULE, price: 2 }, {}],
  ["the same field", { price: 5, active: false }, { price: 5 }],
])("when someone else changes %s", (_what, present, conflicts) => {
  expect(conflictsOf(PRICED, shown(present))).toEqual(conflicts);
});

test("the user keeps their own value or takes the other, and neither is a conflict any more", () => {
  const present = { ...RULE, price: 5 };
  const kept = keepMine(PRICED, present);
  expect(kept).toEqual({ edited: { price: 2 }, read: { price: 5 } });
  expect(conflictsOf(kept, shown(present))).toEqual({});
  expect(takeTheirs(PRICED, { price: 5 })).toEqual(NONE);
});

test("what is typed while a save is under way stays, and begins from what was saved", () => {
  const saved = { form: { price: 2 }, columns: { price: 2 } };
  expect(withoutSaved(PRICED, saved)).toEqual(NONE);
  const typedOn = withChange(PRICED, shown(RULE), { price: 23, active: false });
  expect(withoutSaved(typedOn, saved)).toEqual({
    edited: { price: 23, active: false },
    read: { price: 2, active: true },
  });
});
