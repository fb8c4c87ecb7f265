-- The spin wheel. A spin costs nothing, and its prize is only recorded.

create table public.spin_results (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  season_id uuid not null references public.arena_config on delete cascade,
  prize_name text not null,
  prize_data jsonb not null,
  created_at timestamptz not null default now()
);

create index on public.spin_results (user_id, created_at);
create index on public.spin_results (season_id);

alter table public.spin_results enable row level security;

grant select on public.spin_results to authenticated;

create policy "Users read their own spins" on public.spin_results
  for select to authenticated using (user_id = (select auth.uid()));

-- The index of the prize on which a roll from 0 up to 1 falls. A weight that is missing or 0 counts as 1.
create function private.slice_at(p_prizes jsonb, p_roll double precision) returns integer
language sql immutable set search_path = '' as $$
  select min(place)::integer - 1
  from (
    select place, sum(weight) over (order by place) / sum(weight) over () as reach
    from jsonb_array_elements(p_prizes) with ordinality as prizes (prize, place),
      coalesce(nullif((prize ->> 'weight')::numeric, 0), 1) as weight
  ) slices
  where p_roll < reach
$$;

-- Draws the caller's prize and stores the spin. The wheel on screen then turns to `slice` of `prizes`. A repeated key turns
-- it there again, and uses up no other spin.
create function public.spin_wheel(p_key text default gen_random_uuid()::text) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_season public.arena_config := private.active_season();
  v_slice integer := private.slice_at(v_season.wheel_prizes, random());
  v_prize jsonb := v_season.wheel_prizes -> v_slice;
  v_reply constant jsonb := jsonb_build_object('slice', v_slice, 'prizes', v_season.wheel_prizes);
  v_deed constant record := private.begin_deed(auth.uid(), p_key, 'spin');
begin
  if v_deed.repeated then
    return v_deed.reply;
  end if;
  update private.deeds set reply = v_reply where id = v_deed.id;
  if v_season.wheel_enabled is not true or v_prize is null then
    raise 'wheel_off';
  end if;
  -- Counting also locks the caller's counter, so their spins pass the cap one at a time.
  if private.count_call('spin:' || auth.uid(), '1 minute') > 30 then
    raise 'RATE_LIMITED';
  end if;
  if nullif(v_season.wheel_max_spins_per_day, 0) <= (
    select count(*) from public.spin_results
    where user_id = auth.uid() and created_at >= date_trunc('day', now(), 'UTC')
  ) then
    raise 'no_spins_left';
  end if;
  perform private.count_newcomers_vote(
    auth.uid(), private.caller_address(), 'wheel', nullif(v_season.wheel_max_spins_per_day, 0));

  insert into public.spin_results (user_id, season_id, prize_name, prize_data)
  values (auth.uid(), v_season.id, v_prize ->> 'name', v_prize);
  return v_reply;
end;
$$;

grant execute on function public.spin_wheel to authenticated;
