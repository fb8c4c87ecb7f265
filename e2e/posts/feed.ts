import type { Page } from "@playwright/test";

/** All journeys share the feeds, so each finds its own post by a text that no other has. */
export const uniqueText = (words: string) => `${words} ${crypto.randomUUID().slice(0, 8)}`;

export const card = (page: Page, text: string) => page.getByRole("article").filter({ hasText: text });

export const FEED_READ = /\/rest\/v1\/(posts|mall_products)\?select/;

const NO_COUNTS = { view_count: 0, like_count: 0, comment_count: 0 };

/** Makes the feeds read these rows, whatever other journeys have posted. */
export const answerFeeds = (page: Page, rows: object[]) =>
  page.route(FEED_READ, (route) =>
    route.fulfill({
      json: rows.map((row) => ({ ...NO_COUNTS, ...row })),
      headers: { "access-control-allow-origin": "*" },
    }),
  );
