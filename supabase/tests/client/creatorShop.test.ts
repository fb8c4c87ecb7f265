import "./device.ts";
import { expect, test } from "vitest";
import { queryClient } from "@/core/backend/queryClient";
import { creatorShopQuery } from "@/mall/creator/api";
import { ensureCreatorMerchant } from "@/mall/shop/api";
import { myPostsQuery } from "@/profile/myPosts/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { signIn } from "./signIn.ts";

test("screens that race to open a creator's shop all get the same one", async () => {
  const user = await signIn();

  const [first, ...others] = await Promise.all([1, 2, 3].map(() => ensureCreatorMerchant(user.id)));
  expect(first?.business_name).toBe(user.zumiNumber);
  expect(others).toEqual([first, first]);
});

test("a creator reaches their oldest product and post, however many came after", async () => {
  const user = await signIn();
  const { id: shop } = await ensureCreatorMerchant(user.id);
  await sql`
    insert into mall_products (merchant_id, title, price_quon, product_type, created_at)
    select ${shop}, 'Work ' || n, 1, 'digital', now() + n * interval '1 second' from generate_series(1, 70) as n`;
  await sql`
    insert into posts (user_id, type, title, created_at)
    select ${user.id}, 'moment', 'Post ' || n, now() + n * interval '1 second' from generate_series(1, 70) as n`;

  const { products } = await queryClient.query(creatorShopQuery(user.id, user.zumiNumber));
  expect([products.length, products.at(-1)?.title]).toEqual([70, "Work 1"]);
  const { pages } = await queryClient.infiniteQuery({ ...myPostsQuery(user.id, "all"), pages: 2 });
  expect([pages.flat().length, pages.flat().at(-1)?.title]).toEqual([70, "Post 1"]);
});
