-- The arena's contestants, with their ranks, personas and photos.

create table public.contestants (
  id uuid primary key default gen_random_uuid(),
  contest_id uuid not null references public.contests on delete cascade,
  name text not null check (length(name) <= 100),
  country_code text not null default '' check (length(country_code) <= 2),
  photo_url text check (length(photo_url) <= 32000),
  total_votes integer not null default 0,
  rank integer not null default 1 check (rank > 0),
  avatar_bio text check (length(avatar_bio) <= 4000),
  avatar_personality text check (length(avatar_personality) <= 1000),
  -- Set by an operator: this user's live room takes votes for the contestant.
  user_id uuid references public.users on delete set null,
  created_at timestamptz not null default now(),
  unique (user_id, contest_id)
);

create index on public.contestants (contest_id);

alter table public.contestants enable row level security;
call private.limit_inserts('public.contestants', 500, '1 hour');

create trigger insert_once before insert on public.contestants
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select on public.contestants to authenticated;
-- Everything but the user's id.
grant select (
  id, contest_id, name, country_code, photo_url, total_votes, rank, avatar_bio, avatar_personality, created_at
) on public.contestants to anon;
grant
  insert (id, contest_id, name, country_code, photo_url, rank, avatar_bio, avatar_personality),
  update (photo_url, avatar_bio, avatar_personality),
  delete
on public.contestants to authenticated;

create policy "Anyone reads contestants" on public.contestants for select using (true);

create policy "Contest administrators write contestants" on public.contestants
  to authenticated using ((select private.administers_module('contest')));

-- A tie keeps its order, so whoever reached the total first stays ahead.
create function private.rank_contestants(p_contest_id uuid) returns void
language sql set search_path = '' as $$
  update public.contestants set rank = placed.place
  from (
    select id, row_number() over (order by total_votes desc, rank, created_at) as place
    from public.contestants where contest_id = p_contest_id
  ) placed
  where contestants.id = placed.id and contestants.rank <> placed.place
$$;

create function private.follow_contestant() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_contest_id constant uuid := coalesce(new.contest_id, old.contest_id);
begin
  if tg_op = 'INSERT' then
    insert into public.ai_avatars (owner_type, owner_id, bio, personality)
    values ('contestant', new.id, new.avatar_bio, new.avatar_personality);
  elsif tg_op = 'UPDATE' then
    update public.ai_avatars set bio = new.avatar_bio, personality = new.avatar_personality
    where owner_type = 'contestant' and owner_id = new.id;
  else
    delete from public.ai_avatars where owner_type = 'contestant' and owner_id = old.id;
  end if;
  -- The console gives a new one the place after those of every contest.
  if tg_op <> 'UPDATE' then
    perform from public.contests where id = v_contest_id for no key update;
    perform private.rank_contestants(v_contest_id);
  end if;
  return null;
end;
$$;

create trigger follow_contestant after insert or delete or update of avatar_bio, avatar_personality
  on public.contestants for each row execute function private.follow_contestant();

grant update (voice_id) on public.ai_avatars to authenticated;

create policy "Contest administrators change contestants' voices" on public.ai_avatars
  for update to authenticated
  using (owner_type = 'contestant' and (select private.administers_module('contest')));

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('contestants', 'contestants', true, 5 * 1024 * 1024, '{image/jpeg}');

create policy "Contest administrators upload contestants' photos" on storage.objects
  for insert to authenticated with check (bucket_id = 'contestants' and (select private.administers_module('contest')));
