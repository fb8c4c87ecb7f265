/*
 * Checks what `reloadQueries` does with a read that is still under way, on the app's own
 * `queryClient`. The watched query leaves its reads pending until the test answers them by number,
 * so the test sets the order of the replies.
 */
import { QueryObserver } from "@tanstack/react-query";
import { expect, onTestFinished, test } from "vitest";
import { queryClient, reloadQueries } from "./queryClient";

/** A watched query, whose reads answer one by one with "first", "second" and so on. */
function watchQuery() {
  const answers: (() => void)[] = [];
  const shown: string[] = [];
  const names = ["first", "second", "third"];
  const observer = new QueryObserver(queryClient, {
    queryKey: ["watched"],
    queryFn: () =>
      new Promise<string>((resolve) => {
        // Named when the read starts, so that the text shown tells which read it came from.
        const name = names[answers.length] ?? "too many";
        answers.push(() => resolve(name));
      }),
  });
  onTestFinished(
    observer.subscribe(({ data }) => {
      if (data && shown.at(-1) !== data) shown.push(data);
    }),
  );
  onTestFinished(() => queryClient.clear());
  return { answers, shown, answer: (read: number) => answers[read]?.() };
}

test("a first read is shown, and then repeated once for all who ask", async () => {
  const { answers, shown, answer } = watchQuery();
  const reloads = Promise.all([reloadQueries(["watched"]), reloadQueries(["watched"])]);
  // Without data yet, the first read is neither cancelled nor doubled by the two calls.
  expect(answers).toHaveLength(1);
  answer(0);
  await expect.poll(() => answers.length).toBe(2);
  expect(shown).toEqual(["first"]);
  answer(1);
  await reloads;
  expect(shown).toEqual(["first", "second"]);
});

test("a later read that may predate the change is given up", async () => {
  const { answers, shown, answer } = watchQuery();
  answer(0);
  await expect.poll(() => shown).toEqual(["first"]);
  const early = reloadQueries(["watched"]);
  await expect.poll(() => answers.length).toBe(2);
  const late = reloadQueries(["watched"]);
  await expect.poll(() => answers.length).toBe(3);
  // The second reload has cancelled this read, so "second" is dropped although it arrives before
  // "third".
  answer(1);
  answer(2);
  await Promise.all([early, late]);
  expect(shown).toEqual(["first", "third"]);
});
