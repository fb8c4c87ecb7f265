import { expect, test, vi } from "vitest";
import { createLikeQueue } from "./likeQueue";

const UNLIKED = { liked: false, count: 7 };
const LIKED = { liked: true, count: 8 };

test.each([
  { answers: [true], end: LIKED },
  { answers: [true], likedBefore: true, end: { liked: true, count: 7 } },
  { answers: [false], end: UNLIKED },
  { answers: [true, false], end: LIKED },
  { answers: [false, false], end: UNLIKED },
  { answers: [false, true, true], end: LIKED },
])(
  "fast taps answered $answers are sent in order and end as $end",
  async ({ answers, likedBefore = false, end }) => {
    const onFailure = vi.fn();
    const queue = createLikeQueue(onFailure);
    const events: string[] = [];
    let stored = likedBefore;
    const shown = () => queue.shown.get().post ?? UNLIKED;

    const taps = answers.map((succeeds, tap) =>
      queue.toggle("post", shown(), async (liked) => {
        events.push(`send ${tap}`);
        await new Promise((resolve) => setTimeout(resolve));
        events.push(`answer ${tap}`);
        if (!succeeds) throw new Error("offline");
        const changes = stored !== liked;
        stored = liked;
        return changes;
      }),
    );
    expect(shown()).toEqual(answers.length % 2 ? LIKED : UNLIKED);
    await Promise.all(taps);

    expect(events).toEqual(answers.flatMap((_, tap) => [`send ${tap}`, `answer ${tap}`]));
    expect(shown()).toEqual(end);
    expect(onFailure).toHaveBeenCalledTimes(answers.filter((succeeds) => !succeeds).length);
  },
);
