-- How chats and the people in them are shown.

-- Who is in one of the caller's chats, the first to join first. A direct chat stays one between its two people, also
-- while one of them has deleted it.
create function public.chat_people(p_conversation_id uuid)
returns table (user_id uuid, display_name text, avatar_url text, zumi_number text)
language sql stable set search_path = '' as $$
  select person.user_id, coalesce(nullif(display_name, ''), zumi_number, 'User'), avatar_url, zumi_number
  from (
    select user_id, joined_at from public.chat_members where conversation_id = p_conversation_id
  ) as present
  full join (
    select unnest(direct_pair) as user_id from public.chat_conversations where id = p_conversation_id
  ) as pair using (user_id)
  join private.seen_people as person using (user_id)
  where exists (select from public.my_memberships where conversation_id = p_conversation_id)
  order by joined_at;
$$;

grant execute on function public.chat_people to authenticated;

-- The computed column `chat_conversations.shown_title`. A group that nobody has named goes by the names of its members.
create function public.shown_title(public.chat_conversations) returns text
language sql stable set search_path = '' as $$
  select coalesce(nullif($1.title, ''), case when $1.type = 'group' then (
    select string_agg(display_name, ', ') from (
      select display_name from public.chat_people($1.id) where user_id <> (select auth.uid()) limit 4
    ) as others
  ) end);
$$;

grant execute on function public.shown_title(public.chat_conversations) to authenticated;

grant execute on function private.message_preview, private.has_burn_mark to authenticated;

-- The caller's chats as the messages list shows them, in one read however many there are.
create view public.chat_list with (security_invoker) as
select
  chat.id, chat.type, chat.kind, public.shown_title(chat) as title, chat.avatar_url, chat.member_count,
  last.preview as last_message_preview, last.written_at as last_message_at, mine.last_read_at, mine.last_clear_at,
  -- A text or money can go out while the chat is closed, and what the others wrote before it is then still unread.
  (last.writer_id = mine.user_id and not exists (
    select from public.chat_messages as message
    where message.conversation_id = chat.id and message.created_at > mine.last_read_at
      and message.sender_id <> mine.user_id and message.deleted_at is null
  )) is true as wrote_last,
  peer.name as peer_name, peer.avatar_url as peer_avatar_url
from public.my_memberships as mine
join public.chat_conversations as chat on chat.id = mine.conversation_id
cross join lateral (
  select (chat.last_message_by in (select blocked_user_id from public.user_blocks)) is true
) as writer (is_blocked)
left join lateral (
  select chat.last_message_preview, chat.last_message_at, chat.last_message_by where not writer.is_blocked
  union all (
    -- The newest message that the row rules still show the caller.
    select private.message_preview(message), message.created_at, message.sender_id
    from public.chat_messages as message
    where writer.is_blocked and message.conversation_id = chat.id and message.deleted_at is null
    order by message.created_at desc limit 1
  )
) as last (preview, written_at, writer_id) on true
left join lateral (
  select coalesce(nullif(profile.display_name, ''), profile.zumi_number, 'User') as name, profile.avatar_url
  from private.seen_people as profile
  -- By the pair, so that someone who has deleted the chat keeps their name in it.
  where profile.user_id = (array_remove(chat.direct_pair, mine.user_id))[1]
) as peer on true
where coalesce(chat.kind, 'direct') in ('direct', 'group', 'my_ai');

grant select on public.chat_list to authenticated;
