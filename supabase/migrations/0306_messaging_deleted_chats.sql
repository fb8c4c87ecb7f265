-- Deleting a direct chat removes only one's own membership. The other person writes on as before, and their
-- next message brings the chat back, beginning with that message.

create function private.bring_back_peer() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  chat public.chat_conversations;
begin
  select * into chat from public.chat_conversations
  where id = new.conversation_id and direct_pair is not null and member_count < 2
  for no key update;

  insert into public.chat_members (conversation_id, user_id, last_read_at, last_clear_at)
  select chat.id, person, coalesce(chat.last_message_at, chat.created_at), chat.last_message_at
  from unnest(chat.direct_pair) as person
  where person <> new.sender_id
    and exists (select from public.users where user_id = person)
  on conflict (conversation_id, user_id) do nothing;
  return null;
end;
$$;

-- Triggers run by name: this one reads `last_message_at` before `preview_message` moves it.
create trigger bring_back_peer after insert on public.chat_messages
  for each row execute function private.bring_back_peer();
