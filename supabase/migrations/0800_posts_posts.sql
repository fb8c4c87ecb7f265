-- The items of the app's own feeds, and the files that they show.

create table public.posts (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  -- 'outside' is in no feed: it stands for what its author has published on other platforms alone, and can take back there.
  type text not null check (type in ('moment', 'video', 'article', 'product', 'news', 'outside')),
  title text check (length(title) <= 500),
  -- Every reader of a feed loads fifty of them.
  description text check (length(description) <= 10000),
  media_url text check (length(media_url) <= 2000),
  thumbnail_url text check (length(thumbnail_url) <= 2000),
  original_language text check (length(original_language) <= 16),
  -- Where the post came from, and how it was published.
  metadata jsonb check (jsonb_typeof(metadata) = 'object' and length(metadata::text) <= 32000),

  -- Kept by the backend.
  view_count bigint not null default 0,
  like_count integer not null default 0,
  comment_count integer not null default 0,
  share_count bigint not null default 0,
  created_at timestamptz not null default now()
);

create index on public.posts (type, created_at desc);
create index on public.posts (user_id, created_at desc);

alter table public.posts enable row level security;
-- Everyone reads the same feeds, which show the newest 50, so nobody may bury them. Where one window ends and the next
-- begins, twice the limit passes at once.
call private.limit_inserts('public.posts', 10, '6 hours', p_newcomers => 20);

grant select on public.posts to anon, authenticated;
grant
  -- A post brings its id, so that one whose reply was lost can be sent again.
  insert (id, user_id, type, title, description, media_url, thumbnail_url, original_language, metadata),
  delete
on public.posts to authenticated;

create policy "Everyone reads the posts of the feeds" on public.posts
  for select to anon, authenticated using (type <> 'outside' or user_id = (select auth.uid()));

create policy "Users publish as themselves" on public.posts
  for insert to authenticated with check (user_id = (select auth.uid()));

create policy "Users delete their own posts" on public.posts
  for delete to authenticated using (user_id = (select auth.uid()));

-- The computed columns `posts.display_name` and `posts.avatar_url`: a feed names its authors in the one read.
create function public.display_name(public.posts) returns text
language sql stable set search_path = '' as $$
  select display_name from private.seen_people where user_id = $1.user_id;
$$;

create function public.avatar_url(public.posts) returns text
language sql stable set search_path = '' as $$
  select avatar_url from private.seen_people where user_id = $1.user_id;
$$;

grant execute on function public.display_name(public.posts), public.avatar_url(public.posts)
to anon, authenticated;

create trigger insert_once before insert on public.posts
  for each row when (current_user = 'authenticated') execute function private.insert_once();

-- A post's address may have been shared, and a feed that is still open shows it. So its id never names another post.
create table private.deleted_posts (id uuid primary key);

alter table private.deleted_posts enable row level security;

create function private.retire_post_id() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.deleted_posts values (old.id) on conflict do nothing;
  return null;
end;
$$;

create trigger retire_id after delete on public.posts
  for each row execute function private.retire_post_id();

-- After the insert, which has waited for a deletion that was under way.
create function private.refuse_retired_post_id() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from private.deleted_posts where id = new.id) then
    raise unique_violation using message = 'This id belonged to a deleted post';
  end if;
  return null;
end;
$$;

create trigger refuse_retired_id after insert on public.posts
  for each row execute function private.refuse_retired_post_id();

-- The feeds read a missing language as Chinese, and would translate an English caption into English.
create function private.default_post_language() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.original_language := (select language from public.user_profiles where user_id = new.user_id);
  return new;
end;
$$;

create trigger default_language before insert on public.posts
  for each row when (new.original_language is null) execute function private.default_post_language();

-- Anyone may raise these counters, visitors too, so a viewer counts only so often for one post.
create function private.counts_for_post(p_post_id uuid, p_counter text) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  return exists (select from public.posts where id = p_post_id)
    and private.count_call(format('post-%s:%s:%s', p_counter, p_post_id, private.caller_key()), '1 hour') <= 60;
end;
$$;

-- All that a feed lists is viewed at once. The posts are locked last and in one order, so that two readers never
-- block each other.
create function public.increment_post_views(p_post_ids uuid[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_listed constant uuid[] := array(select distinct id from unnest(p_post_ids) as id order by id limit 50);
  v_counted constant uuid[] := array(select id from unnest(v_listed) as id where private.counts_for_post(id, 'view'));
begin
  perform from public.posts where id = any (v_counted) order by id for no key update;
  update public.posts set view_count = view_count + 1 where id = any (v_counted);
end;
$$;

create function public.increment_post_view(p_post_id uuid) returns void
language sql security definer set search_path = '' as $$
  select public.increment_post_views(array[p_post_id]);
$$;

create function public.increment_post_share(p_post_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if private.counts_for_post(p_post_id, 'share') then
    update public.posts set share_count = share_count + 1 where id = p_post_id;
  end if;
end;
$$;

grant execute on function
  public.increment_post_view(uuid), public.increment_post_views(uuid[]), public.increment_post_share(uuid)
to anon, authenticated;

-- "published-media" holds what is published from inside the app, "posts" what other apps share into it.
insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values
  ('published-media', 'published-media', true, 100 * 1024 * 1024,
    private.media_types() || private.office_types() || '{application/pdf,text/plain}'),
  ('posts', 'posts', true, 100 * 1024 * 1024, private.media_types() || '{application/pdf,text/plain}');

create policy "Users publish files under their own id" on storage.objects
  for insert to authenticated
  with check (
    bucket_id in ('published-media', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text
  );
