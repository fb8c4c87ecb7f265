/*
 * Holds the size of each first load against that load's own limit, and gathers the modules that
 * were loaded too early. These are reported in one last figure, which allows none.
 */
import { FIRST_LOADS } from "../e2e/fixtures/firstLoad.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const figures: Figure[] = [];
  // A set, so a module that comes too early in several loads counts once.
  const needless = new Set<string>();
  for (const { name, atMostKilobytes, load } of FIRST_LOADS) {
    const { kilobytes, files, tooEarly } = await load(browser.newPage);
    for (const module of tooEarly) needless.add(module);
    figures.push({
      name: `Scripts and styles until ${name} shows, gzipped`,
      value: kilobytes,
      atMost: atMostKilobytes,
      unit: "kB",
      note: `${files} files`,
    });
  }
  return [
    ...figures,
    {
      name: "Modules of call, payment, QR or native code among them",
      value: needless.size,
      atMost: 0,
      note: [...needless].join(", "),
    },
  ];
}
