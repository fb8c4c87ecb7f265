/*
 * Fills lists beyond what one reply, page or allowance holds and checks that the client's queries
 * still reach the entry that would fall off the end. Rows are mostly written straight in SQL, with
 * dates spread by a counter so that it is certain which is the oldest. The queries then run as the
 * signed-in user through the shared query client.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { queryClient } from "@/core/backend/queryClient";
import { creatorShopQuery } from "@/mall/creator/api";
import { ordersQuery } from "@/mall/orders/api";
import { ensureCreatorMerchant } from "@/mall/shop/api";
import { hostedSessionsQuery } from "@/meetings/hub/api";
import { clustersQuery } from "@/meetings/questions/api";
import { contactsQuery, threadQuery } from "@/messaging/outside/api";
import { OUTSIDE_PLATFORMS } from "@/messaging/outside/platforms";
import { myPostsQuery } from "@/profile/myPosts/api";
import { myVotesQuery } from "@/profile/myVotes/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createContestant, voteRow } from "../../../local-backend/testing/features/arena.ts";
import { scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { signIn } from "./signIn.ts";

test("a voter's totals count every vote", async () => {
  const [user, contestant] = [await signIn(), await createContestant()];
  // The replica role keeps ordinary triggers from firing, and `set local` ends with the
  // transaction. Both statements therefore have to run on `tx`.
  await sql.begin(async (tx) => {
    // Past the daily allowance.
    await tx`set local session_replication_role = replica`;
    await tx`insert into votes ${tx(Array.from({ length: 120 }, () => voteRow(user, contestant)))}`;
  });
  expect(await queryClient.query(myVotesQuery(user.id))).toHaveLength(120);
});

test("a buyer reaches their oldest order past the limit of one reply", async () => {
  const user = await signIn();
  const { id: shop } = await ensureCreatorMerchant(user.id);
  await sql.begin(async (tx) => {
    // Past the hourly allowance.
    await tx`set local session_replication_role = replica`;
    // Supabase usually caps a reply at 1000 rows, so a query that stopped after one reply would
    // miss one order. The user is buyer and owner of the shop at once.
    await tx`
      insert into mall_orders (buyer_user_id, merchant_id, total_quon)
      select ${user.id}, ${shop}, 1 from generate_series(1, 1001)`;
  });
  expect(await queryClient.query(ordersQuery(user.id))).toHaveLength(1001);
});

test("a creator reaches their oldest product and post, however many came after", async () => {
  const user = await signIn();
  const { id: shop } = await ensureCreatorMerchant(user.id);
  // Work n is dated n seconds ahead, so "Work 1" is the oldest and stands last in a list with the
  // newest first. The posts below are dated in the same way.
  await sql`
    insert into mall_products (merchant_id, title, price_quon, product_type, created_at)
    select ${shop}, 'Work ' || n, 1, 'digital', now() + n * interval '1 second' from generate_series(1, 70) as n`;
  await sql`
    insert into posts (user_id, type, title, created_at)
    select ${user.id}, 'moment', 'Post ' || n, now() + n * interval '1 second' from generate_series(1, 70) as n`;

  const { products } = await queryClient.query(creatorShopQuery(user.id, user.zumiNumber));
  expect([products.length, products.at(-1)?.title]).toEqual([70, "Work 1"]);
  // Two pages have to hold all 70 posts; `flat` joins them, and the last entry must be "Post 1".
  const { pages } = await queryClient.infiniteQuery({ ...myPostsQuery(user.id, "all"), pages: 2 });
  expect([pages.flat().length, pages.flat().at(-1)?.title]).toEqual([70, "Post 1"]);
});

test("a year of forgotten meetings does not hide the next one from its host", async () => {
  const user = await signIn();
  const next = await scheduleMeeting(user);
  // Copies the meeting 52 times, each a week further back. The random number is padded to nine
  // digits, so 1234 becomes 000001234.
  await sql`
    insert into act_sessions (host_id, host_zumi_number, title, scheduled_at, meeting_number, meeting_password)
    select host_id, host_zumi_number, 'Forgotten', now() - n * interval '1 week',
      lpad(floor(random() * 1e9)::text, 9, '0'), '0000'
    from act_sessions, generate_series(1, 52) as n where id = ${next.id}`;
  // The array has to match in length too, so none of the 52 forgotten meetings may be listed
  // beside the next one.
  expect(await queryClient.query(hostedSessionsQuery(user.id, "meeting"))).toMatchObject([{ id: next.id }]);
});

test("a question reaches a class's host, however many were asked before", async () => {
  const user = await signIn();
  const { id } = await scheduleMeeting(user);
  // Asked one after the other, so "Question 51" is the latest and would be the one missing from a
  // list that kept the first 50.
  for (let n = 1; n <= 51; n++)
    await sql`select private.ask_question(${user.id}, ${id}, ${`Question ${n}`}, ${n})`;
  const questions = await queryClient.query(clustersQuery(id));
  expect(questions.map((question) => question.representative_question)).toContain("Question 51");
});

test("whoever wrote on an outside messenger long ago can be answered, however many wrote since", async () => {
  const user = await signIn();
  // The second platform has to be Telegram, as the rows below are written for it.
  const [, telegram] = OUTSIDE_PLATFORMS;
  // Every n gives a received message and, a millisecond later, a reply: 1002 rows in all. The pair
  // of n = 1 belongs to contact 42 and the other 500 pairs to contact 7, so 42 is buried under
  // 1000 newer rows.
  await sql`
    insert into chat_messages (conversation_id, sender_id, content_type, content, created_at)
    select private.find_or_create_personal_chat(${user.id}, 'outside_inbox'), ${user.id}, kind,
      json_build_object(
        'platform', 'telegram', 'text', kind, case kind when 'platform_reply' then 'to_external_id' else 'telegram_chat_id' end,
        case n when 1 then '42' else '7' end),
      now() + n * interval '1 second' + place * interval '1 millisecond'
    from generate_series(1, 501) as n,
      unnest('{telegram_notification,platform_reply}'::text[]) with ordinality as written (kind, place)`;

  const contacts = await queryClient.query(contactsQuery(user.id, telegram));
  // The contact with the newest message comes first. Both show "out" because the reply is the
  // later row of a pair.
  expect(contacts.map(({ contact, kind }) => `${kind} ${contact}`)).toEqual(["out 7", "out 42"]);
  const thread = await queryClient.query(threadQuery(user.id, telegram, "42"));
  // The thread holds the two rows of contact 42 alone, the oldest first.
  expect(thread.map(({ kind, text }) => `${kind} ${text}`)).toEqual([
    "in telegram_notification",
    "out platform_reply",
  ]);
});
