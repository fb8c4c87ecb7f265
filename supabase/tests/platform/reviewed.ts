// Each entry here is a deliberate opening. Say why it is safe.

/** Functions that a client role may call. "visitor" means signed-out callers too. */
export const CLIENT_FUNCTIONS: Record<string, "visitor" | "user"> = {
  // Predicates of row rules, which tell only about the caller.
  "private.administers_enterprise": "user",
  "private.administers_module": "user",
  "private.administers_platform": "user",
  "private.has_admin_session": "user",
  "private.is_in_audience": "user",
  "private.my_ai_chat_id": "user",
  "private.my_chat_ids": "user",
  "private.my_shop_ids": "user",
  "private.owns_chat": "user",
  // Compares a digest; the REST interface does not serve its schema.
  "private.is_vouched_translation": "user",
  // Run under the caller's own row rules.
  "public.compute_natural_vip_level": "user",
  "private.is_in_call": "user",
  "public.is_platform_admin": "user",
  "public.phone": "user",
  // Answers only yes or no, as a busy tone does.
  "public.is_callee_busy": "user",
  // Refuses any sender but the caller.
  "public.transfer_quon_atomic": "user",
  // Pays only the caller's own pending order, at the product's price, to the shop's owner.
  "public.distribute_revenue_atomic": "user",
  // Gives a count, and nothing of any order.
  "public.mall_shop_sold_count": "visitor",
  // Serves only the pools that are marked public, and names no payer.
  "public.public_pool_ledger": "visitor",
};

/** Views that run with their owner's rights and so must pick the caller's rows themselves. */
export const OWNER_RIGHTS_VIEWS: string[] = [];

/** Tables in which a signed-in stranger ("user") or anyone ("visitor") sees rows that are not their own. */
export const READABLE_TABLES: Record<string, "visitor" | "user"> = {
  // Settings and texts, which belong to nobody.
  admin_config: "visitor",
  app_config: "visitor",
  business_revenue_splits: "user",
  intent_registry: "user",
  legal_agreements: "visitor",
  runtime_translations: "visitor",
  ui_translations: "visitor",
  // How people find each other. A visitor gets only the number, the name and the picture.
  users: "visitor",
  user_profiles: "visitor",
  // What a user publishes.
  ai_avatars: "user",
  my_ai_avatars: "visitor",
  posts: "visitor",
  // Shops, their active products, and their followers, whom the shop page counts.
  mall_merchants: "visitor",
  mall_products: "visitor",
  mall_shop_followers: "visitor",
};
