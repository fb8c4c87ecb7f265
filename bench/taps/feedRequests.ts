/*
 * Counts the requests that reach the backend when a feed is opened, and reports the feed with the
 * most. `fillFeeds` has to run first, or the feeds hold just the posts that were there before.
 */
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import type { Browser } from "../tools/browser.ts";
import type { Figure } from "../tools/figure.ts";
import { openScreen, settled, watchLooks } from "../tools/openedScreen.ts";

/**
 * Copies for each type of post. A feed that made one request for each of them would go far beyond
 * the target of 20.
 */
const POSTS = 50;
const FEEDS = ["moments", "video", "blog", "product", "news"];

/** Copies of the demo's posts, each with files at an address of its own. */
export const fillFeeds = () => sql`
  insert into posts (user_id, type, title, description, media_url, thumbnail_url, original_language)
  select user_id, type, title, description, media_url || '?' || n, thumbnail_url || '?' || n, 'zh'
  from (select distinct on (type) * from posts where media_url is not null order by type, created_at) as post,
    generate_series(1, ${POSTS}::integer) as n`;

export async function mostFeedRequests(browser: Browser): Promise<Figure> {
  const user = await createUser();
  const counts: [feed: string, requests: number][] = [];
  for (const feed of FEEDS) {
    const page = await browser.newPage({ user });
    await watchLooks(page);
    await page.goto("/home/settings");
    await settled(page);
    // Opened from the settings page at rest, so that the requests of the app's own start are not
    // counted.
    const { requests } = await openScreen(page, `/home/create?tab=${feed}`);
    // Requests to other addresses are left out, such as the app's own code when it is served from
    // elsewhere.
    counts.push([feed, requests.filter(({ address }) => address.startsWith(backend.url)).length]);
    await page.close();
  }
  return {
    name: `Requests of a feed of ${POSTS} posts, at most`,
    value: Math.max(...counts.map(([, count]) => count)),
    atMost: 20,
    note: counts.map(([feed, count]) => `${feed} ${count}`).join(", "),
  };
}
