-- The arena's free votes: so many a day for a voter, and one voter a day for a device.

-- The day in which each voter last voted. It runs to its end, whatever zone their next vote names.
create table private.voting_days (
  voter_id uuid primary key references public.users on delete cascade,
  day tstzrange not null
);
alter table private.voting_days enable row level security;

-- Today, from midnight to midnight in the zone; in UTC if that is no zone.
create function private.today_in(p_zone text) returns tstzrange
language plpgsql stable set search_path = '' as $$
declare
  v_date date;
  v_today tstzrange;
begin
  v_date := now() at time zone p_zone;
  v_today := tstzrange(v_date::timestamp at time zone p_zone, (v_date + 1)::timestamp at time zone p_zone);
  -- PostgreSQL also takes zones that a voter makes up. One whose clocks go back has a midnight that is still to come.
  return case when v_today @> now() then v_today else private.today_in('UTC') end;
exception when data_exception then
  return private.today_in('UTC');
end;
$$;

-- A new day ends at least 23 hours (the shortest that clocks make) after the last, so hopping zones gains nothing.
create function private.voting_day(p_voter_id uuid, p_fingerprint text) returns tstzrange
language sql stable set search_path = '' as $$
  select case
    when now() < upper(last.day) then last.day
    else tstzrange(greatest(lower(today), upper(last.day)), greatest(upper(today), upper(last.day) + '23 hours'))
  end
  from private.today_in(coalesce(substring(p_fingerprint from '\|([^|]+)$'), 'UTC')) today
  left join private.voting_days last on last.voter_id = p_voter_id
$$;

-- The same for a vote that is being cast.
create function private.begin_voting_day(p_voter_id uuid, p_fingerprint text) returns tstzrange
language sql set search_path = '' as $$
  insert into private.voting_days values (p_voter_id, private.voting_day(p_voter_id, p_fingerprint))
  on conflict (voter_id) do update set day = excluded.day
  returning day
$$;

-- A pageant's free votes count too.
create function private.free_votes_cast(p_voter_id uuid, p_day tstzrange) returns integer
language sql stable set search_path = '' as $$
  select count(*)::integer from public.votes
  where voter_id = p_voter_id and vote_type = 'free' and created_at >= lower(p_day)
$$;

create function public.free_votes_used_today(p_device_fingerprint text) returns integer
language sql stable security definer set search_path = '' as $$
  select private.free_votes_cast(auth.uid(), private.voting_day(auth.uid(), p_device_fingerprint))
$$;

grant execute on function public.free_votes_used_today to authenticated;

-- Null where there is no limit.
create function private.free_votes_a_day() returns integer
language sql stable set search_path = '' as $$
  select case when not season.unlimited_free_voting is true then coalesce(season.free_votes_per_day, 3) end
  from private.active_season() as season
$$;

-- Accounts are free and a device's key can be made up, so the new accounts of one network have no more free votes, or
-- spins of the wheel, together than a household of five.
create function private.count_newcomers_vote(p_voter_id uuid, p_address text, p_kind text, p_each numeric) returns void
language plpgsql set search_path = '' as $$
begin
  if p_each is not null and not private.count_within(
    private.newcomers_limits('free-votes:' || p_kind, p_voter_id, p_address, 5 * p_each), '1 day', 1)
  then
    raise 'too_many_newcomers';
  end if;
end;
$$;

create function private.admit_free_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_season public.arena_config := private.active_season();
  v_day tstzrange;
begin
  perform private.refuse_ended_contest(new.contestant_id);
  if not (v_season.free_voting_enabled or v_season.unlimited_free_voting) then
    raise 'free_voting_off';
  end if;

  perform pg_advisory_xact_lock(hashtextextended('free-vote:' || new.voter_id, 0));
  perform pg_advisory_xact_lock(hashtextextended('free-vote-device:' || new.device_key, 0));
  v_day := private.begin_voting_day(new.voter_id, new.device_fingerprint);

  if v_season.unlimited_free_voting then
    if private.count_call('free-vote:' || new.voter_id, '1 minute') > 60 then
      raise 'RATE_LIMITED';
    end if;
  elsif private.free_votes_cast(new.voter_id, v_day) >= private.free_votes_a_day() then
    raise 'FREE_LIMIT_REACHED';
  end if;
  if exists (
    select from public.votes
    where device_key = new.device_key and vote_type = 'free' and created_at >= lower(v_day)
      and voter_id <> new.voter_id
  ) then
    raise 'device_limit';
  end if;
  perform private.count_newcomers_vote(new.voter_id, private.caller_address(), 'arena', private.free_votes_a_day());

  new.amount_paid := 0;
  return new;
end;
$$;

create trigger admit_free_arena_vote before insert on public.votes
  for each row when (new.event_id is null and new.vote_type = 'free') execute function private.admit_free_vote();
