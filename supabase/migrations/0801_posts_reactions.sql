-- Likes and comments, and the counters of a post that follow them.

create table public.post_likes (
  post_id uuid not null references public.posts on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  primary key (post_id, user_id)
);

create index on public.post_likes (user_id);

alter table public.post_likes enable row level security;
call private.limit_inserts('public.post_likes', 120, '1 minute');

grant select, insert (post_id, user_id), delete on public.post_likes to authenticated;

create policy "Users keep their own likes" on public.post_likes
  for all to authenticated using (user_id = (select auth.uid()));

create function private.count_post_like() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.posts
  set like_count = like_count + case tg_op when 'INSERT' then 1 else -1 end
  where id = coalesce(new.post_id, old.post_id);
  return null;
end;
$$;

create trigger count_like after insert or delete on public.post_likes
  for each row execute function private.count_post_like();

create table public.post_comments (
  id uuid primary key default gen_random_uuid(),
  post_id uuid not null references public.posts on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  content text not null check (content ~ '\S') check (length(content) <= 2000),
  created_at timestamptz not null default now()
);

create index on public.post_comments (post_id, created_at desc);
create index on public.post_comments (user_id);

alter table public.post_comments enable row level security;
-- An author can remove a few of a stranger's comments, and not a flood.
call private.limit_inserts('public.post_comments', 20, '1 minute', p_newcomers => 40);

-- Readers see the newest hundred, which neither one account nor those of one network may fill in a day.
create function private.limit_comments() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if not private.count_within(
    jsonb_build_object(format('comments:%s:%s', new.post_id, new.user_id), 20)
      || private.network_limits('comments:' || new.post_id, private.caller_address(), 60, p_home => 80),
    '1 day', 1)
  then
    raise 'too_many_comments';
  end if;
  return null;
end;
$$;

create trigger limit_comments after insert on public.post_comments
  for each row when (auth.uid() is not null) execute function private.limit_comments();

create trigger insert_once before insert on public.post_comments
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select on public.post_comments to anon, authenticated;
grant insert (id, post_id, user_id, content), delete on public.post_comments to authenticated;

create policy "Everyone reads comments" on public.post_comments
  for select to anon, authenticated using (true);

create policy "Users comment as themselves" on public.post_comments
  for insert to authenticated with check (user_id = (select auth.uid()));

create policy "Users remove their own comments, and those under their posts" on public.post_comments
  for delete to authenticated using (
    (select auth.uid()) in (user_id, (select post.user_id from public.posts as post where post.id = post_id)));

-- The computed columns `post_comments.display_name` and `post_comments.avatar_url`: its writer.
create function public.display_name(public.post_comments) returns text
language sql stable set search_path = '' as $$
  select display_name from private.seen_people where user_id = $1.user_id;
$$;

create function public.avatar_url(public.post_comments) returns text
language sql stable set search_path = '' as $$
  select avatar_url from private.seen_people where user_id = $1.user_id;
$$;

grant execute on function public.display_name(public.post_comments), public.avatar_url(public.post_comments)
to anon, authenticated;

create function private.count_post_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.posts
  set comment_count = comment_count + case tg_op when 'INSERT' then 1 else -1 end
  where id = coalesce(new.post_id, old.post_id);
  return null;
end;
$$;

create trigger count_comment after insert or delete on public.post_comments
  for each row execute function private.count_post_comment();
