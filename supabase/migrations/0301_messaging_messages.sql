create table public.chat_messages (
  id uuid primary key default gen_random_uuid(),
  conversation_id uuid not null references public.chat_conversations on delete cascade,
  -- The assistant's rows and outside notices carry the id of the user they were made for.
  sender_id uuid not null references public.users on delete cascade,
  content_type text not null default 'text' check (content_type in (
    'text', 'image', 'video', 'voice', 'file', 'audio',
    'ai', 'ai_text', 'intent', 'flow_state', 'system', 'task_state',
    'email_notification', 'meeting_invitation', 'platform_reply',
    'line_notification', 'messenger_notification', 'whatsapp_notification',
    'telegram_notification', 'discord_notification'
  )),
  content text check (length(content) <= 20000),
  media_url text check (length(media_url) <= 2000),
  -- Every member's device walks it, and would run out of stack in one that is nested without bound.
  metadata jsonb check (jsonb_typeof(metadata) = 'object' and not metadata @? 'strict $.**{32}')
    check (length(metadata::text) <= 64000),
  burn boolean not null default false,
  burn_at timestamptz,
  burn_ttl_seconds integer,
  deleted_at timestamptz,
  -- Not now(): rows written in one transaction keep their order.
  created_at timestamptz not null default clock_timestamp(),

  -- Others' devices must draw it.
  constraint short_enough_to_draw check (content_type not in ('text', 'image', 'video') or length(content) <= 8000)
);

create index on public.chat_messages (conversation_id, created_at desc);
-- The outside inboxes read one user's notices of one platform.
create index on public.chat_messages (sender_id, content_type, created_at desc);

alter table public.chat_messages enable row level security;
-- Every member's device hears of each message.
call private.limit_inserts('public.chat_messages', 300, '1 minute');
-- And of each change.
create trigger limit_changes after update on public.chat_messages referencing new table as added
  for each statement when (auth.uid() is not null)
  execute function private.count_inserts('changed messages', '1 minute', '300');

-- A sender may choose the id, so that a text which is sent again is not stored twice.
grant
  select,
  insert (id, conversation_id, sender_id, content_type, content, media_url, metadata, burn, burn_ttl_seconds),
  update (content, metadata)
on public.chat_messages to authenticated;

create policy "Members read a chat's messages" on public.chat_messages
  for select to authenticated using (conversation_id in (select private.my_chat_ids()));

create policy "Whoever joins a group, or joins it again, reads on from there" on public.chat_messages
  as restrictive for select to authenticated
  using (
    created_at >= (
      select joined_at from public.my_memberships as mine where mine.conversation_id = chat_messages.conversation_id
    )
    -- Asked only of earlier messages, since it looks through all chats of the caller.
    or conversation_id not in (select private.my_group_ids())
  );

create policy "Nobody reads a burned message" on public.chat_messages
  as restrictive for select to authenticated using (deleted_at is null);

-- An intent row runs handlers on the device that draws it, so the assistant's kinds stay in the
-- writer's own My AI chat. Notices, invitations and alerts come from the backend alone.
create policy "Members write as themselves" on public.chat_messages
  for insert to authenticated
  with check (
    sender_id = (select auth.uid())
    and conversation_id in (select private.my_chat_ids())
    and metadata -> 'p0_alert' is null
    and (
      content_type in ('text', 'image', 'video')
      or content_type in ('ai', 'ai_text', 'intent', 'flow_state', 'system')
        and conversation_id = (select private.my_ai_chat_id())
    )
  );

create policy "Senders update their own messages" on public.chat_messages
  for update to authenticated
  using (sender_id = (select auth.uid()) and conversation_id in (select private.my_chat_ids()));

create trigger guard_content before update of content on public.chat_messages
  for each row when (current_user = 'authenticated' and old.content_type not in ('ai', 'system'))
  execute function private.refuse_write('A sent message cannot be edited');

-- An invitation is drawn from its metadata, so its sender could rewrite it, also after being blocked.
create trigger guard_invitation before update of metadata on public.chat_messages
  for each row when (current_user = 'authenticated' and old.content_type = 'meeting_invitation')
  execute function private.refuse_write('A sent message cannot be edited');

-- What tells of a newcomer is written in the name of whoever has let them in, who could hide it.
create trigger guard_newcomer_line before update on public.chat_messages
  for each row when (
    current_user = 'authenticated' and old.content_type = 'system' and old.metadata ? 'added_user_id'
  )
  execute function private.refuse_write('A sent message cannot be edited');

