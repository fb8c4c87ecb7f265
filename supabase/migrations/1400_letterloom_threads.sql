-- The threads and mails of bound mailboxes. Of a mail only the headers and a snippet are kept, never its body.

create table public.email_threads (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  -- Empty for a simulated thread. No foreign key: unbinding a mailbox would have to write years of threads, which takes
  -- longer than a request may. Whoever stores a thread asks whether the mailbox is still bound.
  mailbox_id uuid,
  gmail_thread_id text not null check (length(gmail_thread_id) <= 100),
  subject text check (length(subject) <= 500),
  participants text[] not null default '{}' check (length(participants::text) <= 10000),
  last_message_at timestamptz not null default now(),
  unread_count integer not null default 0 check (unread_count >= 0),
  sender_role text check (sender_role in (
    'company', 'business', 'professional', 'personal', 'privacy', 'notification'
  )),
  zone text check (length(zone) <= 32),
  ai_priority text check (ai_priority in ('need_action', 'high', 'informational', 'medium', 'low')),
  ai_summary text check (length(ai_summary) <= 1000),
  ai_intent text check (length(ai_intent) <= 64),
  -- Gmail's id of the mail that the summary and the next column are about.
  head_id text,
  -- Who has answered that mail, if anyone has. Postponed is one whose owner has only asked for time.
  answered_by text check (answered_by in ('owner', 'delegate', 'postponed')),
  created_at timestamptz not null default now(),
  unique (user_id, gmail_thread_id),
  unique (id, user_id)
);

create index on public.email_threads (user_id, last_message_at desc);
create index on public.email_threads (mailbox_id);

create table public.email_messages (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  thread_id uuid not null,
  gmail_message_id text not null check (length(gmail_message_id) <= 100),
  gmail_thread_id text not null check (length(gmail_thread_id) <= 100),
  from_addr text not null check (length(from_addr) <= 500),
  to_addrs text[] not null default '{}' check (length(to_addrs::text) <= 10000),
  subject text check (length(subject) <= 500),
  snippet text check (length(snippet) <= 200),
  received_at timestamptz not null default now(),
  is_unread boolean not null default true,
  is_outgoing boolean not null default false,
  unique (user_id, gmail_message_id),
  -- With the owner in the key, nobody puts a mail into another's thread.
  foreign key (thread_id, user_id) references public.email_threads (id, user_id) on delete cascade
);

create index on public.email_messages (thread_id, user_id);
create index on public.email_messages (user_id) where is_unread;
create index on public.email_messages (received_at);

alter table public.email_threads enable row level security;
call private.limit_inserts('public.email_threads', 500, '1 day');
alter table public.email_messages enable row level security;
call private.limit_inserts('public.email_messages', 500, '1 day');

-- Clients insert only for the developer's simulation.
grant select,
  insert (user_id, gmail_thread_id, subject, participants, last_message_at, unread_count,
          sender_role, zone, ai_priority, ai_summary, ai_intent)
  on public.email_threads to authenticated;
grant select,
  insert (user_id, thread_id, gmail_message_id, gmail_thread_id, from_addr, to_addrs,
          subject, snippet, received_at, is_unread),
  update (is_unread)
  on public.email_messages to authenticated;

create policy "Owners keep their threads" on public.email_threads
  for all to authenticated using (user_id = (select auth.uid()));
create policy "Owners keep their mails" on public.email_messages
  for all to authenticated using (user_id = (select auth.uid()));

create function private.recount_unread_mail() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Locked first, so that the count sees what a writer at the same time has committed.
  perform from public.email_threads where id = new.thread_id for no key update;
  update public.email_threads
  set unread_count = (select count(*) from public.email_messages where thread_id = new.thread_id and is_unread)
  where id = new.thread_id;
  return null;
end;
$$;

create trigger recount_unread after insert or update of is_unread on public.email_messages
  for each row execute function private.recount_unread_mail();

-- Three drafted answers to one mail of a thread.
create table private.email_drafts (
  id uuid primary key default gen_random_uuid(),
  thread_id uuid not null references public.email_threads on delete cascade,
  -- The mail may be newer than the last poll.
  gmail_message_id text not null,
  option_agree text not null,
  option_decline text not null,
  option_hold text not null,
  -- What the user sent, once they have.
  selected_option text check (selected_option in ('agree', 'decline', 'hold', 'custom')),
  -- When it last went to Gmail.
  sending_at timestamptz,
  created_at timestamptz not null default now()
);

create index on private.email_drafts (thread_id);
alter table private.email_drafts enable row level security;

-- Notes that an answer goes to Gmail. False while another one to the same mail is on its way there, which the thread does
-- not show yet.
create function private.claim_mail_answer(p_draft_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_draft private.email_drafts;
begin
  select * into v_draft from private.email_drafts where id = p_draft_id;
  perform from public.email_threads where id = v_draft.thread_id for no key update;
  if exists (
    select from private.email_drafts
    where thread_id = v_draft.thread_id and gmail_message_id = v_draft.gmail_message_id and id <> p_draft_id
      and sending_at > now() - interval '1 minute'
  ) then
    return false;
  end if;
  update private.email_drafts set sending_at = now() where id = p_draft_id;
  return true;
end;
$$;
