/*
 * Tests likes, comments, views and shares: who may write them, what the public sees, and that the
 * counters stay right under simultaneous calls. Clients act under the row rules, and `postCounts`
 * then gives the totals to compare. Several tests send more calls than a limit allows and check
 * how many took effect, so their numbers depend on the limits in the database.
 */
import { expect, test } from "vitest";
import {
  inRolledBackTransaction,
  ownNetworkAddress,
  sql,
  visitorClient,
} from "../../../local-backend/testing/backend.ts";
import { createPost, postCounts } from "../../../local-backend/testing/features/posts.ts";
import { clientIn, createUser, type TestUser } from "../../../local-backend/testing/users.ts";

test("a user likes a post once, and nobody else sees, forges or removes the like", async () => {
  const [fan, stranger] = await Promise.all([createUser(), createUser()]);
  const like = { post_id: await createPost(stranger), user_id: fan.id };

  // The three inserts race each other. One wins and adds nothing to `refusals`; the other two must
  // fail as duplicates.
  const tries = await Promise.all([1, 2, 3].map(() => fan.client.from("post_likes").insert(like)));
  const refusals = tries.flatMap(({ error }) => error?.message ?? []);
  expect(refusals).toEqual(Array(2).fill(expect.stringContaining("duplicate")));

  expect((await stranger.client.from("post_likes").insert(like)).error?.code).toBe("42501");
  expect((await stranger.client.from("post_likes").select().match(like)).data).toEqual([]);
  // A delete that matches no visible row is no error, so the unchanged count is the proof.
  await stranger.client.from("post_likes").delete().match(like);
  expect(await postCounts(like.post_id)).toMatchObject({ likes: 1 });

  await fan.client.from("post_likes").delete().match(like);
  expect(await postCounts(like.post_id)).toMatchObject({ likes: 0 });
});

test("a comment is public, in its writer's name, not blank, and removed only by that writer or the post's author", async () => {
  const [author, reader, stranger] = await Promise.all([createUser(), createUser(), createUser()]);
  const post_id = await createPost(author);
  const comment = { post_id, user_id: reader.id, content: "Lovely" };
  const comments = async () =>
    (await visitorClient().from("post_comments").select("content").match({ post_id })).data;
  await reader.client.from("post_comments").insert(comment).throwOnError();
  await reader.client.from("post_likes").insert({ post_id, user_id: reader.id }).throwOnError();

  // The first three lack the right: a comment in another's name, one by a visitor, and an edit,
  // which even the writer may not make. The last breaks a check constraint (23514), as white space
  // of any of these kinds counts as blank.
  const refused = await Promise.all([
    author.client.from("post_comments").insert(comment),
    visitorClient().from("post_comments").insert(comment),
    reader.client.from("post_comments").update({ content: "Awful" }).match({ post_id }),
    reader.client.from("post_comments").insert({ ...comment, content: " \n\t" }),
  ]);
  expect(refused.map(({ error }) => error?.code)).toEqual([...Array(3).fill("42501"), "23514"]);
  const remove = (remover: TestUser) => remover.client.from("post_comments").delete().match({ post_id });
  await remove(stranger);
  expect(await comments()).toEqual([{ content: "Lovely" }]);
  // The comment is put back after each removal, so that the post's author also has one to remove
  // and one is left to vanish with the post.
  for (const remover of [reader, author]) {
    await remove(remover);
    expect(await comments()).toEqual([]);
    await reader.client.from("post_comments").insert(comment).throwOnError();
  }

  await author.client.from("posts").delete().eq("id", post_id).throwOnError();
  expect(await comments()).toEqual([]);
  // The reader's like from above must go with the post too. Plain SQL looks at the table itself,
  // not at what a client may see.
  expect(await sql`select from post_likes where post_id = ${post_id}`).toHaveLength(0);
});

test("of a flood of comments twenty are stored and counted", async () => {
  const user = await createUser();
  const comment = { post_id: await createPost(user), user_id: user.id, content: "Me again" };

  // Sent at once, so the limit must hold between simultaneous inserts: 20 of the 23 are stored and
  // 3 refused. The commenter owns the post, so authors are limited as well.
  const tries = await Promise.all(
    Array.from({ length: 23 }, () => user.client.from("post_comments").insert(comment)),
  );

  expect(tries.flatMap(({ error }) => error?.message ?? [])).toEqual(Array(3).fill("too_many_comments"));
  expect(await postCounts(comment.post_id)).toMatchObject({ comments: 20 });
});