create trigger guard_alert_mark before update of metadata on public.chat_messages
  for each row when (
    current_user = 'authenticated' and (old.metadata ? 'p0_alert' or new.metadata ? 'p0_alert')
  )
  execute function private.refuse_write('Only the platform marks alerts, and changes them');

-- Whoever begins a text with a flame has it burn. Flames alone are a reaction, and what My AI writes, or the title of a
-- clip, may well begin with one. The client knows the mark too (src/core/chat/conventions.ts).
create function private.has_burn_mark(message public.chat_messages) returns boolean
language sql immutable return coalesce(message.content ~ '^🔥(?!🔥*\s*$)', false)
  and message.content_type = 'text';

-- The line that stands for a message in the list; null for a row that is never drawn. The client
-- translates the fixed labels (src/messaging/list/preview.ts).
create function private.message_preview(message public.chat_messages) returns text
language sql immutable set search_path = '' as $$
  select case
    when message.content_type in ('flow_state', 'task_state', 'platform_reply') then null
    when message.content_type = 'system' and message.metadata ? 'added_user_id' then '➕ New member'
    -- Money never burns.
    when message.content_type = 'text' and message.content ~ '^(🔥)?🧧RP::' then '🧧 Red packet'
    when message.content_type = 'text' and message.content ~ '^(🔥)?💸XF::' then '💸 Transfer'
    when message.burn or private.has_burn_mark(message) and not is_notice then '🔥 Burn after reading'
    when message.content_type = 'image' then '📷 Photo'
    when message.content_type = 'video' then '🎬 Video'
    when message.content_type in ('voice', 'audio') then '🎤 Audio'
    when message.content_type = 'file' then '📎 File'
    when message.content_type = 'intent' then '✨ Card from My AI'
    when message.content_type = 'meeting_invitation' then '📅 Meeting invitation'
    -- In quotes, what somebody wrote announces no card.
    when (is_notice or message.content_type = 'text' and not is_file) and line ~ '^\W{0,9}(➕|🧧|💸|🔥|📷|🎬|🎤|📎|✨|📅)'
      then '“' || line || '”'
    -- Below My AI's name, it would pass for My AI's own words.
    when message.content_type = 'email_notification' then '📧 ' || line
    else line
  end
  from (
    select message.content_type like '%\_notification' as is_notice,
      message.content ~ '^📎 [^\n]+\nhttps?://' as is_file
  ) as form,
  lateral (
    select coalesce(nullif(btrim(regexp_replace(left(
      case
        when is_notice and message.content is json object then message.content::json ->> 'text'
        -- A model's reply may trail off into a tool call, which its bubble hides too.
        when message.content_type in ('ai', 'ai_text') then regexp_replace(message.content, '(```|\{\s*").*', '')
        -- A file's second line is its address.
        when is_file then split_part(message.content, E'\n', 1)
        else message.content
      end, 120), '\s+', ' ', 'g')), ''), '…')
  ) as shown (line);
$$;

-- Runs for a new row and for one that grows; only the newest of a chat gets through.
create function private.preview_message() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  preview text := private.message_preview(new);
begin
  update public.chat_conversations
  set last_message_preview = preview, last_message_at = new.created_at,
    -- The backend sends these for their writer, who has nothing to read there.
    last_message_by = case
      when new.content_type = 'meeting_invitation' or new.metadata ? 'added_user_id' then new.sender_id else auth.uid()
    end
  where id = new.conversation_id and preview is not null
    and new.created_at >= coalesce(last_message_at, '-infinity')
    and (last_message_preview, last_message_at) is distinct from (preview, new.created_at);
  return null;
end;
$$;

create trigger preview_message after insert or update of content on public.chat_messages
  for each row when (new.deleted_at is null) execute function private.preview_message();

create function private.withdraw_preview() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.chat_conversations as chat
  set (last_message_preview, last_message_at, last_message_by) = (
    select private.message_preview(message), message.created_at, message.sender_id
    from public.chat_messages as message
    where message.conversation_id = chat.id and message.deleted_at is null
      and message.created_at >= private.my_past_ends()
      and private.message_preview(message) is not null
    order by message.created_at desc limit 1
  )
  where chat.id = old.conversation_id and chat.last_message_at = old.created_at;
  return null;
end;
$$;

create trigger withdraw_preview after update of deleted_at on public.chat_messages
  for each row when (new.deleted_at is not null) execute function private.withdraw_preview();

-- Rows go only with an account, whose words must not stay in the others' lists.
create trigger withdraw_lost_preview after delete on public.chat_messages
  for each row execute function private.withdraw_preview();
