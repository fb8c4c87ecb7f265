-- The arena's seasons and their contests.

create table public.arena_config (
  id uuid primary key default gen_random_uuid(),
  is_active boolean not null default false,
  season_name text not null default 'Season 1' check (length(season_name) <= 200),
  start_date timestamptz,
  end_date timestamptz,

  -- Set by an operator; no screen writes these.
  voting_end_date timestamptz,
  contest_name text,
  contest_subtitle text,
  location text,
  contest_status text not null default 'active' check (contest_status in ('active', 'upcoming', 'ended')),
  contest_banner_url text,
  vote_currency text not null default 'USD' check (vote_currency ~ '^[A-Z]{3}$'),

  free_voting_enabled boolean not null default true,
  unlimited_free_voting boolean not null default false,
  free_votes_per_day integer not null default 3 check (free_votes_per_day >= 0),
  invite_bonus integer check (invite_bonus >= 0),
  login_bonus integer check (login_bonus >= 0),

  -- Without a price, or at 0, that kind of vote is not on sale.
  price_normal_vote numeric(12, 2) check (price_normal_vote >= 0),
  price_lucky_vote numeric(12, 2) check (price_lucky_vote >= 0),
  prize_pool numeric(14, 2) check (prize_pool >= 0),

  -- Without the draw no lucky vote is on sale either.
  lucky_draw_enabled boolean not null default true,
  -- Shown on the cards and used by the pool estimate. A lucky vote is charged `price_lucky_vote`.
  lucky_ticket_price numeric(12, 2) not null default 20 check (lucky_ticket_price >= 0),
  lucky_prize_pool_pct numeric(7, 6) not null default 0.1 check (lucky_prize_pool_pct between 0 and 1),
  lucky_draw_count integer not null default 1 check (lucky_draw_count > 0),
  lucky_max_tickets_per_user integer not null default 0 check (lucky_max_tickets_per_user >= 0),
  lucky_draw_date timestamptz,
  lucky_prize_amounts jsonb not null default '[500]' check (jsonb_typeof(lucky_prize_amounts) = 'array')
    check (length(lucky_prize_amounts::text) <= 10000),
  lucky_prizes jsonb not null default '[]' check (jsonb_typeof(lucky_prizes) = 'array')
    check (length(lucky_prizes::text) <= 100000),

  wheel_enabled boolean not null default false,
  wheel_slots integer check (wheel_slots >= 0),
  wheel_prizes jsonb not null default '[]' check (length(wheel_prizes::text) <= 20000),
  wheel_cost integer not null default 1 check (wheel_cost >= 0),
  wheel_max_spins_per_day integer check (wheel_max_spins_per_day >= 0),

  layer1_splits jsonb check (jsonb_typeof(layer1_splits) = 'object') check (length(layer1_splits::text) <= 1000),
  owner_zumi_id text check (length(owner_zumi_id) <= 100),
  organizer_zumi_id text check (length(organizer_zumi_id) <= 100),
  sponsor_zumi_id text check (length(sponsor_zumi_id) <= 100),

  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),

  check (end_date > start_date),
  constraint wheel_prizes_are_prizes check (
    wheel_prizes = jsonb_path_query_array(
      wheel_prizes, '$[*] ? (@.name.type() == "string" && !exists(@.weight ? (@.type() != "number" || @ < 0)))')
  )
);

create unique index one_active_season on public.arena_config (is_active) where is_active;

alter table public.arena_config enable row level security;
call private.limit_inserts('public.arena_config', 100, '1 hour');

create trigger insert_once before insert on public.arena_config
  for each row when (current_user = 'authenticated') execute function private.insert_once();

do $$
declare
  v_edited constant text := '
    is_active, season_name, start_date, end_date,
    free_voting_enabled, unlimited_free_voting, free_votes_per_day, invite_bonus, login_bonus,
    price_normal_vote, price_lucky_vote, prize_pool,
    lucky_draw_enabled, lucky_ticket_price, lucky_prize_pool_pct, lucky_draw_count, lucky_max_tickets_per_user,
    lucky_draw_date, lucky_prize_amounts, lucky_prizes,
    wheel_enabled, wheel_slots, wheel_prizes, wheel_cost, wheel_max_spins_per_day,
    layer1_splits, owner_zumi_id, organizer_zumi_id, sponsor_zumi_id';
