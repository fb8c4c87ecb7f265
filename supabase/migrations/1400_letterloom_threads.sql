-- One row for each thread of a bound mailbox, written by the backend.

create table public.email_threads (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  gmail_thread_id text not null,
  subject text,
  participants text[] not null default '{}',
  last_message_at timestamptz not null default now(),
  unread_count integer not null default 0,
  sender_role text check (sender_role in (
    'company', 'business', 'professional', 'personal', 'privacy', 'notification'
  )),
  zone text,
  ai_priority text check (ai_priority in ('need_action', 'high', 'informational', 'medium', 'low')),
  ai_summary text,
  ai_intent text,
  created_at timestamptz not null default now(),
  unique (user_id, gmail_thread_id)
);

create index on public.email_threads (user_id, last_message_at desc);

alter table public.email_threads enable row level security;

grant select on public.email_threads to authenticated;

create policy "Owners read their threads" on public.email_threads
  for select to authenticated using (user_id = (select auth.uid()));
