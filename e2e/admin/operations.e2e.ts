import { randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { expect } from "@playwright/test";
import { serviceClient, sql } from "../../local-backend/testing/backend.ts";
import { auditedEvents, createOperator } from "../../local-backend/testing/features/admins.ts";
import { nominate } from "../../local-backend/testing/features/circles.ts";
import { marketRow, stockNumber } from "../../local-backend/testing/features/numbers.ts";
import { makeEnterprise } from "../../local-backend/testing/features/organizations.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";
import { card, expectToast, findCard, openTab, press, tabPath } from "./console.ts";

test("an operator sells one reserved number, auctions another and freezes a holder", async ({ open }) => {
  const [user, holder, sold, auctioned] = await Promise.all([
    createOperator(),
    createUser(),
    stockNumber(null),
    stockNumber(null),
  ]);
  const page = await open(tabPath("operations", "number_pool"), { user });
  async function search(text: string, count: number) {
    await page.getByRole("searchbox").fill(text);
    await page.getByRole("searchbox").press("Enter");
    await expect(page.getByText(`${count} reserved numbers`, { exact: true })).toBeVisible();
  }

  await openTab(page, "Pool");
  await search("%", 0);
  await search(sold, 1);
  await press(page, "Sell");
  await expectToast(page, `Listed ${sold} at $`);
  await search(auctioned, 1);
  await press(page, "Auction");
  await expect(page.getByLabel("Zumi number")).toHaveValue(auctioned);
  await press(page, "Submit");
  await expectToast(page, "Auction created");
  expect((await marketRow(auctioned)).status).toBe("PROCESSING");

  await openTab(page, "Holders");
  await page.getByRole("searchbox").fill(`Zumi:${holder.zumiNumber}`);
  await page.getByRole("searchbox").press("Enter");
  await press(page, "Freeze 30d");
  await answer(page, "Freeze 30d");
  await expect(page.getByText("admin_action")).toBeVisible();
  await press(page, "Lift");
  await expect(page.getByRole("button", { name: "Freeze 30d" })).toBeEnabled();
});

test("an announcement reaches its country until it is revoked, and a new keyword stops a message", async ({
  open,
}) => {
  const [user, reader] = await Promise.all([createOperator(), createUser({ countryCode: "HM" })]);
  const title = `Notice ${randomUUID()}`;
  const page = await open(tabPath("operations", "announcements"), { user });
  await press(page, "New");
  await page.getByLabel("Title").fill(title);
  await page.getByLabel("Body").fill("x".repeat(10_002));
  await expect(page.getByText("This text is too long. Characters to remove: 2")).toBeVisible();
  await press(card(page, "New"), "Publish");
  await expect(page.getByLabel("Body")).toBeFocused();
  await page.getByLabel("Body").fill("For one country");
  await page.getByLabel("Ends at").press("1");
  await press(card(page, "New"), "Publish");
  await expectToast(page, "Please check this entry");
  await page.getByLabel("Ends at").press("Delete");
  await page.getByLabel("All users").uncheck();
  await page.getByLabel("Country codes").fill(",");
  await press(card(page, "New"), "Publish");
  await expectToast(page, "Enter at least one country code.");
  await page.getByLabel("Country codes").fill("hm");
  await press(card(page, "New"), "Publish");
  await expectToast(page, "Published");
  await expect(card(page, title).getByText("HM", { exact: true })).toBeVisible();

  const home = await open("/home/messages", { user: reader });
  await expect(home.getByText(title)).toBeVisible();
  await press(card(page, title), "Revoke");
  await answer(page, "Revoke");
  await expect(card(page, title).getByText("revoked")).toBeVisible();

  await page.goto(tabPath("security", "compliance"));
  await page.getByLabel("keyword", { exact: true }).fill(title);
  await press(page, "Add");
  await expect(page.getByText(title)).toBeVisible();
  const { body } = await callFunction(reader.client, "compliance-check", { text: `About ${title}` });
  expect(body.data.allow).toBe(false);
  await openTab(page, "Logs");
  await expect(page.getByText("political").first()).toBeVisible();
});

test("an operator approves an institution and a nomination, and grants a level", async ({ open }) => {
  const [user, applicant, next, nominator] = await Promise.all([
    createOperator(),
    createUser(),
    createUser(),
    createUser(),
  ]);
  const company = {
    company_legal_name: applicant.displayName,
    company_registration_doc_url: `${applicant.id}/licence.png`,
  };
  await serviceClient.storage
    .from("kyc-documents")
    .upload(company.company_registration_doc_url, await readFile("public/zumi-logo-icon.png"), {
      contentType: "image/png",
    });
  await sql`insert into institutional_kyc_applications (user_id, submitted_data) values (${applicant.id}, ${sql.json(company)})`;
  await nominate(nominator, applicant);
  await nominate(nominator, next);

  const page = await open(tabPath("partners", "profit_kyc"), { user });
  const application = await findCard(page, applicant.displayName);
  const [licence] = await Promise.all([
    page.waitForEvent("popup"),
    press(application, "View Business License"),
  ]);
  await expect(licence.locator("img")).toBeVisible();
  await press(application, "Approve");
  await expect(application.getByText("approved")).toBeVisible();

  await page.goto(tabPath("operations", "vip_management"));
  const nomination = await findCard(page, applicant.id);
  const approve = nomination.getByRole("button", { name: "Approve" });
  await approve.scrollIntoViewIfNeeded();
  const place = await approve.boundingBox();
  if (!place) throw new Error("The button is not drawn.");
  const pressThere = () => page.mouse.click(place.x + place.width / 2, place.y + place.height / 2);
  await pressThere();
  await expect(approve).toBeHidden();
  // The next case has not moved under the finger.
  await pressThere();
  await expect((await findCard(page, next.id)).getByRole("button", { name: "Approve" })).toBeEnabled();
  await openTab(page, "Grant");
  await page.getByLabel("Target Zumi number").fill(`Zumi:${applicant.zumiNumber}`);
  await expect(page.getByText(applicant.displayName)).toBeVisible();
  await page.getByLabel("Country (optional").fill("chin");
  await page.getByRole("button", { name: /CN China/ }).click();
  await press(page, "Confirm grant");
  await expect(page.getByText(`Set ${applicant.zumiNumber} to V (CN)?`)).toBeVisible();
  await answer(page, "Grant");
  await expect(page.getByText("✓ none → v")).toBeVisible();
  expect(await auditedEvents(user)).toEqual([
    "institutional_kyc_approved",
    "vip_nomination_approved",
    "vip_manual_grant",
  ]);
});

test("an operator registers a partner, finds them, and a text and a chip changed at once are both stored", async ({
  open,
}) => {
  const [user, partner, other] = await Promise.all([createOperator(), createUser(), createUser()]);
  await makeEnterprise(other);
  const page = await open(tabPath("partners", "external_partners"), { user });
  const otherCard = card(page, `Partner of ${other.displayName}`);
  await expect(otherCard).toBeVisible();
  await press(page, "Add Partner");
  await page.getByLabel("Partner Zumi number").fill(partner.zumiNumber);
  await press(page, "Lookup");
  await page.getByLabel("Display Name").fill(partner.displayName);
  await press(page, "Create");

  const created = card(page, partner.displayName);
  await expect(created).toBeVisible();
  await page.getByPlaceholder("Search name / Zumi / role").fill(partner.displayName);
  await expect(otherCard).toBeHidden();
  await created.getByLabel("Email").fill(" sales@example.com ");
  await press(created, "mall_digital");
  await press(created, "mall_physical");
  await expect
    .poll(
      async () =>
        (
          await sql`select contact_email, business_keys from external_partners where partner_user_id = ${partner.id}`
        )[0],
    )
    .toEqual({ contact_email: "sales@example.com", business_keys: ["mall_digital", "mall_physical"] });
});

test("a number that is deleted stays what it was, and only a price that may be missing is then unknown", async ({
  open,
}) => {
  const [user, name] = [await createOperator(), `Vendor ${randomUUID()}`];
  await sql`
    insert into ai_vendors (vendor_key, vendor_name, cost_amount_usd, retail_price_self_usd)
    values (${name}, ${name}, 0.25, 0.5)`;
  const page = await open(tabPath("ai_models", "ai_vendors"), { user });
  const vendor = await findCard(page, name);
  await vendor.getByLabel("USD", { exact: true }).fill("");
  await vendor.getByLabel("Vendor retail").fill("");
  await press(vendor, "Save");
  await expectToast(page, "Saved");
  expect(
    await sql`
      select cost_amount_usd::float, retail_price_self_usd::float from ai_vendors where vendor_key = ${name}`,
  ).toEqual([{ cost_amount_usd: 0.25, retail_price_self_usd: null }]);
});
