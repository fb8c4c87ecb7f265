import type { Sql } from "postgres";
import { z } from "zod";
import { LONGEST_GROUP } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceInside } from "../_shared/onceInside.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { enforceCallerLimit } from "../_shared/rateLimit.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** The owner included. */
const MEMBER_LIMIT = 500;

const NEW_GROUP = "create-group-conversation";
const NEW_GROUP_RATE = { calls: 20, seconds: 3600 };

/** In the database's spelling, so that two spellings of one id compare equal. */
const id = z.uuid().toLowerCase();

async function requirePeople({ sql, user }: { sql: Sql; user: { id: string } }, userIds: string[]) {
  const known = await sql`
    select user_id from private.chat_people
    where user_id in ${sql(userIds)} and private.has_met(${user.id}, user_id)`;
  if (known.length < userIds.length) throw new Refusal("NOT_FOUND", "This user does not exist.");
}

export const findOrCreateDirectConversation = userFunction({
  name: "find-or-create-direct-conversation",
  input: z.object({ otherUserId: id }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ input: { otherUserId }, user, sql, address }) {
    if (otherUserId === user.id) throw new Refusal("VALIDATION_ERROR", "You cannot chat with yourself.");
    await requirePeople({ sql, user }, [otherUserId]);
    const [chat] = await sql<[{ id: string }]>`
      select private.find_or_create_direct_chat(${user.id}, ${otherUserId}, ${address}) as id`;
    return { data: { conversationId: chat.id } };
  },
});

export const createGroupConversation = userFunction({
  name: NEW_GROUP,
  input: z.object({
    title: z.string().trim().min(1).max(LONGEST_GROUP.name),
    description: z.string().trim().max(LONGEST_GROUP.description).optional(),
    memberUserIds: z.array(id),
    idempotency_key: deedKey,
  }),
  rateLimit: NEW_GROUP_RATE,
  async handle({ input: { title, description, memberUserIds, idempotency_key: key }, user, sql, address }) {
    const others = [...new Set(memberUserIds)].filter((memberId) => memberId !== user.id);
    if (others.length === 0) throw new Refusal("VALIDATION_ERROR", "Please select at least one member.");
    if (others.length + 1 > MEMBER_LIMIT) throw new Refusal("group_full");
    await requirePeople({ sql, user }, others);

    return onceInside(
      { sql, user },
      {
        key,
        terms: `group ${title}`,
        async act(tx) {
          const [chat] = await tx<[{ id: string }]>`
            select private.create_group_chat(
              ${user.id}, ${title}, ${description || null}, ${others}::uuid[], ${address}) as id`;
          return { data: { conversationId: chat.id } };
        },
      },
    );
  },
});

export const chatMemberAdd = userFunction({
  name: "chat-member-add",
  input: z.object({ conversation_id: id, user_id: id, idempotency_key: deedKey }),
  rateLimit: { calls: 300, seconds: 3600 },
  async handle({ input: { conversation_id, user_id, idempotency_key: key }, user, sql, address }) {
    await requirePeople({ sql, user }, [user_id]);
    const added = await onceInside(
      { sql, user },
      {
        key,
        terms: `${user_id} to chat ${conversation_id}`,
        async act(tx) {
          const [joined] = await tx<[{ id: string }]>`
            select private.add_chat_member(
              ${user.id}, ${conversation_id}, ${user_id}, ${MEMBER_LIMIT}, ${address}) as id`;
          const isNew = joined.id !== conversation_id;
          if (isNew) await enforceCallerLimit(tx, NEW_GROUP, { userId: user.id, address }, NEW_GROUP_RATE);

          const [conversation] = await tx<[{ id: string }]>`
            select * from public.chat_conversations where id = ${joined.id}`;
          return { data: { conversation } };
        },
      },
    );
    const [member] = await sql`
      select from public.chat_members
      where conversation_id = ${added.data.conversation.id} and user_id = ${user_id}`;
    // A repeat, after they have left or were removed.
    if (!member) throw new Refusal("deed_given_up");
    return added;
  },
});
