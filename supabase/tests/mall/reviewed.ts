import type { Reviewed } from "../platform/openings.ts";

export default {
  clientFunctions: {
    // Predicates of row rules, which tell only about the caller.
    "private.my_shop_ids": "user",
    "private.my_bought_products": "user",
    // Pays only the caller's own pending order, at the product's price, to the shop's owner.
    "public.distribute_revenue_atomic": "user",
    // Names a buyer to those who read the order, and have been told by My AI.
    "public.recipient": "user",
    // Sums only the caller's own sales, under their row rules.
    "public.my_mall_sales": "user",
    // Give a count, and nothing of any follower or order.
    "public.mall_shop_follower_count": "visitor",
    "public.mall_shop_sold_count": "visitor",
  },
  readableTables: {
    // Shops and their active products.
    mall_merchants: "visitor",
    mall_products: "visitor",
  },
} satisfies Reviewed;
