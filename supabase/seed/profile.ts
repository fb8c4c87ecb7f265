/*
 * Gives the demo users what a profile can show: friendships, verified phone numbers, a post that
 * is also tracked on an outside platform, and an announcement that has run out. The statements
 * share no results and refer to people by the fixed ids of the demo users.
 */
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { alice, wei, sofia, kenji } = demoUsers;

export async function seedProfile({ sql }: SeedContext) {
  // Alice has the smallest id, so she is side A. Wei is her friend, and Kenji waits for her answer.
  await sql`
    insert into friendships (user_a_id, user_b_id, a_confirmed, a_confirmed_at, b_confirmed, b_confirmed_at)
    values (${alice.id}, ${wei.id}, true, now(), true, now()), (${alice.id}, ${kenji.id}, false, null, true, now())`;

  await sql`
    select private.record_verified_phone(${wei.id}, '+8613800000001'),
      private.record_verified_phone(${sofia.id}, '+525500000002')`;

  // A single statement, so that the new post's id reaches the other three inserts without a round
  // trip. Postgres runs the inserts in `with` even where nothing reads from them. The outside
  // publication, 50 hours ago, falls after the post's creation 72 hours ago.
  await sql`
    with post as (
      insert into posts (user_id, type, title, description, view_count, created_at)
      values (${alice.id}, 'moment', 'First light on the bay', 'Up at five, and worth it.', 128, now() - interval '3 days')
      returning id, user_id
    ), subscription as (
      insert into post_view_subscriptions (user_id, post_id, window_code) select user_id, id, '1w' from post
    ), outside as (
      insert into private.outside_posts (platform, external_id, user_id, post_id)
      select 'instagram', 'demo-bay', user_id, id from post
    )
    insert into publish_tracking (user_id, post_id, platform, external_id, published_at)
    select user_id, id, 'instagram', 'demo-bay', now() - interval '50 hours' from post`;

  // It ran for one day, from seven days ago to six, which agrees with its status.
  await sql`
    insert into platform_announcements (title, body, severity, status, target_filter, ends_at, created_at)
    values ('Planned maintenance', 'Transfers pause for ten minutes at 02:00 UTC · 转账将于 UTC 02:00 暂停十分钟',
            'warning', 'expired', '{"all": true}', now() - interval '6 days', now() - interval '7 days')`;
}
