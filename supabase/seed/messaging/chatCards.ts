/*
 * Adds two special kinds of chat content to Alice's account: an exchange with an outside contact
 * on LINE, and a red packet from Wei that is still unopened. The exchange needs a linked account
 * first, since its messages are addressed to that account. It then passes through the same storing
 * functions as the messaging code, while the red packet is written directly in SQL.
 */
import type { ISql } from "postgres";
import type { MessengerPlatform } from "../../functions/_shared/ports/messenger.ts";
import { findNotice, storeNotice, storeReply } from "../../functions/messaging/outside/records.ts";
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";

const { alice, wei } = demoUsers;

/** A verified account for development and tests, without the platform's proof. Gives its id there. */
export async function linkMessenger(sql: ISql, userId: string, platform: MessengerPlatform) {
  // Built from platform and user alone, so linking again gives the same account id.
  const account = `${platform}-${userId}`;
  await sql`
    insert into user_external_accounts (user_id, platform, external_id, verified)
    values (${userId}, ${platform}, ${account}, true)
    on conflict (user_id, platform) where platform <> 'gmail'
    do update set external_id = excluded.external_id, verified = true`;
  return account;
}

/**
 * The second message has no answer, so the exchange ends with an open question from the contact.
 */
const lineExchange = [
  { text: "Alice! Yuki here, from the tea house in Gion 🍵", answer: "Yuki! So good to hear from you." },
  { text: "I can hold the garden room on April 5 at 3 pm. Shall I book it for four?" },
];

async function seedLineExchange(sql: ISql) {
  const account = await linkMessenger(sql, alice.id, "line");
  for (const [serial, { text, answer }] of lineExchange.entries()) {
    const message = {
      account,
      contact: "U4af4980629c1e8b7",
      text,
      id: `demo-${serial}`,
      timestamp: Date.now(),
    };
    const id = await storeNotice(sql, { platform: "line", ...message });
    // The id may be empty, and then no notice is looked up and no reply is stored.
    const notice = id && (await findNotice(sql, alice.id, id));
    if (notice && answer) await storeReply(sql, notice, answer);
  }
}

async function seedUnopenedRedPacket(sql: ISql) {
  // The message is a fixed prefix followed by whatever send_quon returns, so sending the packet
  // and writing its message happen in one statement, and neither stays behind if the other fails.
  await sql`
    insert into chat_messages (conversation_id, sender_id, content)
    values (
      private.find_or_create_direct_chat(${wei.id}, ${alice.id}), ${wei.id},
      '🧧RP::' || private.send_quon('demo:chat-red-packet', 'redpacket', ${wei.id}, ${alice.id}, 8.88, '一路顺风')
    )`;
}

export async function seedChatCards({ sql }: SeedContext) {
  await seedLineExchange(sql);
  await seedUnopenedRedPacket(sql);
}
