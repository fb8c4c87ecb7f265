-- Each user hears of their own chats on the private channel "chats:<user id>". The cost of a message thus grows
-- with its chat's members; on an unfiltered change feed it would grow with everyone who is online.

create policy "Users hear the news of their own chats" on realtime.messages
  for select to authenticated
  using (extension = 'broadcast' and (select realtime.topic()) = 'chats:' || (select auth.uid()));

-- It tells only that something happened. What, the members read under the row rules.
create function private.tell_chat_members(p_conversation_id uuid, p_event text, p_sender_id uuid default null)
returns void
language plpgsql set search_path = '' as $$
begin
  perform realtime.send(jsonb_strip_nulls(jsonb_build_object('sender_id', p_sender_id)), p_event, 'chats:' || user_id, true)
  from public.chat_members
  where conversation_id = p_conversation_id
    and user_id not in (select blocker_user_id from public.user_blocks where blocked_user_id = p_sender_id);
end;
$$;

create function private.announce_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.tell_chat_members(new.conversation_id, 'message', new.sender_id);
  return null;
end;
$$;

create trigger announce_message after insert on public.chat_messages
  for each row execute function private.announce_message();

create function private.announce_chat_change() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.tell_chat_members(new.id, 'chat');
  return null;
end;
$$;

-- A newer message has announced itself.
create trigger announce_chat_change after update on public.chat_conversations
  for each row when (
    old is distinct from new
    and coalesce(new.last_message_at, '-infinity') <= coalesce(old.last_message_at, '-infinity')
  )
  execute function private.announce_chat_change();
