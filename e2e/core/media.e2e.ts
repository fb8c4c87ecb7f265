import { expect } from "@playwright/test";
import { media } from "../../local-backend/testing/media.ts";
import { test } from "../fixtures/test.ts";

test("a joined and mixed film plays to its end in the browser", async ({ page }) => {
  const clip = await media.makeClip({ ratio: "9:16", seconds: 0.5 });
  const joined = await media.join({ clips: [clip, clip] });
  const film = await media.mix({ video: joined, music: joined });

  const base64 = Buffer.from(await film.arrayBuffer()).toString("base64");
  await page.setContent(`<video autoplay src="data:${film.type};base64,${base64}"></video>`);

  await expect(page.locator("video")).toHaveJSProperty("ended", true);
  await expect(page.locator("video")).toHaveJSProperty("videoWidth", 360);
});
