create table public.live_comments (
  id uuid primary key default gen_random_uuid(),
  room_id uuid not null references public.live_rooms on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  content text not null check (content ~ '\S') check (length(content) <= 500),
  -- The room's language, not the author's.
  original_language text check (length(original_language) <= 16),
  -- How the author appears to those who are in the room: the change feed tells them all at once. Whoever reads the comment
  -- later sees the author as they are by then.
  author_name text,
  author_avatar_url text,
  created_at timestamptz not null default now()
);

create index on public.live_comments (room_id, created_at desc);
create index on public.live_comments (user_id);

alter publication supabase_realtime add table public.live_comments;

alter table public.live_comments enable row level security;
call private.limit_inserts('public.live_comments', 20, '1 minute', p_newcomers => 60);

create trigger insert_once before insert on public.live_comments
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select on public.live_comments to anon, authenticated;
grant insert (id, room_id, user_id, content, original_language) on public.live_comments to authenticated;

create function private.sign_live_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  select * into new.author_name, new.author_avatar_url from private.look_to_all(new.user_id, array(
    select viewer_id from public.live_room_viewers where room_id = new.room_id
    union all
    select host_user_id from public.live_rooms where id = new.room_id
  ));
  return new;
end;
$$;

create trigger sign_comment before insert on public.live_comments
  for each row execute function private.sign_live_comment();

create policy "Everyone reads live comments" on public.live_comments
  for select to anon, authenticated using (true);

create policy "Users comment as themselves in a live room" on public.live_comments
  for insert to authenticated
  with check (
    user_id = (select auth.uid()) and exists (select from public.live_rooms where id = room_id and status = 'live')
  );

create view public.live_comments_with_user with (security_invoker) as
select comment.id, comment.room_id, comment.user_id, comment.content, comment.created_at,
  author.display_name, author.avatar_url
from public.live_comments as comment left join private.seen_people as author using (user_id);

grant select on public.live_comments_with_user to anon, authenticated;
