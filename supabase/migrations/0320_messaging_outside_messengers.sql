-- Messages from contacts on outside messengers, and the user's answers. Both are rows of
-- `chat_messages` with the user as sender; the inboxes are rebuilt from them on the device.

-- A platform repeats a delivery until it has been acknowledged.
create unique index one_notice_per_outside_message
  on public.chat_messages (sender_id, content_type, (metadata ->> 'external_message_id'))
  where metadata ->> 'external_message_id' is not null;

-- The user's one chat of a personal kind, with the user in it: without a membership its rows are unreadable.
create function private.find_or_create_personal_chat(p_user_id uuid, p_kind text) returns uuid
language plpgsql set search_path = '' as $$
declare
  chat_id uuid;
begin
  insert into public.chat_conversations (type, kind, title, created_by)
  values ('direct', p_kind, case when p_kind = 'my_ai' then 'My AI' end, p_user_id)
  on conflict (created_by, kind) where kind in ('my_ai', 'outside_inbox') do nothing;

  select id into strict chat_id from public.chat_conversations where created_by = p_user_id and kind = p_kind;

  insert into public.chat_members (conversation_id, user_id, role)
  values (chat_id, p_user_id, 'owner')
  on conflict (conversation_id, user_id) do nothing;
  return chat_id;
end;
$$;

-- Gives the notice's id, or null for a repeated delivery and for an account that nobody has linked.
create function private.store_outside_notice(p_platform text, p_account text, p_message_id text, p_content text)
returns uuid
language plpgsql set search_path = '' as $$
declare
  notice_id uuid;
begin
  insert into public.chat_messages (conversation_id, sender_id, content_type, content, metadata)
  select
    -- Only LINE has a card, which the My AI chat draws.
    private.find_or_create_personal_chat(user_id, case when platform = 'line' then 'my_ai' else 'outside_inbox' end),
    user_id, platform || '_notification', p_content, jsonb_build_object('external_message_id', p_message_id)
  from public.user_external_accounts
  where platform = p_platform and external_id = p_account and verified
  on conflict do nothing
  returning id into notice_id;
  return notice_id;
end;
$$;

-- With each contact on a platform, the newest message from them and the newest to them, however long ago that was.
create function public.latest_outside_messages(p_platform text, p_contact_key text)
returns table (id uuid, conversation_id uuid, content_type text, content text, created_at timestamptz)
language sql stable set search_path = '' as $$
  select distinct on (contact, message.content_type)
    message.id, message.conversation_id, message.content_type, message.content, message.created_at
  from public.chat_messages as message,
  lateral (select case when message.content is json object then message.content::json end as fields) as parsed,
  lateral (
    select case
      when message.content_type <> 'platform_reply' then fields ->> p_contact_key
      when fields ->> 'platform' = p_platform then fields ->> 'to_external_id'
    end as contact
  ) as named
  where message.sender_id = (select auth.uid())
    and message.content_type in (p_platform || '_notification', 'platform_reply') and contact is not null
  order by contact, message.content_type, message.created_at desc;
$$;

grant execute on function public.latest_outside_messages to authenticated;
