-- Guided creation tasks, each running inside one of its owner's chats.

create table public.chat_tasks (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  chat_id uuid not null references public.chat_conversations on delete cascade,
  task_type text not null check (task_type in (
    'video', 'microfilm', 'livestream', 'moments', 'live', 'blog', 'product', 'news', 'image', 'ppt'
  )),
  status text not null default 'drafting' check (status in (
    'drafting', 'planning', 'generating', 'review', 'assembling', 'completed', 'cancelled'
  )),
  current_step integer not null default 1,
  total_steps integer not null default 1,
  draft_data jsonb not null default '{}' check (jsonb_typeof(draft_data) = 'object')
    check (length(draft_data::text) <= 200000),
  result_url text check (length(result_url) <= 2000),
  result_metadata jsonb check (length(result_metadata::text) <= 200000),
  expires_at timestamptz default now() + interval '7 days',
  completed_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create index on public.chat_tasks (chat_id, created_at desc);
create index on public.chat_tasks (user_id, updated_at desc);

create trigger touch_updated_at before update on public.chat_tasks
  for each row execute function private.touch_updated_at();

-- A task lapses a week after the last work on it, not after it was begun.
create function private.keep_task_for_a_week() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.expires_at := now() + interval '7 days';
  return new;
end;
$$;

create trigger keep_for_a_week before update on public.chat_tasks
  for each row when (new.expires_at is not distinct from old.expires_at)
  execute function private.keep_task_for_a_week();

-- Lets a feed that is filtered by chat hear of a delete.
alter table public.chat_tasks replica identity full;
alter publication supabase_realtime add table public.chat_tasks;

alter table public.chat_tasks enable row level security;
call private.limit_inserts('public.chat_tasks', 100, '1 hour');

-- A client sends `updated_at` to touch a task; the trigger replaces it by the server's clock.
grant
  select,
  insert (user_id, chat_id, task_type, status, current_step, total_steps, draft_data),
  update (status, current_step, total_steps, draft_data, result_url, result_metadata, completed_at, updated_at)
on public.chat_tasks to authenticated;

create policy "Owners work on their tasks in chats they belong to" on public.chat_tasks
  for all to authenticated
  using (user_id = (select auth.uid()) and chat_id in (select private.my_chat_ids()));

create table public.task_attachments (
  id uuid primary key default gen_random_uuid(),
  task_id uuid not null references public.chat_tasks on delete cascade,
  -- The task's.
  user_id uuid,
  file_url text not null check (length(file_url) <= 2000),
  file_type text not null check (file_type in ('image', 'video', 'audio', 'pdf', 'spreadsheet', 'doc', 'text')),
  role text not null check (length(role) <= 64),
  order_index integer not null default 0,
  metadata jsonb not null default '{}' check (length(metadata::text) <= 8000),
  created_at timestamptz not null default now(),
  unique (task_id, file_url)
);

create trigger name_owner before insert on public.task_attachments
  for each row execute function private.name_owner('public.chat_tasks', 'task_id');

alter table public.task_attachments enable row level security;
call private.limit_inserts('public.task_attachments', 500, '1 hour');

grant
  select,
  insert (task_id, file_url, file_type, role, order_index, metadata),
  update (role, order_index, metadata),
  delete
on public.task_attachments to authenticated;

create policy "Attachments belong to the task's owner" on public.task_attachments
  for all to authenticated
  using (exists (select from public.chat_tasks where id = task_id and user_id = (select auth.uid())));
