-- Inviting users with a card in their chat, and finding the contacts on outside messengers who may get a link.

-- Gives null when the card is stored, else the reason why not.
create function private.send_invitation_card(
  p_sender_id uuid, p_session public.act_sessions, p_number text, p_note text, p_address text default null
) returns text
language plpgsql set search_path = '' as $$
declare
  invitee uuid := (select user_id from public.users join private.chat_people using (user_id) where zumi_number = p_number);
  chat uuid;
begin
  if invitee is null then
    return 'user_not_found';
  elsif invitee = p_sender_id then
    return 'cannot_invite_self';
  elsif private.has_blocked(p_sender_id, invitee) then
    -- The card would arrive, and the room would turn them away: whoever was put out of one is blocked.
    return 'invitee_blocked';
  elsif private.has_blocked(p_session.host_id, invitee) then
    -- Whoever a co-host invites comes to the host, whose block is not the co-host's to lift.
    return 'not_admitted';
  end if;

  insert into public.act_invitations values (p_session.id, invitee) on conflict do nothing;
  if not found then return 'already_invited'; end if;

  chat := private.find_or_create_direct_chat(p_sender_id, invitee, p_address);
  insert into public.chat_messages (conversation_id, sender_id, content_type, content, metadata)
  values (
    chat, p_sender_id, 'meeting_invitation', p_session.title,
    jsonb_build_object(
      'session_id', p_session.id, 'host_zumi_number', p_session.host_zumi_number, 'title', p_session.title,
      'scheduled_at', p_session.scheduled_at, 'meeting_number', p_session.meeting_number,
      'meeting_password', p_session.meeting_password, 'note', p_note
    )
  );
  return null;
exception when raise_exception then
  -- The chat or its card was refused, as for a blocked sender. The other invitees still get theirs.
  return case
    when sqlerrm = 'too_many_strangers' then sqlerrm
    when chat is null then 'conversation_create_failed'
    else 'message_insert_failed'
  end;
end;
$$;

create function private.invite_to_session(p_sender_id uuid, p_session_id uuid, p_numbers text[], p_note text, p_address text)
returns table (zumi_number text, reason text)
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions := private.session_of(p_sender_id, p_session_id, 'host', 'co_host');
  daily_limits jsonb := jsonb_build_object('invitations:' || p_sender_id, 500)
    || private.network_limits('invitations', p_address, 2000);
begin
  if session.status in ('ended', 'cancelled') then raise 'SESSION_NOT_AVAILABLE'; end if;
  if not private.count_within(daily_limits, '1 day', cardinality(p_numbers)) then raise 'too_many_invitations'; end if;

  return query
  select number, private.send_invitation_card(p_sender_id, session, number, p_note, p_address) from unnest(p_numbers) as number;
end;
$$;

-- Whoever has written to a user on a linked messenger, under the id of their latest notice.
create view public.external_contacts with (security_invoker) as
select distinct on (user_id, platform, external_id) *
from (
  select id, sender_id as user_id, replace(content_type, '_notification', '') as platform,
    coalesce(
      fields ->> 'line_user_id', fields ->> 'telegram_chat_id', fields ->> 'whatsapp_number', fields ->> 'psid',
      fields ->> 'discord_user_id'
    ) as external_id,
    fields ->> 'username' as external_username, fields ->> 'display_name' as display_name,
    created_at as last_contacted_at
  from public.chat_messages, lateral (select case when content is json object then content::json end) as parsed (fields)
  where content_type in (
    'line_notification', 'telegram_notification', 'whatsapp_notification', 'messenger_notification', 'discord_notification'
  )
) as notices
where external_id is not null
order by user_id, platform, external_id, last_contacted_at desc;

grant select on public.external_contacts to authenticated;

-- The other person of each of the caller's direct chats.
create view public.direct_chat_contacts with (security_invoker) as
select person.user_id, person.zumi_number, person.display_name, person.avatar_url, chat.last_message_at
from public.chat_members as mine
join public.chat_conversations as chat on chat.id = mine.conversation_id
join private.seen_people as person on person.user_id = (array_remove(chat.direct_pair, mine.user_id))[1]
where mine.user_id = (select auth.uid());

grant select on public.direct_chat_contacts to authenticated;
