/*
 * Checks when a Visit keeps the microphone and camera open on arrival. Each test plays the order
 * of a real stay, goOnAir, begin, arrive, and then reads both the wishes and isSilenced.
 */
import { afterEach, expect, test, vi } from "vitest";
import { Visit } from "./visit";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ["at once", { waits: 0, hidden: true }, true],
  ["hours later, before their eyes", { waits: 7_200_000, hidden: false }, true],
  ["hours later, behind another tab", { waits: 7_200_000, hidden: true }, false],
])(
  "whoever has pressed to join, and comes in %s, is on air unless they cannot see it",
  (_, { waits, hidden }, isOnAir) => {
    vi.useFakeTimers();
    // arrive() reads `document.hidden`, so this stub decides whether the user sees the page.
    vi.stubGlobal("document", { hidden });
    const visit = new Visit();
    visit.goOnAir();
    // Two hours are far beyond the 15 seconds for which a press counts, so begin() finds none;
    // only then does `hidden` matter.
    vi.advanceTimersByTime(waits);
    visit.begin();
    visit.arrive(false);
    expect(visit.isSilenced.get()).toBe(!isOnAir);
    expect(visit.wishes.get()).toEqual({ microphone: isOnAir, camera: isOnAir });
  },
);

test("whoever starts a meeting after a call has silenced them is on air, and not told that they are muted", () => {
  vi.stubGlobal("document", { hidden: false });
  const visit = new Visit();
  visit.goOnAir();
  visit.silence();
  // The second press must clear isSilenced as well as restore the wishes.
  visit.goOnAir();
  visit.begin();
  visit.arrive(false);
  expect(visit.isSilenced.get()).toBe(false);
  expect(visit.wishes.get()).toEqual({ microphone: true, camera: true });
});