test("visitors' views and shares are all counted, and an unknown post is no error", async () => {
  const p_post_id = await createPost(await createUser());
  const visitor = visitorClient();

  // `throwOnError` makes the call with a random id fail the test if an unknown post were an error.
  await Promise.all([
    ...Array.from({ length: 8 }, () => visitor.rpc("increment_post_view", { p_post_id }).throwOnError()),
    ...Array.from({ length: 3 }, () => visitor.rpc("increment_post_share", { p_post_id }).throwOnError()),
    visitor.rpc("increment_post_view", { p_post_id: crypto.randomUUID() }).throwOnError(),
  ]);

  expect(await postCounts(p_post_id)).toEqual({ views: 8, likes: 0, comments: 0, shares: 3 });
});

test("readers who list the same posts at once are all counted, in whatever order they name them", async () => {
  const author = await createUser();
  const listed = await Promise.all(Array.from({ length: 20 }, () => createPost(author)));
  // Opposite orders would invite a deadlock if rows were locked in the order in which they are
  // named. The third list names each post twice and adds an unknown one; a repeated post must
  // still count once.
  const orders = [listed, listed.toReversed(), [...listed, ...listed, crypto.randomUUID()]];

  await Promise.all(
    Array.from({ length: 24 }, (_, reader) =>
      visitorClient()
        .rpc("increment_post_views", { p_post_ids: orders[reader % 3] ?? [] })
        .throwOnError(),
    ),
  );

  const views = (await Promise.all(listed.map(postCounts))).map((counts) => counts?.views);
  // Eight readers use each of the three orders, and each adds one view to each post: 24.
  expect(views).toEqual(Array(20).fill(24));
});

test("one viewer cannot raise a post's counters without end", async () => {
  const reader = await createUser();
  const p_post_id = await createPost(reader);
  const viewSixtyFiveTimes = ({ client }: Pick<typeof reader, "client">) =>
    Promise.all(Array.from({ length: 65 }, () => client.rpc("increment_post_view", { p_post_id })));

  // Each viewer may add 60 views, so the account's 65 calls and the visitor's 65 give 120 and not
  // 130.
  await Promise.all([viewSixtyFiveTimes(reader), viewSixtyFiveTimes({ client: visitorClient() })]);

  expect(await postCounts(p_post_id)).toMatchObject({ views: 120 });
});

test("a visitor's address is believed only from the header that the gateway sets", async () => {
  const post = await createPost(await createUser());
  // The test changes a setting that holds for the whole database, so the transaction is rolled
  // back to keep it from other tests.
  await inRolledBackTransaction(async (tx) => {
    const countsFrom = async (madeUp: string) => {
      const headers = JSON.stringify({ "cf-connecting-ip": madeUp, "x-forwarded-for": "3.3.3.3" });
      // The third argument limits the setting to this transaction, where it plays the part of a
      // request's headers.
      await tx`select set_config('request.headers', ${headers}, true)`;
      // `bool_and` is true only if all 60 calls counted, so one true answer uses up an address's
      // whole allowance.
      const [last] = await tx`
        select bool_and(private.counts_for_post(${post}, 'view')) as counts from generate_series(1, 60)`;
      return last?.counts;
    };
    // The made-up header changes but `x-forwarded-for` does not, so the second batch falls on the
    // used-up address. The order matters, as each batch builds on the one before.
    expect([await countsFrom("1.1.1.1"), await countsFrom("1.1.1.2")]).toEqual([true, false]);
    await tx`
      update admin_config set value_text = 'cf-connecting-ip' where key = 'gateway.client_address_header'`;
    expect([await countsFrom("1.1.1.1"), await countsFrom("1.1.1.1")]).toEqual([true, false]);
  });
});

test("neither one account nor one network fills what readers see of a post's comments", async () => {
  const author = await createUser();
  const [post, other] = await Promise.all([createPost(author), createPost(author)]);
  const network = ownNetworkAddress();
  // Each call makes a new account on the same network, so the two limits can be told apart. The
  // rows go in one statement, which stores all of them or none.
  async function comment(times: number, post_id = post) {
    const user = await createUser();
    const user_id = user.id;
    await sql`update auth.users set created_at = now() - interval '2 days' where id = ${user_id}`;
    const rows = Array.from({ length: times }, () => ({ post_id, user_id, content: "Buy this" }));
    return (await clientIn(network, user).from("post_comments").insert(rows)).error?.message ?? "ok";
  }
  // One account may not write 21, and that failed statement leaves nothing behind. Three accounts
  // with 20 each then fill the network's 60 for this post, so a fifth account fails with a single
  // comment. They run one after another because the totals build up.
  const replies = [
    await comment(21),
    await comment(20),
    await comment(20),
    await comment(20),
    await comment(1),
  ];
  expect(replies).toEqual(["too_many_comments", "ok", "ok", "ok", "too_many_comments"]);
  // The same network may still comment elsewhere: the limit counts for each post.
  expect(await comment(1, other)).toBe("ok");
});
