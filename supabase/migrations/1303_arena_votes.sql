-- Votes. A row with `event_id` is a pageant's, and every rule of the arena passes it by.

create table public.votes (
  id uuid primary key default gen_random_uuid(),
  voter_id uuid not null references public.users on delete cascade,
  event_id uuid,
  -- A contest's id, or the season's when the arena runs without a contest.
  contest_id uuid,
  -- An arena contestant or a pageant's. The vote outlives them.
  contestant_id uuid not null,
  -- Filled by the backend, so that a reader can embed `contestants`.
  arena_contestant_id uuid references public.contestants on delete set null,
  vote_type text not null check (vote_type in ('free', 'normal', 'lucky', 'paid', 'package', 'lottery')),
  vote_count integer not null default 1,
  -- By card, in the season's currency.
  amount_paid numeric(12, 2) not null default 0,
  -- Ends in "|" and the device's time zone. Like devices share it, so the device limit goes by the random key.
  device_fingerprint text check (length(device_fingerprint) <= 1000),
  device_key text check (length(device_key) <= 64),
  -- Where it was cast, if not on the arena's page: "live_room" and the room's id.
  source text,
  source_ref text,
  created_at timestamptz not null default now(),
  constraint arena_vote check (
    event_id is not null or (contest_id is not null and vote_count = 1 and vote_type in ('free', 'normal', 'lucky'))
  ),
  constraint free_arena_vote_names_device check (
    event_id is not null or vote_type <> 'free' or coalesce(device_key, '') <> ''
  )
);

create index on public.votes (voter_id, vote_type, created_at);
create index on public.votes (device_key, created_at) where vote_type = 'free';
create index on public.votes (arena_contestant_id);

alter table public.votes enable row level security;
call private.limit_inserts('public.votes', 120, '1 minute');

grant
  select,
  insert (id, voter_id, contest_id, contestant_id, vote_type, vote_count, amount_paid, device_fingerprint, device_key)
on public.votes to authenticated;

create policy "Voters read their own votes, and the draw's administrator all lucky ones" on public.votes
  for select to authenticated
  using (voter_id = (select auth.uid()) or (vote_type = 'lucky' and (select private.administers_module('contest'))));

create policy "Voters cast their own votes" on public.votes
  for insert to authenticated with check (voter_id = (select auth.uid()));

-- Triggers run in the order of their names, so this one goes before those that admit each type of vote.
create function private.address_arena_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- A vote's id is its key. A repeat adds no row, and is answered like the first.
  if (private.begin_deed(new.voter_id, new.id::text, format('%s vote for %s', new.vote_type, new.contestant_id))).repeated then
    return null;
  end if;

  select id into new.arena_contestant_id from public.contestants
  where id = new.contestant_id and new.contest_id in (contest_id, (private.active_season()).id);
  if not found then
    raise 'contestant_not_found';
  end if;
  return new;
end;
$$;

create trigger address_arena_vote before insert on public.votes
  for each row when (new.event_id is null) execute function private.address_arena_vote();

-- By its status, or by the end that the countdown shows. A season that runs without an active contest decides alone, and
-- everyone takes votes.
create function private.has_arena_voting_ended(p_contestant_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
declare
  v_season constant public.arena_config := private.active_season();
  v_contest public.contests;
begin
  if v_season.id is null or exists (select from public.contests where status = 'active') then
    select contests.* into v_contest
    from public.contestants join public.contests on contests.id = contest_id where contestants.id = p_contestant_id;
  end if;
  return 'ended' in (coalesce(v_season.contest_status, ''), coalesce(v_contest.status, ''))
    or coalesce(coalesce(v_season.voting_end_date, v_season.end_date, v_contest.end_at) <= now(), false);
end;
$$;

-- The result stands, also for a page that was opened before the end.
create function private.refuse_ended_contest(p_contestant_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if private.has_arena_voting_ended(p_contestant_id) then
    raise 'contest_ended';
  end if;
end;
$$;

create function private.tally_arena_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_contest_id uuid := (select contest_id from public.contestants where id = new.contestant_id);
begin
  -- One vote of a contest at a time, or two rankings would each miss the other's vote.
  perform from public.contests where id = v_contest_id for no key update;
  update public.contestants set total_votes = total_votes + 1 where id = new.contestant_id;
  perform private.rank_contestants(v_contest_id);
  return null;
end;
$$;

create trigger tally_arena_vote after insert on public.votes
  for each row when (new.event_id is null) execute function private.tally_arena_vote();