begin
  execute format('grant insert (id, %1$s), update (%1$s) on public.arena_config to authenticated', v_edited);
end;
$$;

grant select on public.arena_config to anon, authenticated;

create policy "Anyone reads seasons" on public.arena_config for select using (true);

create policy "Contest administrators open a season" on public.arena_config
  for insert to authenticated with check ((select private.administers_module('contest')));

create policy "The administrators of its tabs change a season" on public.arena_config
  for update to authenticated
  using ((select private.administers_module('contest', 'pricing', 'ads', 'reports')));

-- The console opens a season with every field at once, so what lies outside the caller's own tabs is kept, not refused.
create function private.keep_season_outside_own_tabs() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_prices public.arena_config := old;
  v_revenue public.arena_config := old;
begin
  if private.administers_module('pricing', 'ads') then v_prices := new; end if;
  if private.administers_module('reports') then v_revenue := new; end if;
  if tg_op = 'UPDATE' and not private.administers_module('contest') then new := old; end if;

  new.price_normal_vote := v_prices.price_normal_vote;
  new.price_lucky_vote := v_prices.price_lucky_vote;
  new.prize_pool := v_prices.prize_pool;
  new.layer1_splits := v_revenue.layer1_splits;
  new.owner_zumi_id := v_revenue.owner_zumi_id;
  new.organizer_zumi_id := v_revenue.organizer_zumi_id;
  new.sponsor_zumi_id := v_revenue.sponsor_zumi_id;
  return new;
end;
$$;

create trigger keep_outside_own_tabs before insert or update on public.arena_config
  for each row when (current_user = 'authenticated') execute function private.keep_season_outside_own_tabs();

create trigger touch_updated_at before update on public.arena_config
  for each row execute function private.touch_updated_at();

-- An operator pays the parties by these numbers, and a number that was swapped away is sold to someone else.
create function private.renumber_season_parties() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.arena_config
  set owner_zumi_id = replace(owner_zumi_id, old.zumi_number, new.zumi_number),
    organizer_zumi_id = replace(organizer_zumi_id, old.zumi_number, new.zumi_number),
    sponsor_zumi_id = replace(sponsor_zumi_id, old.zumi_number, new.zumi_number)
  where strpos(concat_ws(' ', owner_zumi_id, organizer_zumi_id, sponsor_zumi_id), old.zumi_number) > 0;
  return null;
end;
$$;

create trigger renumber_season_parties after update of zumi_number on public.users
  for each row execute function private.renumber_season_parties();

-- Every field is null while no season is active.
create function private.active_season() returns public.arena_config
language sql stable set search_path = '' as $$
  select * from public.arena_config where is_active
$$;

-- The newest active one is the current contest.
create table public.contests (
  id uuid primary key default gen_random_uuid(),
  title_en text not null check (length(title_en) <= 200),
  title_cn text not null check (length(title_cn) <= 200),
  status text not null default 'active' check (status in ('upcoming', 'active', 'ended')),
  start_at timestamptz,
  end_at timestamptz,
  -- While the season is off: the end that counts again with "Live", or infinity.
  resumed_end_at timestamptz,
  cover_url text check (length(cover_url) <= 2000),
  created_at timestamptz not null default now()
);

alter table public.contests enable row level security;
call private.limit_inserts('public.contests', 100, '1 hour');

create trigger insert_once before insert on public.contests
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select on public.contests to anon, authenticated;
grant insert, update on public.contests to authenticated;

create policy "Anyone reads contests" on public.contests for select using (true);

create policy "Contest administrators write contests" on public.contests
  to authenticated using ((select private.administers_module('contest')));

-- "Inactive" ends the voting: free votes count without a season too, and so would go on after its end. "Live" resumes it
-- as it was.
create function private.switch_voting() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.is_active then
    update public.contests set end_at = nullif(resumed_end_at, 'infinity'), resumed_end_at = null
    where resumed_end_at is not null and status = 'active';
  else
    update public.contests
    set resumed_end_at = coalesce(end_at, 'infinity'),
      end_at = least(coalesce(new.voting_end_date, new.end_date, end_at), now())
    where status = 'active';
  end if;
  return null;
end;
$$;

create trigger switch_voting after update of is_active on public.arena_config
  for each row when (new.is_active <> old.is_active) execute function private.switch_voting();
