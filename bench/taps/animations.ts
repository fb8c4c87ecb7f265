/*
 * Counts the animations that still run without end once the settings page has come to rest, on a
 * phone and on a desktop, and names them in the note.
 */
import { createUser } from "../../local-backend/testing/users.ts";
import type { Browser } from "../tools/browser.ts";
import type { Figure } from "../tools/figure.ts";
import { settled, watchLooks } from "../tools/openedScreen.ts";

/** An animation without end has the device draw for as long as the screen is open. */
export async function endlessAnimations(browser: Browser): Promise<Figure> {
  const user = await createUser();
  const names: string[] = [];
  for (const screen of ["phone", "desktop"] as const) {
    const page = await browser.newPage({ user, screen });
    // With reduced motion asked for, the app's styles could leave out the very animations to be
    // counted.
    await page.emulateMedia({ reducedMotion: "no-preference" });
    await watchLooks(page);
    await page.goto("/home/settings");
    await settled(page);
    // The list also holds transitions and animations started by script, and only those from CSS
    // carry a name.
    const endless = await page.evaluate(() =>
      document
        .getAnimations()
        .filter(({ effect }) => effect?.getComputedTiming().iterations === Number.POSITIVE_INFINITY)
        .map((animation) => (animation instanceof CSSAnimation ? animation.animationName : "unnamed")),
    );
    names.push(...endless.map((name) => `${name} on the ${screen}`));
    await page.close();
  }
  // With a target of 0, a single one on either screen misses it.
  return {
    name: "Endless animations on the settings page at rest",
    value: names.length,
    atMost: 0,
    note: names.join(", "),
  };
}
