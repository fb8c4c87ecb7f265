-- Starting human chats and adding to them. Server functions call these with the user from the token.

-- The platform's own accounts hold money, and nobody reads what is written to them.
create view private.chat_people with (security_invoker) as
select user_id from public.users where account_status <> 'system';

-- The one chat of two users, with both in it: a membership that was deleted from the list comes back.
create function private.find_or_create_direct_chat(
  p_user_id uuid, p_other_id uuid, p_address text default private.caller_address()
) returns uuid
language plpgsql set search_path = '' as $$
declare
  pair uuid[] := array[least(p_user_id, p_other_id), greatest(p_user_id, p_other_id)];
  chat_id uuid;
begin
  if p_user_id = p_other_id then
    raise invalid_parameter_value using message = 'A direct chat needs two people';
  end if;
  perform private.count_strangers(p_user_id, array[p_other_id], p_address);

  -- Repeats only when the chat became a group between the two statements.
  while chat_id is null loop
    insert into public.chat_conversations (type, kind, created_by, direct_pair)
    values ('direct', 'direct', p_user_id, pair)
    on conflict (direct_pair) do nothing;

    select id into chat_id from public.chat_conversations where direct_pair = pair for no key update;
  end loop;

  if not exists (select from public.chat_members where conversation_id = chat_id and user_id = p_other_id) then
    perform private.refuse_if_blocked(p_user_id, p_other_id);
  end if;

  insert into public.chat_members (conversation_id, user_id, last_clear_at)
  select chat_id, person,
    -- Being sought out does not bring back a history that one has deleted.
    (select last_message_at from public.chat_conversations where id = chat_id and person = p_other_id)
  from unnest(pair) as person
  where not exists (select from public.chat_members where conversation_id = chat_id and user_id = person);
  return chat_id;
end;
$$;

-- The members' order decides who inherits the group.
create function private.create_group_chat(
  p_owner_id uuid, p_title text, p_description text, p_member_ids uuid[],
  p_address text default private.caller_address()
) returns uuid
language plpgsql set search_path = '' as $$
declare
  chat_id uuid;
begin
  -- Over the messages of its owner, "Zumi Support" would ask its members for their codes.
  if private.is_platform_name(p_title) then
    raise 'reserved_name';
  end if;
  perform private.refuse_if_blocked(p_owner_id, person) from unnest(p_member_ids) as person;
  perform private.count_strangers(p_owner_id, p_member_ids, p_address);

  insert into public.chat_conversations (type, kind, title, description, created_by)
  values ('group', 'group', p_title, p_description, p_owner_id)
  returning id into chat_id;

  insert into public.chat_members (conversation_id, user_id, role, joined_at)
  select chat_id, person, case when person = p_owner_id then 'owner' else 'member' end,
    now() + place * interval '1 microsecond'
  from unnest(p_owner_id || p_member_ids) with ordinality as listed (person, place)
  order by place
  on conflict (conversation_id, user_id) do nothing;
  return chat_id;
end;
$$;

-- Gives the chat in which the two are now. To a direct chat nobody is added, since what two people write to each other
-- stays between them, also a text that is still on its way: a third person gets a new group with both. Adding someone who
-- is already a member changes nothing.
create function private.add_chat_member(
  p_adder_id uuid, p_conversation_id uuid, p_user_id uuid, p_member_limit integer,
  p_address text default private.caller_address()
) returns uuid
language plpgsql set search_path = '' as $$
declare
  chat public.chat_conversations;
  joined_id uuid := p_conversation_id;
begin
  select * into chat from public.chat_conversations where id = p_conversation_id for no key update;

  if not exists (select from public.chat_members where conversation_id = chat.id and user_id = p_adder_id) then
    raise 'forbidden';
  elsif chat.kind not in ('direct', 'group') then
    raise 'personal_chat';
  elsif exists (
    select from unnest(p_user_id || chat.direct_pair) as person
    where not exists (select from private.chat_people where user_id = person)
  ) then
    raise 'not_found';
  elsif exists (select from public.chat_members where conversation_id = chat.id and user_id = p_user_id) then
    return chat.id;
  elsif p_user_id = any (chat.direct_pair) then
    return private.find_or_create_direct_chat(p_adder_id, p_user_id, p_address);
  elsif chat.member_count >= p_member_limit then
    raise 'group_full';
  -- One may have left by mistake. Whoever leaves again stays out.
  elsif exists (
    select from private.group_leavings where conversation_id = chat.id and user_id = p_user_id and times > 1
  ) then
    raise 'has_left';
  end if;

  if chat.direct_pair is not null then
    joined_id := private.create_group_chat(
      p_adder_id, null, null, array_remove(chat.direct_pair, p_adder_id) || p_user_id, p_address);
  else
    perform private.refuse_if_blocked(p_adder_id, p_user_id);
    perform private.count_strangers(p_adder_id, array[p_user_id], p_address);
    insert into public.chat_members (conversation_id, user_id) values (chat.id, p_user_id);
  end if;

  -- It also takes the place of a preview that is older than the newcomer.
  insert into public.chat_messages (conversation_id, sender_id, content_type, metadata)
  values (joined_id, p_adder_id, 'system', jsonb_build_object('added_user_id', p_user_id));
  return joined_id;
end;
$$;
