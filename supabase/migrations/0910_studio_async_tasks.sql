-- Jobs that My AI runs in the background: so far the gift video. The user queues one, a runner claims it,
-- and it ends exactly once, with one card in its chat.

create table public.async_tasks (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  conversation_id uuid not null references public.chat_conversations on delete cascade,
  task_type text not null check (task_type in ('video_generation')),
  status text not null default 'pending' check (status in ('pending', 'running', 'completed', 'failed')),
  estimated_duration_sec integer,
  request_payload jsonb not null check (jsonb_typeof(request_payload) = 'object')
    check (length(request_payload::text) <= 64000),
  -- The assistant's line that promised the result.
  ack_message_id uuid references public.chat_messages on delete set null,
  created_at timestamptz not null default now(),
  started_at timestamptz,
  ended_at timestamptz
);

create index on public.async_tasks (user_id);
create index on public.async_tasks (conversation_id);
create index on public.async_tasks (ack_message_id);
create index on public.async_tasks (created_at) where status in ('pending', 'running');

alter publication supabase_realtime add table public.async_tasks;

alter table public.async_tasks enable row level security;
call private.limit_inserts('public.async_tasks', 100, '1 hour');

grant
  select,
  insert (user_id, conversation_id, task_type, status, estimated_duration_sec, request_payload, ack_message_id)
on public.async_tasks to authenticated;

create policy "Owners read their jobs" on public.async_tasks
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Users queue jobs in their own My AI chat" on public.async_tasks
  for insert to authenticated
  with check (
    user_id = (select auth.uid())
    and conversation_id = (select private.my_ai_chat_id())
    and status = 'pending'
  );

-- The posters, written by the backend alone. A gift is passed on by its address, so whoever has that reads it.
insert into storage.buckets (id, name, public, file_size_limit)
values ('gift-videos', 'gift-videos', true, 10 * 1024 * 1024);

-- Completes a job with the fields of its success card, or without any fails it and offers a retry.
-- Does nothing to a job that has ended, and tells whether it did something.
create function private.end_async_task(p_id uuid, p_result jsonb) returns boolean
language plpgsql set search_path = '' as $$
declare
  task public.async_tasks;
begin
  update public.async_tasks
  set status = case when p_result is null then 'failed' else 'completed' end, ended_at = now()
  where id = p_id and status in ('pending', 'running')
  returning * into task;
  if not found then return false; end if;

  insert into public.chat_messages (conversation_id, sender_id, content_type, content)
  values (task.conversation_id, task.user_id, 'intent', (
    jsonb_build_object('intent', task.request_payload -> 'intent') || coalesce(
      p_result || '{"result_type": "success_card"}',
      jsonb_build_object('result_type', 'retry_card', 'answers', task.request_payload -> 'answers')
    )
  )::text);
  return true;
end $$;

insert into private.jobs (name, every) values ('end-gift-videos', '1 minute');
