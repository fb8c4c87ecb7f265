-- A short video that is published to several targets in one go, and what became of each target.

create table public.video_publish_tasks (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  source_video_url text not null check (length(source_video_url) <= 2000),
  title text check (length(title) <= 500),
  languages text[] not null check (length(languages::text) <= 400),
  targets text[] not null check (length(targets::text) <= 400),
  include_qr_ending boolean not null default true,
  include_qr_cover boolean not null default true,
  include_invite_link boolean not null default true,
  status text not null default 'publishing' check (status in ('publishing')),
  created_at timestamptz not null default now()
);

create index on public.video_publish_tasks (user_id, created_at desc);

alter table public.video_publish_tasks enable row level security;
call private.limit_inserts('public.video_publish_tasks', 100, '1 day');

grant
  select,
  insert (
    user_id, source_video_url, title, languages, targets, include_qr_ending, include_qr_cover, include_invite_link, status
  )
on public.video_publish_tasks to authenticated;

create policy "Users keep their own publishing tasks" on public.video_publish_tasks
  for all to authenticated using (user_id = (select auth.uid()));

create table public.video_publish_outputs (
  id uuid primary key default gen_random_uuid(),
  task_id uuid not null references public.video_publish_tasks on delete cascade,
  language text not null check (length(language) <= 16),
  target text not null check (length(target) <= 32),
  -- A data address, drawn on the device.
  cover_url text check (length(cover_url) <= 2000000),
  description text check (length(description) <= 2000),
  status text not null check (status in ('published', 'queued', 'failed')),
  error text check (length(error) <= 1000),
  created_at timestamptz not null default now(),
  unique (task_id, target)
);

alter table public.video_publish_outputs enable row level security;
-- Covers are large.
call private.limit_inserts('public.video_publish_outputs', 300, '1 day');

grant select, insert (task_id, language, target, cover_url, description, status, error)
on public.video_publish_outputs to authenticated;

create policy "Users keep the outputs of their own tasks" on public.video_publish_outputs
  for all to authenticated using (task_id in (select id from public.video_publish_tasks));

-- Serves the app's own target. A second try at the other targets must not post the video again.
create function private.post_short_video() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  task public.video_publish_tasks;
  -- Who sees it here needs no invitation to the app.
  v_description constant text := regexp_replace(new.description, E'\n\n📱 Zumi Chat: \\S+$', '');
begin
  select * into task from public.video_publish_tasks where id = new.task_id;
  perform pg_advisory_xact_lock(hashtextextended('short-video:' || task.user_id, 0));
  insert into public.posts (user_id, type, title, description, media_url, metadata)
  select
    -- Without a description, the title stands in its place.
    task.user_id, 'video', nullif(task.title, v_description), v_description,
    task.source_video_url, '{"source": "short_video"}'
  where not exists (
    select from public.posts where user_id = task.user_id and type = 'video' and media_url = task.source_video_url
  );
  return null;
end;
$$;

create trigger post_in_app after insert on public.video_publish_outputs
  for each row when (new.target = 'zumi' and new.status = 'queued') execute function private.post_short_video();

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('short-videos', 'short-videos', true, 100 * 1024 * 1024, '{video/*}');

create policy "Users upload short videos under their own id" on storage.objects
  for insert to authenticated
  with check (bucket_id = 'short-videos' and (storage.foldername(name))[1] = (select auth.uid())::text);
