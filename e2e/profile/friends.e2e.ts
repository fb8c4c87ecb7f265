/*
 * Drives two ways of starting a friendship in the browser: a link that carries a user's number,
 * and a match of a phone's contacts. After the pages have shown a result, the backend is asked for
 * the confirmations of both sides, the asker's first, so an open request reads [true, false] and a
 * friendship [true, true]. In the first test two pages take turns, and each step builds on what
 * the other user did before.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { unissuedNumber } from "../../local-backend/testing/features/numbers.ts";
import { confirmations, givePhone } from "../../local-backend/testing/features/profile.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { runAsPhoneApp } from "../fixtures/phoneApp.ts";
import { test } from "../fixtures/test.ts";

test("one user asks through a QR link, and the other hears of it from My AI and adds them back", async ({
  open,
}) => {
  const [ann, bob] = await Promise.all([createUser(), createUser()]);
  const annsPage = await open(`/home/add-friend?u=${bob.zumiNumber}`, { user: ann });
  await press(annsPage, "Add");
  await expect(annsPage.getByText("Friend request sent")).toBeVisible();
  await expect(button(annsPage, "Request sent")).toBeDisabled();
  expect(await confirmations(ann, bob)).toEqual([true, false]);

  const bobsPage = await open("/home/messages", { user: bob });
  await bobsPage.getByRole("link", { name: "My AI" }).click();
  await expect(button(bobsPage, "See request")).toBeVisible();
  // The number changes after Bob's page has shown the request. The button looked for further down
  // carries the new number, so it is found only if the page did not keep an older one.
  const annsNewNumber = unissuedNumber();
  await sql`update users set zumi_number = ${annsNewNumber} where user_id = ${ann.id}`;
  await press(bobsPage, "See request");
  await press(bobsPage, "Add");
  await expect(bobsPage.getByText("You are friends now")).toBeVisible();
  await expect(button(bobsPage, "Added")).toBeDisabled();
  expect(await confirmations(ann, bob)).toEqual([true, true]);

  // Whoever does not want to hear from them again says so there.
  await press(bobsPage, new RegExp(annsNewNumber));
  await press(bobsPage, "Block");
  await expect(button(bobsPage, "Unblock")).toBeVisible();
  await press(bobsPage, "Unblock");
  await press(bobsPage, "Chat");
  await expect(bobsPage).toHaveURL(/\/chat\/[0-9a-f-]{36}$/);
});

test("a phone's contacts are matched, and “All added” waits until all are", async ({ newPage }) => {
  const [user, mum, dad] = await Promise.all([createUser(), createUser(), createUser()]);
  await givePhone(user);
  // Dad stands there as one dials him at home.
  const dadsPhone = (await givePhone(dad)).replace(/^61/, "0");
  // The two entries differ in the form of name and number: one has 00 and a space before the
  // number, the other a local 0 in place of a leading 61. The 112 beside Mum's number must not add
  // a third match.
  const contacts = [
    { name: { display: "Mum" }, phones: [{ number: `00 ${await givePhone(mum)}` }, { number: "112" }] },
    { name: { given: "Dad" }, phones: [{ number: dadsPhone }] },
  ];
  const page = await newPage({ user });
  await runAsPhoneApp(page, {
    answers: {
      "Contacts.requestPermissions": { contacts: "limited" },
      "Contacts.getContacts": { contacts },
    },
  });
  await page.goto("/home/contacts-match");
  await press(page, "Match contacts");
  await expect(page.getByText(/^(Mum|Dad)$/)).toHaveCount(2);

  // Only the first request to friendships is cut off. Of two contacts one is therefore asked and
  // one left over, which is why the button then counts (1) and “All added” must stay hidden until
  // the second press.
  await page.route("**/rest/v1/friendships*", (route) => route.abort(), { times: 1 });
  await press(page, "Add all (2)");
  await expect(button(page, "Request sent")).toHaveCount(1);
  await expect(page.getByText("All added")).toBeHidden();
  await press(page, "Add all (1)");
  await expect(page.getByText("All added")).toBeVisible();
  expect([await confirmations(user, mum), await confirmations(user, dad)]).toEqual([
    [true, false],
    [true, false],
  ]);
});
