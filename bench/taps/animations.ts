import { createUser } from "../../local-backend/testing/users.ts";
import type { Browser } from "../tools/browser.ts";
import type { Figure } from "../tools/figure.ts";
import { settled, watchLooks } from "../tools/openedScreen.ts";

/** An animation without end has the phone draw for as long as the screen is open. */
export async function endlessAnimations(browser: Browser): Promise<Figure> {
  const page = await browser.newPage({ user: await createUser() });
  await page.emulateMedia({ reducedMotion: "no-preference" });
  await watchLooks(page);
  await page.goto("/home/settings");
  await settled(page);
  const names = await page.evaluate(() =>
    document
      .getAnimations()
      .filter(({ effect }) => effect?.getComputedTiming().iterations === Number.POSITIVE_INFINITY)
      .map((animation) => (animation instanceof CSSAnimation ? animation.animationName : animation.id)),
  );
  await page.close();
  return {
    name: "Endless animations on the settings page at rest",
    value: names.length,
    atMost: 0,
    note: names.join(", "),
  };
}
