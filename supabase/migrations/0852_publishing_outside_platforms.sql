-- What was posted to outside platforms: with which of the app's own posts it is taken back, when to ask for its figures,
-- and with which referral link it went out.

-- Noted by the server function that posts, so that nobody can have another's post polled or taken back.
create table private.outside_posts (
  platform text not null,
  external_id text not null,
  user_id uuid not null references auth.users on delete cascade,
  media_url text,
  -- The posting service's own id of the call, by which it deletes whatever that has posted.
  service_id text,
  post_id uuid references public.posts on delete cascade,
  primary key (platform, external_id, user_id)
);

create index on private.outside_posts (user_id);
create index on private.outside_posts (post_id);

alter table private.outside_posts enable row level security;

-- What the job "take-back-outside-posts" has yet to have deleted. After the last try it is left to the operator.
create table private.outside_removals (
  service_id text primary key,
  tries integer not null default 0,
  next_try_at timestamptz not null default now()
);

alter table private.outside_removals enable row level security;

-- Whatever became of the row: its post was deleted, or its user.
create function private.take_back_outside_post() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.outside_removals values (old.service_id) on conflict do nothing;
  return null;
end;
$$;

create trigger take_back after delete on private.outside_posts
  for each row when (old.service_id is not null) execute function private.take_back_outside_post();

insert into private.jobs (name, every) values ('take-back-outside-posts', '1 minute');

-- A post and whatever stands outside with the same file are one publication. What went only outside gives up its place in the
-- author's list to a post that comes later.
create function private.join_publication() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_places uuid[];
begin
  perform pg_advisory_xact_lock(hashtextextended('publication:' || new.user_id, 0));
  v_places := array(
    select id from public.posts where user_id = new.user_id and media_url = new.media_url and type = 'outside');
  update private.outside_posts set post_id = new.id where post_id = any (v_places);
  update public.publish_tracking set post_id = new.id where post_id = any (v_places);
  delete from public.posts where id = any (v_places);
  return null;
end;
$$;

create trigger join_publication after insert on public.posts
  for each row when (new.media_url is not null and new.type <> 'outside') execute function private.join_publication();

-- Where else its author takes back a post by deleting it.
create function public.outside_platforms(p_post_id uuid) returns setof text
language sql stable security definer set search_path = '' as $$
  select distinct platform from private.outside_posts where post_id = p_post_id and user_id = auth.uid();
$$;

grant execute on function public.outside_platforms to authenticated;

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

grant select on public.publish_tracking to authenticated;

create policy "Users read what is tracked for them" on public.publish_tracking
  for select to authenticated using (user_id = (select auth.uid()));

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

grant select on public.referral_events to authenticated;

create policy "Users read their own shared links" on public.referral_events
  for select to authenticated using (ref_user_id = (select auth.uid()));

-- What the posting service was told, until it is known what came of that. It outlives its user, whose post is then found and
-- taken back.
create table private.publications_under_way (
  user_id uuid not null,
  -- The deed's.
  key text not null,
  request jsonb not null,
  record jsonb,
  told_at timestamptz not null default now(),
  -- No call lasts as long as this.
  next_look_at timestamptz not null default now() + interval '5 minutes',
  primary key (user_id, key)
);

alter table private.publications_under_way enable row level security;

insert into private.jobs (name, every) values ('find-lost-publications', '1 minute');

-- Called before the posting service is told.
create function private.begin_publication(p_user_id uuid, p_key text, p_request jsonb, p_record jsonb) returns void
language plpgsql set search_path = '' as $$
begin
  perform pg_advisory_xact_lock(hashtextextended('publication:' || p_user_id, 0));
  -- Nor is another user's published, who could not take it back.
  if not private.has_file(p_user_id, p_request ->> 'mediaUrl') then
    raise 'publication_deleted';
  elsif exists (
    select from private.publications_under_way as other join private.deeds using (user_id, key)
    where other.user_id = p_user_id and key <> p_key and request ->> 'mediaUrl' = p_request ->> 'mediaUrl'
      -- By then its outcome was looked for, at the next minute after `next_look_at`.
      and told_at > now() - interval '7 minutes' and status <> 'given_up'
  ) then
    raise 'deed_in_progress';
  end if;
  insert into private.publications_under_way values (p_user_id, p_key, p_request, p_record)
  on conflict (user_id, key) do update set told_at = excluded.told_at, next_look_at = excluded.next_look_at;
