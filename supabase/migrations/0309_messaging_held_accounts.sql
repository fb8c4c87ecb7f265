-- Someone who recovered an account by quiz may not be its owner: until the hold ends, the chats with others that
-- are older than the recovery are closed to them. In the My AI chat only its past is hidden.

create function private.is_closed_chat(p_user_id uuid, p_chat public.chat_conversations) returns boolean
language sql stable set search_path = '' as $$
  select coalesce(p_chat.kind, 'direct') in ('direct', 'group') and p_chat.created_at < private.held_since(p_user_id);
$$;

create function private.my_closed_chat_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select chat.id
  from private.recovery_holds as hold
  join public.chat_members as mine on mine.user_id = hold.user_id
  join public.chat_conversations as chat on chat.id = mine.conversation_id
  where hold.user_id = (select auth.uid()) and private.is_closed_chat(hold.user_id, chat);
$$;

grant execute on function private.my_closed_chat_ids to authenticated;

create policy "A held account's earlier chats are closed" on public.chat_conversations
  as restrictive for all to authenticated using (id not in (select private.my_closed_chat_ids()));

create policy "A held account's earlier chats are closed" on public.chat_members
  as restrictive for all to authenticated using (conversation_id not in (select private.my_closed_chat_ids()));

create policy "A held account's earlier chats are closed" on public.chat_messages
  as restrictive for select to authenticated using (conversation_id not in (select private.my_closed_chat_ids()));
