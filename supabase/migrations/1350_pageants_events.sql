-- Pageant events: contests of any kind, each with its own terms, and what their votes cost.

create table public.pageant_events (
  id uuid primary key default gen_random_uuid(),
  name text not null check (length(name) <= 200) check (btrim(name) <> ''),
  -- One segment of the event's address. No client may update it.
  slug text not null unique check (length(slug) <= 100) check (slug ~ '^[^/\\?#%\s]+$' and slug not in ('.', '..')),
  contest_type text not null default 'general'
    check (contest_type in ('pageant', 'talent', 'singing', 'presidential', 'general')),
  -- Set by hand. Of the dates below, only the end of the voting decides anything.
  status text not null default 'upcoming' check (status in ('upcoming', 'registration', 'voting', 'finals', 'ended')),
  description text check (length(description) <= 4000),
  cover_url text check (length(cover_url) <= 2000),
  registration_starts_at timestamptz,
  registration_ends_at timestamptz,
  voting_starts_at timestamptz,
  voting_ends_at timestamptz,
  finals_at timestamptz not null,
  organizer_zumi_number text check (length(organizer_zumi_number) <= 20),
  -- Who had that number when it was saved. A number can change hands; the share stays with this account.
  organizer_user_id uuid references public.users on delete set null,
  theme_config jsonb not null default '{}' check (jsonb_typeof(theme_config) = 'object')
    check (length(theme_config::text) <= 20000),
  -- A mode is allowed unless it is false here.
  voting_modes jsonb not null default '{}' check (jsonb_typeof(voting_modes) = 'object')
    check (length(voting_modes::text) <= 200),
  created_at timestamptz not null default now()
);

create index on public.pageant_events (organizer_user_id);

alter table public.pageant_events enable row level security;
call private.limit_inserts('public.pageant_events', 100, '1 hour');

create trigger insert_once before insert on public.pageant_events
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select on public.pageant_events to anon, authenticated;
grant
  insert (
    id, slug, name, contest_type, status, description, cover_url, registration_starts_at, registration_ends_at,
    voting_starts_at, voting_ends_at, finals_at, organizer_zumi_number, theme_config, voting_modes
  ),
  update (
    name, contest_type, status, description, cover_url, registration_starts_at, registration_ends_at,
    voting_starts_at, voting_ends_at, finals_at, organizer_zumi_number, theme_config, voting_modes
  )
on public.pageant_events to authenticated;

create policy "Anyone reads events" on public.pageant_events for select using (true);

create policy "Platform administrators write events" on public.pageant_events
  for all to authenticated using ((select private.administers_module('contest')));

create function private.find_pageant_organizer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.organizer_zumi_number is distinct from old.organizer_zumi_number then
    new.organizer_user_id := (select user_id from public.users where zumi_number = new.organizer_zumi_number);
    if new.organizer_zumi_number is not null and new.organizer_user_id is null then
      raise 'organizer_not_found';
    end if;
  end if;
  return new;
end;
$$;

create trigger find_organizer before insert or update on public.pageant_events
  for each row execute function private.find_pageant_organizer();

create trigger renumber_organizer after update of zumi_number on public.users
  for each row execute function private.renumber('public.pageant_events', 'organizer_zumi_number', 'organizer_user_id');

create table public.vote_packages (
  id uuid primary key default gen_random_uuid(),
  -- Null for a global package, offered by every event that has no active package of its own.
  event_id uuid references public.pageant_events on delete cascade,
  name text not null,
  vote_count integer not null check (vote_count > 0),
  bonus_lottery_entries integer not null default 0 check (bonus_lottery_entries >= 0),
  price_quon numeric(14, 2) not null check (price_quon >= 0),
  price_usd numeric(14, 2) not null check (price_usd >= 0),
  is_active boolean not null default true,
  display_order integer not null default 0
);

create index on public.vote_packages (event_id);

alter table public.vote_packages enable row level security;

grant select on public.vote_packages to anon, authenticated;

create policy "Anyone reads vote packages" on public.vote_packages for select using (true);

create function public.offered_vote_packages(p_event_id uuid) returns setof public.vote_packages
language sql stable set search_path = '' as $$
  select * from public.vote_packages
  where is_active and case
    when exists (select from public.vote_packages where event_id = p_event_id and is_active) then event_id = p_event_id
    else event_id is null
  end
  order by display_order
$$;

grant execute on function public.offered_vote_packages to anon, authenticated;

insert into public.vote_packages (name, vote_count, bonus_lottery_entries, price_quon, price_usd, display_order) values
  ('Fan Pack', 100, 0, 14.4, 10, 1),
  ('Super Fan Pack', 600, 60, 72, 50, 2);

insert into public.admin_config (key, value_num, min_value, unit, description_en, description_cn, category, value_type)
select *, 'arena', 'number' from (values
  ('arena.paid_vote_price_quon', 2.88, 0.01, 'Quon', 'Price of a paid pageant vote', '赛事付费票单价'),
  ('arena.lottery_vote_price_quon', 28.8, 0.01, 'Quon', 'Price of a pageant lottery vote', '赛事抽奖票单价'),
  ('arena.free_vote_daily_limit', 5, 0, null, 'Free pageant votes for each user and day', '每人每日赛事免费票上限'),
  ('arena.engagement_to_vote_ratio', 100, 1, null, 'Engagement points that make one vote', '折合一票所需的互动积分')
) as settings;

insert into public.admin_config (key, category, value_type, value_text, description_en, description_cn)
values ('arena.test_mode_no_charge', 'arena', 'boolean', 'true',
  'Test mode: pageant votes count, but no Quon is charged. Switching it off takes them away again, unless the voting has ended',
  '测试模式：赛事投票照常计票，但不扣 Quon。关闭后这些票将作废，投票已结束的赛事除外');

insert into public.business_revenue_splits (business_key, split_config, paid_keys, ecosystem_ratio, description)
values ('pageant_vote', '{"contestant": 0.4, "organizer": 0.3}', '{contestant, organizer}', 0.3, 'Pageant votes');
