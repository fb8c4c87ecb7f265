-- What was posted to outside platforms: who posted it, with which referral link, and when to ask for its figures.

-- Noted by the server function that posts, so that nobody can have another's post polled.
create table private.outside_posts (
  platform text not null,
  external_id text not null,
  user_id uuid not null references auth.users on delete cascade,
  primary key (platform, external_id, user_id)
);

create index on private.outside_posts (user_id);

alter table private.outside_posts enable row level security;

create function private.is_my_post_or_none(p_post_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select p_post_id is null or exists (select from public.posts where id = p_post_id and user_id = (select auth.uid()));
$$;

grant execute on function private.is_my_post_or_none(uuid) to authenticated;

create table public.publish_tracking (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  post_id uuid references public.posts on delete set null,
  platform text not null,
  external_id text not null,
  published_at timestamptz not null default now(),
  next_poll_at timestamptz,
  -- The report that is due next: "D2" is two days after publishing.
  current_node text not null default 'D2' check (length(current_node) <= 8),
  status text not null default 'active' check (status in ('active', 'completed')),
  metadata jsonb check (length(metadata::text) <= 4000),
  unique (platform, external_id),
  foreign key (platform, external_id, user_id) references private.outside_posts on delete cascade
);

create index on public.publish_tracking (user_id);
create index on public.publish_tracking (post_id);
create index on public.publish_tracking (next_poll_at) where status = 'active';

alter table public.publish_tracking enable row level security;
call private.limit_inserts('public.publish_tracking', 100, '1 hour');

grant
  select,
  insert (user_id, post_id, platform, external_id, published_at, next_poll_at, current_node, status, metadata)
on public.publish_tracking to authenticated;

create policy "Users track their own outside posts" on public.publish_tracking
  for all to authenticated using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and private.is_my_post_or_none(post_id));

-- A record of which link was shared where. It earns nothing.
create table public.referral_events (
  id uuid primary key default gen_random_uuid(),
  ref_user_id uuid not null references auth.users on delete cascade,
  ref_zumi_number text not null check (length(ref_zumi_number) <= 32),
  source_post_id uuid references public.posts on delete set null,
  source_platform text not null check (length(source_platform) <= 32),
  attribution_method text not null check (attribution_method in ('utm_share')),
  metadata jsonb check (length(metadata::text) <= 8000),
  created_at timestamptz not null default now()
);

create index on public.referral_events (ref_user_id);
create index on public.referral_events (source_post_id);

alter table public.referral_events enable row level security;
call private.limit_inserts('public.referral_events', 100, '1 hour');

grant select, insert (ref_user_id, ref_zumi_number, source_post_id, source_platform, attribution_method, metadata)
on public.referral_events to authenticated;

create policy "Users record their own shared links" on public.referral_events
  for all to authenticated using (ref_user_id = (select auth.uid()))
  with check (
    ref_user_id = (select auth.uid())
    and ref_zumi_number = (select zumi_number from public.users where user_id = (select auth.uid()))
    and private.is_my_post_or_none(source_post_id)
  );
