import { decodeJwt } from "jose";
import { sql } from "../backend.ts";
import type { TestUser } from "../users.ts";

type Person = { id: string };

/** Where a session hears of its user's chats. */
export const newsChannelOf = ({ session }: { session: { access_token: string } }) =>
  `chats:${decodeJwt(session.access_token).session_id}`;

/** Each finds the others, as by a search: whoever holds only somebody's id starts no chat with them. */
export async function introduce(...people: Person[]) {
  const ids = people.map(({ id }) => id);
  await sql`
    insert into private.people_shown (user_id, person_id)
    select one, other from unnest(${ids}::uuid[]) as one, unnest(${ids}::uuid[]) as other where one <> other`;
}

/** Gives the chat's id, as do the others here. */
export async function createDirectChat(one: Person, other: Person) {
  const [chat] = await sql<[{ id: string }]>`
    select private.find_or_create_direct_chat(${one.id}, ${other.id}) as id`;
  return chat.id;
}

export async function createGroupChat(owner: Person, members: Person[], title = "Test group") {
  const [chat] = await sql<[{ id: string }]>`
    select private.create_group_chat(${owner.id}, ${title}, null, ${members.map(({ id }) => id)}::uuid[]) as id`;
  return chat.id;
}

export async function createMyAIChat(user: Person) {
  const [chat] = await sql<[{ id: string }]>`
    with chat as (
      insert into chat_conversations (type, kind, title, created_by)
      values ('direct', 'my_ai', 'My AI', ${user.id}) returning id
    )
    insert into chat_members (conversation_id, user_id, role) select id, ${user.id}, 'owner' from chat
    returning conversation_id as id`;
  return chat.id;
}

type MessageColumns = {
  content_type?: string;
  media_url?: string;
  metadata?: Parameters<typeof sql.json>[0];
  burn?: boolean;
  created_at?: Date;
};

/** Stores a message of any kind as the backend would, and gives its id. */
export async function addMessage(chatId: string, sender: Person, content: string, more: MessageColumns = {}) {
  const { metadata, ...columns } = more;
  const row = { conversation_id: chatId, sender_id: sender.id, content, ...columns };
  const [message] = await sql<[{ id: string }]>`
    insert into chat_messages ${sql({ ...row, metadata: metadata ? sql.json(metadata) : null })}
    returning id`;
  return message.id;
}

type StoredMessage = {
  id: string;
  content_type: string;
  content: string | null;
  media_url: string | null;
  deleted_at: Date | null;
};

/** Every stored row of a chat, oldest first, burned ones included. */
export function storedMessages(chatId: string) {
  return sql<StoredMessage[]>`
    select id, content_type, content, media_url, deleted_at from chat_messages
    where conversation_id = ${chatId} order by created_at`;
}

/** What My AI has told the user, oldest first. */
export async function noticesOf({ client }: TestUser) {
  const { data } = await client
    .from("chat_messages")
    .select("content")
    .eq("content_type", "ai")
    .order("created_at")
    .throwOnError();
  return data.map(({ content }) => content);
}
