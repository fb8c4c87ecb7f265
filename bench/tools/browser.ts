import { chromium } from "@playwright/test";
import { contextOptions, type Device } from "../../e2e/fixtures/device.ts";
import { chromiumFlags, findChromium } from "../../scripts/checks/chromium.ts";

export type Browser = Awaited<ReturnType<typeof launchBrowser>>;

/** A browser for one benchmark. As in a journey, each page is a device of its own. */
export async function launchBrowser() {
  const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
  return {
    newPage: (device: Device = {}) => browser.newPage(contextOptions(device)),
    [Symbol.asyncDispose]: () => browser.close(),
  };
}
