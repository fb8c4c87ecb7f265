import { expect, test } from "vitest";
import { createPastReader } from "./pastReader";

test("older rows can be read on after the newest page was read again", async () => {
  const rows = [5, 4, 3, 2, 1].map((second) => ({ created_at: `2027-01-01T00:00:0${second}Z` }));
  const shown = new Set(rows.slice(0, 2));
  const past = createPastReader({
    pageSize: 2,
    readPage: async (until) => rows.filter(({ created_at }) => created_at <= until).slice(0, 2),
    insert(page) {
      const before = shown.size;
      for (const row of page) shown.add(row);
      return shown.size > before;
    },
  });
  past.begin(rows.slice(0, 2));
  past.begin(rows.slice(0, 2));
  expect(past.state.get()).toBe("more");
  while (past.state.get() === "more") await past.readOn();
  expect(shown.size).toBe(rows.length);
});
