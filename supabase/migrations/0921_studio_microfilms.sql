-- A micro-film: its owner gives the story, and the server writes, shoots and joins it.

create table public.microfilm_projects (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  task_id uuid not null references public.chat_tasks on delete cascade,
  input_type text not null check (input_type in ('one_sentence', 'full_story')),
  input_text text not null check (length(input_text) <= 8000),
  target_duration integer not null check (target_duration between 1 and 180),
  aspect_ratio text not null check (aspect_ratio in ('9:16', '16:9', '1:1')),
  status text not null default 'planning'
    check (status in ('planning', 'generating', 'assembling', 'done', 'failed')),

  -- Written by the backend.
  story_data jsonb,
  progress_percent integer not null default 0,
  final_video_url text,
  music_selection jsonb,
  error_message text,
  -- Since when a service that it needs has been down.
  held_up_since timestamptz,
  next_try_at timestamptz,
  created_at timestamptz not null default now()
);

create index on public.microfilm_projects (user_id);
create index on public.microfilm_projects (task_id);

alter table public.microfilm_projects enable row level security;
call private.limit_inserts('public.microfilm_projects', 100, '1 hour');

grant
  select,
  insert (user_id, task_id, input_type, input_text, target_duration, aspect_ratio, status)
on public.microfilm_projects to authenticated;

create policy "Owners plan and follow the films of their tasks" on public.microfilm_projects
  for all to authenticated using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and status = 'planning' and task_id in (select id from public.chat_tasks));

create table public.microfilm_shots (
  id uuid primary key default gen_random_uuid(),
  project_id uuid not null references public.microfilm_projects on delete cascade,
  shot_index integer not null check (shot_index >= 1),
  shot_data jsonb not null,
  status text not null default 'pending'
    check (status in ('pending', 'generating', 'validating', 'succeeded', 'failed')),
  video_url text,
  -- How many of its clips were of no use. Each try is a prediction of its own.
  spoilt_clips integer not null default 0,
  unique (project_id, shot_index)
);

alter table public.microfilm_shots enable row level security;

grant select on public.microfilm_shots to authenticated;

create policy "Owners read the shots of their films" on public.microfilm_shots
  for select to authenticated using (project_id in (select id from public.microfilm_projects));
