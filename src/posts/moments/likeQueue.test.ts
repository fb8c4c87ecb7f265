import { expect, test, vi } from "vitest";
import { createLikeQueue } from "./likeQueue";

const UNLIKED = { liked: false, count: 7 };
const LIKED = { liked: true, count: 8 };

test.each([
  { answers: [true], end: LIKED },
  { answers: [false], end: UNLIKED },
  { answers: [true, false], end: LIKED },
  { answers: [false, false], end: UNLIKED },
  { answers: [false, true, true], end: LIKED },
])("fast taps answered $answers are sent in order and end as $end", async ({ answers, end }) => {
  const onFailure = vi.fn();
  const queue = createLikeQueue(onFailure);
  const events: string[] = [];
  const shown = () => queue.shown.get().post ?? UNLIKED;

  const taps = answers.map((succeeds, tap) =>
    queue.toggle("post", shown(), async () => {
      events.push(`send ${tap}`);
      await new Promise((resolve) => setTimeout(resolve));
      events.push(`answer ${tap}`);
      if (!succeeds) throw new Error("offline");
    }),
  );
  expect(shown()).toEqual(answers.length % 2 ? LIKED : UNLIKED);
  await Promise.all(taps);

  expect(events).toEqual(answers.flatMap((_, tap) => [`send ${tap}`, `answer ${tap}`]));
  expect(shown()).toEqual(end);
  expect(onFailure).toHaveBeenCalledTimes(answers.filter((succeeds) => !succeeds).length);
});
