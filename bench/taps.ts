/*
 * Gathers the figures about opening screens by a tap, all measured in turn in one shared browser.
 */
import { endlessAnimations } from "./taps/animations.ts";
import { fillFeeds, mostFeedRequests } from "./taps/feedRequests.ts";
import { firstTaps } from "./taps/firstTaps.ts";
import { mostSteps } from "./taps/steps.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const steps = await mostSteps(browser);
  // Comes after the steps are counted and before the feed requests, which need the added posts.
  await fillFeeds();
  return [
    steps,
    await mostFeedRequests(browser),
    await endlessAnimations(browser),
    ...(await firstTaps(browser)),
  ];
}