end;
$$;

-- A publication counts as one post, on however many platforms, under the limits of `public.posts`. What stands in the app
-- or outside already, as at a second try at those that refused the first, has counted.
create function private.limits_of_publication(
  p_user_id uuid, p_media_url text, p_record jsonb, p_address text
) returns jsonb
language sql stable set search_path = '' as $$
  select case
    when exists (
      select from public.posts
      where user_id = p_user_id and media_url = p_media_url and (p_record is null or type = 'video')
    ) or exists (select from private.outside_posts where user_id = p_user_id and media_url = p_media_url) then '{}'
    else jsonb_build_object(own, 10) || private.newcomers_limits(
      'public.posts', p_user_id, p_address, 20, p_is_first => not private.is_used_up(jsonb_build_object(own, 1)))
  end
  from concat('public.posts:', p_user_id) as own;
$$;

-- Notes what one call to the posting service has posted, whose figures are reported, with the post by whose deletion the user
-- takes it back. A video that My AI has made brings a `record`: unless it has a post in the feeds, it gets one. False if all is
-- taken back instead, since the user has deleted the file or the account meanwhile.
create function private.note_publication(
  p_user_id uuid, p_key text, p_media_url text, p_record jsonb, p_service_id text, p_post_ids jsonb
) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_number constant text := (
    select zumi_number from public.users where user_id = p_user_id and p_record ->> 'referral_link' is not null
  );
  v_about constant jsonb := jsonb_build_object('intent', p_record -> 'intent', 'source', p_record -> 'source');
  v_caption text;
  v_post_id uuid;
begin
  perform pg_advisory_xact_lock(hashtextextended('publication:' || p_user_id, 0));
  delete from private.publications_under_way where user_id = p_user_id and key = p_key
  returning request ->> 'caption' into v_caption;
  -- Waits for a deletion that is under way.
  select id into v_post_id from public.posts
  where user_id = p_user_id and media_url = p_media_url and (p_record is null or type = 'video')
  order by created_at limit 1 for key share;
  if not private.has_file(p_user_id, p_media_url) then
    raise foreign_key_violation;
  end if;

  if v_post_id is null then
    insert into public.posts (user_id, type, title, description, media_url, thumbnail_url, metadata)
    values (
      p_user_id, case when p_record is null then 'outside' else 'video' end,
      coalesce(p_record ->> 'title', left(split_part(v_caption, E'\n', 1), 500)),
      p_record ->> 'description', p_media_url, p_record ->> 'thumbnail_url',
      v_about || jsonb_build_object(
        'ayrshare_post_ids', p_post_ids, 'ref_included', v_number is not null, 'ref_zumi_number', v_number)
    )
    returning id into v_post_id;
  end if;

  with posted as (
    insert into private.outside_posts (platform, external_id, user_id, media_url, service_id, post_id)
    select platform, "postId", p_user_id, p_media_url, p_service_id, v_post_id
    from jsonb_to_recordset(p_post_ids) as answer (platform text, "postId" text)
    on conflict do nothing
    returning *
  ), tracked as (
    insert into public.publish_tracking (user_id, post_id, platform, external_id, metadata)
    select user_id, post_id, platform, external_id, v_about from posted
    -- What is out must be noted, whatever its platform calls it.
    on conflict do nothing
  )
  insert into public.referral_events
    (ref_user_id, ref_zumi_number, source_post_id, source_platform, attribution_method, metadata)
  select
    user_id, v_number, post_id, platform, 'utm_share',
    jsonb_build_object('intent', p_record -> 'intent', 'ayrshare_post_ids', p_post_ids, 'ref_url', regexp_replace(
      p_record ->> 'referral_link', 'utm_source=[^&]*', 'utm_source=' || platform))
  from posted where v_number is not null;
  return true;
exception when foreign_key_violation then
  -- The file, the post or the account is gone.
  delete from private.publications_under_way where user_id = p_user_id and key = p_key;
  insert into private.outside_removals select p_service_id where p_service_id is not null on conflict do nothing;
  return false;
end;
$$;
