/*
 * Checks that the console shows the first rows of a long list nearly as fast as those of a short
 * one. The database is filled with thousands of partners, identity checks and keywords, and an
 * operator's page is opened once. Each long list is then timed in turns with the same short list,
 * moving within the running app. The ratio of the two times is the figure.
 */
import type { Page } from "@playwright/test";
import { tabPath } from "../e2e/admin/console.ts";
import { sql } from "../local-backend/testing/backend.ts";
import { createOperator } from "../local-backend/testing/features/admins.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { compare } from "./tools/timing.ts";

const USERS = 5000;
const OF_EACH = 1500;
const ROUNDS = 5;

/**
 * The patterns accept any number that begins with 1, such as "Many 1 partner" or "Many 1500
 * partner", but not "Many 2 partner". The measurement therefore does not hang on one particular
 * row being listed first.
 */
const LISTS = [
  {
    name: "partners",
    rows: OF_EACH,
    path: tabPath("partners", "external_partners"),
    row: /^Many 1\d* partner/,
  },
  {
    name: "identity checks",
    rows: OF_EACH,
    path: tabPath("partners", "profit_kyc"),
    row: /^Many 1\d* company/,
  },
  { name: "keywords", rows: USERS, path: tabPath("security", "compliance"), row: /^Many 1\d* word/ },
];

/** Every partner has an organisation and an identity check, and there is a keyword for each user. */
async function fill() {
  await sql.begin(async (tx) => {
    await tx`
      insert into auth.users (id, email)
      select gen_random_uuid(), gen_random_uuid() || '@example.com' from generate_series(1, ${USERS})`;
    // This is a fragment, which runs only as part of the insert below. It leaves out users who
    // already own an organisation, and its row number makes the names distinct.
    const owners = tx`(select user_id, zumi_number, row_number() over () as n from users
      where zumi_number not like '0088%' and user_id not in (select owner_user_id from organizations)
      limit ${OF_EACH}) owner`;
    await tx`
      insert into organizations (org_name, country_code, owner_user_id)
      select 'Many ' || n || ' organisation', 'US', user_id from ${owners}`;
    // The partner's name is derived from the organisation's, "Many 7 organisation" becoming "Many
    // 7 partner". The organisations must therefore be inserted first, and the filter on "Many"
    // passes over those that were there before.
    await tx`
      insert into external_partners
        (partner_user_id, partner_zumi_number, partner_type, partner_display_name, role, organization_id)
      select user_id, zumi_number, 'individual', replace(org_name, 'organisation', 'partner'), 'sponsor', org.id
      from organizations org join users on user_id = owner_user_id where org_name like 'Many %'`;
    await tx`
      insert into institutional_kyc_applications (user_id, submitted_data)
      select owner_user_id, jsonb_build_object('company_legal_name', replace(org_name, 'organisation', 'company'))
      from organizations where org_name like 'Many %'`;
    await tx`
      insert into compliance_keywords (category, keyword)
      select 'illegal', 'Many ' || n || ' word' from generate_series(1, ${USERS}) n`;
  });
  // Gives the planner statistics for the filled tables, once the rows are committed.
  await sql`analyze`;
}

/** Opens a tab from a page of the running app, until its first row stands there. */
const opening = (page: Page, path: string, row: RegExp) => async () => {
  const visit = (address: string) =>
    page.evaluate((to) => {
      // `pushState` alone fires no `popstate`, so the event is sent by hand for the app to notice
      // the new address. The page is not reloaded, which keeps the loading of scripts out of the
      // time.
      history.pushState(null, "", to);
      dispatchEvent(new PopStateEvent("popstate"));
    }, address);
  // Leaves the list of the previous round and waits until another tab stands there. Otherwise a
  // row still on the page could end the next wait at once.
  await visit("/home/admin/me");
  await page.getByText("Blocked Users").waitFor();
  const start = performance.now();
  await visit(path);
  await page.getByText(row).first().waitFor();
  return performance.now() - start;
};

export async function measure(): Promise<Figure[]> {
  const [user] = await Promise.all([createOperator(), fill()]);
  await using browser = await launchBrowser();
  const page = await browser.newPage({ user });
  // The app must be running before the first round, as `opening` only moves within it.
  await page.goto("/home/admin/me");
  const openShortList = opening(page, tabPath("operations", "ads"), /^ads\.click/);

  const figures: Figure[] = [];
  for (const { name, rows, path, row } of LISTS) {
    const [long, short] = await compare(opening(page, path, row), openShortList, ROUNDS);
    figures.push({
      name: `The first rows of the console's ${rows} ${name}, against a list of eleven rows`,
      value: long / short,
      atMost: 3,
      unit: "×",
      note: `${long.toFixed(0)} ms against ${short.toFixed(0)} ms`,
    });
  }
  return figures;
}
