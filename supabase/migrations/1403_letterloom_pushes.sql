-- The mails that became a card in the My AI chat, and those that wait for the night or the weekend to end.

create table private.email_pushes (
  message_id uuid primary key references public.email_messages on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  -- The day on which the card was written; empty while the mail waits.
  pushed_on date
);

create index on private.email_pushes (user_id, pushed_on);
alter table private.email_pushes enable row level security;

-- Writes a mail's one card, under the mail's id. Gives 'pushed', or else why not: 'unbound', 'already_pushed' or
-- 'daily_limit'.
create function private.push_mail(
  p_user_id uuid, p_message_id uuid, p_today date, p_daily_limit integer, p_content text, p_metadata jsonb
) returns text
language plpgsql set search_path = '' as $$
declare
  v_pushed integer;
begin
  perform pg_advisory_xact_lock(hashtextextended('push_mail:' || p_user_id, 0));

  -- A simulated mail came from no mailbox.
  if exists (
    select from public.email_messages
    where id = p_message_id and not starts_with(gmail_thread_id, 'sim_') and private.bound_since(thread_id) is null
  ) then
    return 'unbound';
  end if;
  if exists (select from private.email_pushes where message_id = p_message_id and pushed_on is not null) then
    -- An early card had to do without the model's summary.
    update public.chat_messages set content = p_content, metadata = metadata || (p_metadata - 'dismissed_at')
    where id = p_message_id and sender_id = p_user_id and content <> p_content;
    return 'already_pushed';
  end if;
  select count(*) into v_pushed from private.email_pushes where user_id = p_user_id and pushed_on = p_today;
  if v_pushed >= p_daily_limit then
    return 'daily_limit';
  end if;

  insert into private.email_pushes values (p_message_id, p_user_id, p_today)
  on conflict (message_id) do update set pushed_on = p_today;
  insert into public.chat_messages (id, conversation_id, sender_id, content_type, content, metadata)
  values (
    p_message_id, private.find_or_create_personal_chat(p_user_id, 'my_ai'), p_user_id,
    'email_notification', p_content, p_metadata
  );
  -- Or whoever reads their mail here takes it for all of today's.
  if v_pushed + 1 = p_daily_limit then
    perform private.tell_as_my_ai(
      p_user_id,
      format('📧 That was today''s last email here: your daily limit is %s. Later ones are only in Letterloom.', p_daily_limit),
      format('📧 今天我已向你提示 %s 封邮件，达到每日上限。之后的邮件只在 Letterloom 里。', p_daily_limit),
      private.page_button('Open Letterloom', '打开 Letterloom', '/home/apps/letterloom')
    );
  end if;
  return 'pushed';
end;
$$;

-- Notes on a mail's thread and card who has answered it, unless another mail awaits an answer by now. What its sender had
-- written before it is answered by its owner's answer, too.
create function private.note_mail_answer(p_thread_id uuid, p_gmail_message_id text, p_answered_by text) returns void
language sql set search_path = '' as $$
  with thread as (
    update public.email_threads set answered_by = p_answered_by
    where id = p_thread_id and head_id = p_gmail_message_id
    returning id, user_id
  )
  update public.chat_messages card set metadata = metadata || jsonb_build_object('answered_by', p_answered_by)
  from thread
    join public.email_messages head on head.thread_id = thread.id and gmail_message_id = p_gmail_message_id
    join public.email_messages mail on mail.thread_id = thread.id and (
      mail.id = head.id
      or p_answered_by = 'owner' and mail.from_addr = head.from_addr and mail.received_at < head.received_at
    )
  where card.id = mail.id and card.sender_id = thread.user_id;
$$;
