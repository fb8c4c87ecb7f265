-- Clips that the video service is making or has made. A prediction is paid for when it starts.

create table private.video_predictions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  -- What the clip is for. However often it is asked for under one key, it is made once.
  start_key text,
  clip jsonb not null,
  -- The first one could not be played.
  ordered_again boolean not null default false,
  -- The service's own id, once it has accepted the work.
  service_id text,
  status text not null default 'processing' check (status in ('processing', 'succeeded', 'failed', 'canceled')),
  video_url text,
  failure_code text,
  -- The chat that hears of the clip.
  chat_id uuid references public.chat_conversations on delete set null,
  created_at timestamptz not null default now(),
  polled_at timestamptz not null default now(),
  unique (user_id, start_key),
  check ((status = 'succeeded') = (video_url is not null))
);

create index on private.video_predictions (polled_at) where status = 'processing';
create index on private.video_predictions (chat_id);

alter table private.video_predictions enable row level security;

-- The service keeps a file for only an hour.
insert into private.jobs (name, every) values ('collect-video-predictions', '1 minute');

-- Neither has a policy: only the server writes them, and nobody lists them.
insert into storage.buckets (id, name, public, file_size_limit)
values
  ('generated-videos', 'generated-videos', true, 200 * 1024 * 1024),
  ('bgm-library', 'bgm-library', true, 10 * 1024 * 1024);
