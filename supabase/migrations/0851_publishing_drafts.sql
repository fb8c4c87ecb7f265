-- Videos that are submitted to a channel which needs a review.

create table public.publish_drafts (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  channel text not null check (channel in ('mall', 'news')),
  content_type text not null check (content_type in ('video')),
  content_url text not null check (length(content_url) <= 2000),
  thumbnail_url text check (length(thumbnail_url) <= 2000),
  title text check (length(title) <= 500),
  description text check (length(description) <= 50000),
  metadata jsonb check (length(metadata::text) <= 256000),
  review_status text not null default 'pending' check (review_status in ('pending', 'approved', 'rejected')),
  created_at timestamptz not null default now()
);

create index on public.publish_drafts (user_id, created_at desc);

alter table public.publish_drafts enable row level security;
-- A submission counts as a post.
call private.limit_inserts('public.publish_drafts', 10, '6 hours', 'public.posts', 20);

grant select, insert (user_id, channel, content_type, content_url, thumbnail_url, title, description, metadata)
on public.publish_drafts to authenticated;

create policy "Users keep their own submissions" on public.publish_drafts
  for all to authenticated using (user_id = (select auth.uid()));
