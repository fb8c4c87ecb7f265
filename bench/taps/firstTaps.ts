/*
 * Times the first tap on a number of screens and divides each median by that of the settings page,
 * which serves as the yardstick. One user is given the chat, roles and admin session first. Then
 * each round goes through all taps, every one on a new page that is slowed down only after its
 * starting screen has settled.
 */
import { openAdminSession } from "../../local-backend/testing/features/admins.ts";
import { addMessage, createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { makeEnterprise, makePlatformOwner } from "../../local-backend/testing/features/organizations.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import type { Browser } from "../tools/browser.ts";
import type { Figure } from "../tools/figure.ts";
import { openScreen, settled, watchLooks } from "../tools/openedScreen.ts";
import { slowDown } from "../tools/slowPhone.ts";
import { median } from "../tools/timing.ts";

const ROUNDS = 5;
const CPU_SLOWDOWN = 4;

type Tap = { name: string; from: string; to: string };

/**
 * Kept as a constant because the same object is the key under which its times are found again.
 */
const SETTINGS: Tap = { name: "the settings", from: "/home/profile", to: "/home/settings" };

async function arrangeTaps(user: TestUser): Promise<Tap[]> {
  const friend = await createUser();
  const chatId = await createDirectChat(user, friend);
  await addMessage(chatId, friend, "Shall we meet at the station?");
  // One user gets both roles, so the same account can be used for every tap, the two consoles
  // included.
  await Promise.all([makeEnterprise(user), makePlatformOwner(user)]);
  await openAdminSession(user);
  return [
    { name: "a chat", from: "/home/messages", to: `/chat/${chatId}` },
    { name: "Moments", from: "/home", to: "/home/create" },
    { name: "Blog", from: "/home", to: "/home/create?tab=blog" },
    { name: "Video", from: "/home", to: "/home/create?tab=video" },
    { name: "the wallet", from: "/home/profile", to: "/home/wallet" },
    { name: "the arena", from: "/home/profile/votes", to: "/home/arena" },
    { name: "the organisation's console", from: "/home/profile", to: "/home/admin/org" },
    { name: "the platform's console", from: "/home/profile", to: "/home/admin/platform" },
  ];
}

/** On a phone that is four times slower and far from its backend. They take turns, and each page is a new one. */
export async function firstTaps(browser: Browser): Promise<Figure[]> {
  const user = await createUser();
  // The yardstick has to stay first, as the figures at the end skip the first entry.
  const taps = [SETTINGS, ...(await arrangeTaps(user))];
  const times = new Map<Tap, number[]>(taps.map((tap) => [tap, []]));

  // The first round warms the backend up, and does not count.
  for (let round = 0; round <= ROUNDS; round++) {
    // Going through all taps within a round spreads a slow spell of the machine over them, the
    // yardstick included.
    for (const [{ from, to }, samples] of times) {
      const page = await browser.newPage({ user });
      await watchLooks(page);
      await page.goto(from);
      await settled(page);
      // Slowing down any earlier would only lengthen the way to the starting screen, which is not
      // timed.
      await slowDown(page, { cpu: CPU_SLOWDOWN });
      const { ms } = await openScreen(page, to);
      // Round 0 is left out, so six rounds give five samples for each tap.
      if (round > 0) samples.push(ms);
      await page.close();
    }
  }

  const medianOf = (tap: Tap) => median(times.get(tap) ?? []);
  const settings = medianOf(SETTINGS);
  // With 900 ms for a chat and 500 ms for the settings the value is 1.8, within the target of 2.
  return taps.slice(1).map((tap) => ({
    name: `The first tap on ${tap.name}`,
    value: medianOf(tap) / settings,
    atMost: 2,
    unit: "times the settings page",
    note: `${medianOf(tap).toFixed(0)} ms against ${settings.toFixed(0)} ms`,
  }));
}
