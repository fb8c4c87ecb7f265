-- Each user hears of their own chats on the private channels "chats:<session id>". The cost of a message thus grows
-- with its chat's members; a change feed would check each change against every chat that anyone has open.

create policy "Users hear the news of their own chats" on realtime.messages
  for select to authenticated
  using (extension = 'broadcast' and (select realtime.topic()) = 'chats:' || (select private.my_session_id()));

-- Broadcasts are kept for days, so the news only names the chat and the message. What they hold, the members read
-- under the row rules. The realtime service asks the rules about a channel only as it is joined, so a session has one of
-- its own, on which all is quiet once it has ended. One that was not renewed for a day has no token that could listen.
create function private.send_chat_news(
  p_user_id uuid, p_conversation_id uuid, p_kind text, p_message jsonb default '{}'
) returns void
language plpgsql set search_path = '' as $$
begin
  perform realtime.send(
    jsonb_build_object('kind', p_kind, 'chat_id', p_conversation_id) || p_message, 'news', 'chats:' || id, true
  )
  from auth.sessions
  where user_id = p_user_id and greatest(created_at, refreshed_at at time zone 'UTC') > now() - interval '1 day';
end;
$$;

create function private.tell_chat_members(p_conversation_id uuid, p_kind text, p_message jsonb default '{}')
returns void
language plpgsql set search_path = '' as $$
begin
  perform private.send_chat_news(member.user_id, chat.id, p_kind, p_message)
  from public.chat_conversations as chat join public.chat_members as member on member.conversation_id = chat.id
  where chat.id = p_conversation_id
    and member.user_id not in (
      select blocker_user_id from public.user_blocks where blocked_user_id = (p_message ->> 'sender_id')::uuid
    )
    and private.is_closed_chat(member.user_id, chat) is not true;
end;
$$;

-- For those whom the news reaches. A browser asks before its first request to an address, so one that held the ids
-- would take twice as long.
create function public.read_chat_messages(p_ids uuid[]) returns setof public.chat_messages
language sql stable set search_path = '' as $$
  select * from public.chat_messages where id = any (p_ids);
$$;

grant execute on function public.read_chat_messages to authenticated;

create function private.announce_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.tell_chat_members(
    new.conversation_id,
    case tg_op when 'INSERT' then 'message' else 'edit' end,
    jsonb_build_object('id', new.id, 'sender_id', new.sender_id, 'content_type', new.content_type)
  );
  return null;
end;
$$;

-- Triggers run by name: this one after `bring_back_peer`, whose peer hears of the message too.
create trigger tell_members after insert or update on public.chat_messages
  for each row execute function private.announce_message();

create function private.announce_chat_change() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.tell_chat_members(new.id, 'chat');
  return null;
end;
$$;

-- Who joins or leaves changes the count. The message behind a new preview has announced itself.
create trigger announce_chat_change
  after update of type, title, description, avatar_url, member_count on public.chat_conversations
  for each row execute function private.announce_chat_change();

create function private.announce_removal() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.send_chat_news(old.user_id, old.conversation_id, 'chat');
  return null;
end;
$$;

create trigger announce_removal after delete on public.chat_members
  for each row execute function private.announce_removal();

-- For the user's other devices. A chat that is being read gets a new mark every second, which changes no list.
create function private.announce_mark() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.send_chat_news(
    new.user_id, chat.id, 'mark', jsonb_build_object('last_clear_at', new.last_clear_at)
  )
  from public.chat_conversations as chat
  where id = new.conversation_id and (
    new.last_clear_at is distinct from old.last_clear_at
    or last_message_at > old.last_read_at and last_message_at <= new.last_read_at
      and (last_message_by is distinct from new.user_id or exists (
        select from public.chat_messages as message
        where message.conversation_id = chat.id and message.created_at > old.last_read_at
          and message.sender_id <> new.user_id
      ))
  );
  return null;
end;
$$;

create trigger announce_mark after update of last_read_at, last_clear_at on public.chat_members
  for each row execute function private.announce_mark();
