import { expect, type Page } from "@playwright/test";
import { acceptPurchaseTerms } from "../../local-backend/testing/features/checkout.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

/** As browsers do it: each text gives way to an element with the translated one. */
const translate = (page: Page) =>
  page.evaluate(() => {
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    const texts: Node[] = [];
    while (walker.nextNode()) texts.push(walker.currentNode);
    for (const text of texts) {
      const translated = document.createElement("font");
      translated.textContent = text.textContent;
      text.parentNode?.replaceChild(translated, text);
    }
  });

test("a page goes on working while the browser translates it", async ({ open }) => {
  const user = await createUser();
  const page = await open("/login");
  await expect(button(page, "Sign in")).toBeVisible();
  await translate(page);
  await signIn(page, user.email, "a guess");
  await expect(page.getByText("Wrong account or password")).toBeVisible();
  await signIn(page, user.email, user.password);
  await expect(page).toHaveURL("/home");
});

test("a translated page shows the price of what is chosen next", async ({ open }) => {
  const user = await createUser();
  await acceptPurchaseTerms(user);
  const page = await open("/home/wallet/quon-recharge", { user });
  const total = page.getByRole("definition").last();
  await expect(total).toContainText("¥250");
  await translate(page);
  await button(page, /^100 /).click();
  await expect(total).toContainText("¥500");
  await translate(page);
  await button(page, /^500 /).click();
  await expect(total).toContainText("¥2,500");
});

test("what has gone from a translated page does not return when the text beside it changes", async ({
  open,
}) => {
  const page = await open("/login");
  const line = await page.evaluateHandle(() => {
    const element = document.createElement("output");
    element.append("Sold out ", "5 Quon");
    document.body.append(element);
    return { element, texts: [...element.childNodes] };
  });
  await translate(page);
  await line.evaluate(({ element, texts }) => texts.slice(0, 1).map((text) => element.removeChild(text)));
  await line.evaluate(({ texts }) =>
    texts.slice(1).map((text) => Object.assign(text, { nodeValue: "6 Quon" })),
  );
  await expect(page.locator("output")).toHaveText("6 Quon");
});
