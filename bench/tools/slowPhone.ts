import type { Page } from "@playwright/test";

const LATENCY_MS = 150;

/** Puts the open page far from its backend and, if asked, on a slower phone. */
export async function slowDown(page: Page, { cpu = 1 } = {}) {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Network.enable");
  const speed = { downloadThroughput: -1, uploadThroughput: -1 };
  await devTools.send("Network.emulateNetworkConditions", { offline: false, latency: LATENCY_MS, ...speed });
  await devTools.send("Emulation.setCPUThrottlingRate", { rate: cpu });
}
