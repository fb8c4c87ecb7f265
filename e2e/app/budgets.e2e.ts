import { expect, type Page } from "@playwright/test";
import { FIRST_LOADS } from "../fixtures/firstLoad.ts";
import { test } from "../fixtures/test.ts";

for (const { name, atMostKilobytes, load } of FIRST_LOADS) {
  test(`${name} shows within ${atMostKilobytes} kB, without code that is not needed yet`, async ({
    newPage,
  }) => {
    const { kilobytes, tooEarly } = await load(newPage);
    expect.soft(kilobytes).toBeLessThanOrEqual(atMostKilobytes);
    expect(tooEarly).toEqual([]);
  });
}

test("a first screen's small style sheet has all its classes, and any other page brings the whole one", async ({
  open,
}) => {
  const sheetsOf = async (page: Page) => {
    const addresses = await page.evaluate(() => [...document.styleSheets].flatMap(({ href }) => href ?? []));
    return Promise.all(addresses.map(async (address) => (await page.request.get(address)).text()));
  };
  const other = await open("/nowhere");
  await other.getByRole("heading", { name: "404" }).waitFor();
  const [small = "", whole = ""] = await sheetsOf(other);
  expect(whole.length).toBeGreaterThan(small.length);

  for (const [path, screen] of [
    ["/login", "desktop"],
    ["/home", "phone"],
    ["/home/messages", "phone"],
    ["/home", "desktop"],
  ] as const) {
    const page = await open(path, { screen });
    await page.getByRole("heading").first().waitFor();
    const used = await page.evaluate(() =>
      [...document.querySelectorAll("[class]")].flatMap(({ classList }) =>
        [...classList].map((name) => `.${CSS.escape(name)}`),
      ),
    );
    expect(used.filter((selector) => whole.includes(selector) && !small.includes(selector))).toEqual([]);
  }
});
