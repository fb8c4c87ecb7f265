/**
 * The most characters that a text of a user's may have, by the column that keeps it. Forms and server functions read
 * it here; a test compares it with the columns' own checks.
 */
export const LONGEST = {
  ai_avatars: { personality: 1000, bio: 4000, voice_id: 200 },
  business_settlements: { payment_reference: 200, note: 200 },
  // A person's own. What My AI writes may be longer: `LONGEST_ANSWER`.
  chat_messages: { content: 8000 },
  compliance_keywords: { keyword: 200 },
  contestants: { name: 100, avatar_bio: 4000 },
  // The tables of the other kinds of works are alike.
  creator_images: { title: 120, description: 1000 },
  external_partners: { partner_display_name: 100, contact_email: 320, contact_phone: 40, notes: 2000 },
  image_projects: { prompt: 4000 },
  institutional_kyc_applications: { notes: 2000 },
  live_comments: { content: 500 },
  live_rooms: { title: 60 },
  mall_merchants: { shop_name: 40, shop_bio: 500 },
  mall_products: { title: 80, description: 500 },
  microfilm_projects: { input_text: 8000 },
  number_auctions: { notes: 1000 },
  number_marketplace: { description: 500 },
  number_purchase_requests: { message: 500 },
  organizations: { org_name: 50 },
  pageant_contestants: { display_name: 64, country_code: 64, bio: 200 },
  pageant_events: { name: 200, slug: 100, description: 4000, cover_url: 2000 },
  post_comments: { content: 2000 },
  posts: { title: 500, description: 10_000 },
  ppt_projects: { topic: 500, audience: 2000 },
  user_external_accounts: { email_identity_signature: 500 },
  user_profiles: { display_name: 100 },
  user_trade_freezes: { reason: 500 },
} as const;

// Those that only server functions check.
export const LONGEST_ANSWER = 20_000;
export const LONGEST_ANNOUNCEMENT = { title: 200, body: 10_000 } as const;
export const LONGEST_GROUP = { name: 30, description: 200 } as const;
export const LONGEST_COMPANION_TURN = 4000;
export const LONGEST_MAIL_REPLY = 20_000;
export const LONGEST_MEETING = {
  title: 120,
  nickname: 32,
  guestName: 50,
  invitation: 120,
  question: 500,
} as const;
export const LONGEST_OPERATOR_REASON = 1000;
export const LONGEST_OUTSIDE_REPLY = 5000;
export const LONGEST_PAGEANT_KNOWLEDGE = 50_000;
/** bcrypt reads no further, so whatever followed would not count. A Chinese character takes three bytes. */
export const LONGEST_PASSWORD_BYTES = 72;
export const LONGEST_TRANSFER_MESSAGE = 50;
export const LONGEST_VOICEOVER_SCRIPT = 1000;
