-- A burn message is gone for each person once they have opened it, and for all once nobody is left who has not.

create table private.burn_openings (
  message_id uuid not null references public.chat_messages on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  -- Tells a request whose reply was lost from that of another device.
  opening uuid not null,
  primary key (user_id, message_id)
);

create index on private.burn_openings (message_id);
alter table private.burn_openings enable row level security;

create function private.my_opened_message_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select message_id from private.burn_openings where user_id = (select auth.uid());
$$;

grant execute on function private.my_opened_message_ids to authenticated;

create policy "Nobody reads a burn message twice" on public.chat_messages
  as restrictive for select to authenticated using (id not in (select private.my_opened_message_ids()));

-- Money never burns, and a notice quotes what an outsider wrote.
create function private.burns(p_message public.chat_messages) returns boolean
language sql immutable set search_path = '' as $$
  select (p_message.burn or private.has_burn_mark(p_message))
    and coalesce(p_message.content, '') !~ '^(🔥)?(🧧RP|💸XF)::'
    and p_message.content_type in ('text', 'image', 'video', 'ai', 'ai_text')
$$;

-- Notes that the caller has opened a burn message, or written and seen it, and tells whether they may see it now: one's
-- other device was perhaps faster.
create function public.open_burn_message(p_id uuid, p_opening uuid) returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  v_message public.chat_messages;
begin
  -- Locked, or the last two to open it at once would each leave it to the other.
  select * into v_message from public.chat_messages as message
  where id = p_id and conversation_id in (select private.my_chat_ids()) and private.burns(message)
  for update;

  if v_message.deleted_at is null and v_message.id is not null then
    insert into private.burn_openings (message_id, user_id, opening) values (p_id, auth.uid(), p_opening)
    on conflict do nothing;

    if exists (
      select from public.chat_members as member
      join public.chat_conversations as chat on chat.id = member.conversation_id
      where chat.id = v_message.conversation_id and member.user_id <> v_message.sender_id
        -- Whoever joined a group later does not read it. A direct chat comes back to someone with the message.
        and (chat.type = 'direct' or member.joined_at <= v_message.created_at)
        and not exists (
          select from private.burn_openings where message_id = p_id and user_id = member.user_id
        )
    ) then
      -- For the caller's other devices.
      perform private.send_chat_news(
        auth.uid(), v_message.conversation_id, 'edit',
        jsonb_build_object(
          'id', p_id, 'sender_id', v_message.sender_id, 'content_type', v_message.content_type)
      );
    else
      update public.chat_messages set deleted_at = now() where id = p_id;
    end if;
  end if;

  return exists (
    select from private.burn_openings where message_id = p_id and user_id = auth.uid() and opening = p_opening
  );
end;
$$;

grant execute on function public.open_burn_message to authenticated;

-- Without the flames that are sent as a reaction, which stay for good.
create index unread_burn_messages on public.chat_messages (created_at)
  where deleted_at is null and (burn or content ~ '^🔥(?!🔥*\s*$)');

create index on public.chat_messages (deleted_at) where deleted_at is not null;

create function private.end_burn_messages() returns void
language sql set search_path = '' as $$
  update public.chat_messages as message set deleted_at = now()
  where deleted_at is null and (burn or content ~ '^🔥(?!🔥*\s*$)') and created_at < now() - interval '7 days'
    and private.burns(message) and content_type not in ('ai', 'ai_text');

  -- A repeated request is answered for a day.
  delete from private.burn_openings as known using public.chat_messages as message
  where message.id = known.message_id and message.deleted_at < now() - interval '1 day';
$$;

insert into private.jobs (name, every, function_name)
values ('end-burn-messages', '1 hour', 'private.end_burn_messages');
