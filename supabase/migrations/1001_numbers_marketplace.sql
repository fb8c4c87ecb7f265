-- One row for every number that has been issued: who holds it, and whether it is on sale.

create table public.number_marketplace (
  id uuid primary key default gen_random_uuid(),
  zumi_number text not null unique check (zumi_number ~ '^[0-9]{11}$'),
  -- Empty for the platform's stock.
  holder_user_id uuid references public.users on delete cascade,
  seller_id text not null generated always as (coalesce(holder_user_id::text, 'PLATFORM')) stored,
  -- The lower-case states are the listing review's; "active" is on sale, as LISTED is.
  status text not null default 'OWNED' check (status in (
    'OWNED', 'LISTED', 'IN_POOL', 'COLLATERAL', 'FROZEN', 'QUARANTINED', 'PROCESSING', 'SOLD',
    'pending', 'active', 'rejected'
  )),
  sale_type text check (sale_type in ('user_transfer', 'direct', 'platform', 'fixed')),
  -- In USD. Without a price above 0 the number cannot be bought.
  price numeric(12, 2) check (price between 0 and 1000000000),
  description text check (length(description) <= 500),
  is_reserved boolean not null default false,

  -- Whichever of these an insert leaves empty comes from the valuation.
  tier_level integer references public.number_tiers,
  premium_level text check (premium_level in ('S', 'A', 'B', 'C')),
  number_type text check (number_type in ('premium', 'lucky', 'aabb', 'normal')),
  pattern_tags text[],
  valuation_cache jsonb,

  -- Only displayed: a purchase asks the tier.
  required_kyc_level text check (required_kyc_level in ('L1', 'L2', 'L3')),
  quarantine_until timestamptz,
  holding_fee_frozen_at timestamptz,
  listed_at timestamptz,
  -- Empty for a sign-up's number: everyone reads this, and the recovery quiz asks for that date.
  created_at timestamptz default now()
);

-- Nearly every row is OWNED, and the market reads only the others.
create index on public.number_marketplace (status);
create index on public.number_marketplace (holder_user_id);
create index on public.number_marketplace (tier_level);

alter table public.number_marketplace enable row level security;

grant select on public.number_marketplace to anon, authenticated;

-- The rest is its holder's affair: that a number is pledged, say, or frozen for an unpaid fee. The rows of sign-ups'
-- numbers would even list every member.
create policy "Everyone reads the market" on public.number_marketplace
  for select to anon, authenticated using (status in ('LISTED', 'active', 'IN_POOL'));

create policy "Holders and platform administrators read every number" on public.number_marketplace
  for select to authenticated
  using (holder_user_id = (select auth.uid()) or (select private.administers_module('users')));

-- The computed column `number_marketplace.seller_number`.
create function public.seller_number(public.number_marketplace) returns text
language sql stable set search_path = '' as $$
  select zumi_number from private.seen_people where user_id = $1.holder_user_id;
$$;

grant execute on function public.seller_number(public.number_marketplace) to anon, authenticated;

-- A few of the numbers that others hold and could sell, without who that is. Each must match all patterns. Limited, or
-- one pattern after the other would list them all.
create function public.numbers_held_by_others(
  p_patterns text[], p_lowest_tier integer default null, p_highest_tier integer default null
) returns table (id uuid, zumi_number text, price numeric, tier_level integer)
language plpgsql security definer set search_path = '' as $$
begin
  if not private.count_within(
    private.caller_limits('held-numbers', auth.uid(), private.caller_address(), 60, p_visitors => 300), '1 hour', 1)
  then
    raise 'RATE_LIMITED';
  end if;
  return query
  select number.id, number.zumi_number, number.price, number.tier_level
  from public.number_marketplace as number join public.users holder on holder.user_id = holder_user_id
  where status = 'OWNED' and holder_user_id is distinct from (select auth.uid())
    and number.zumi_number not in (holder.zumi_number, coalesce(holder.benefit_zumi_number, ''))
    and number.zumi_number like all (p_patterns)
    and (p_lowest_tier is null or number.tier_level >= p_lowest_tier)
    and (p_highest_tier is null or number.tier_level <= p_highest_tier)
  limit 10;
end;
$$;

grant execute on function public.numbers_held_by_others to anon, authenticated;

create function private.fill_number_valuation() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_value constant private.number_value := private.value_number(new.zumi_number);
begin
  new.tier_level := coalesce(new.tier_level, v_value.tier);
  new.premium_level := coalesce(new.premium_level, v_value.grade);
  new.pattern_tags := coalesce(new.pattern_tags, v_value.tags);
  new.valuation_cache := coalesce(new.valuation_cache, jsonb_build_object('score', v_value.score));
  new.number_type := coalesce(new.number_type, case
    when 'aabb' = any (v_value.tags) then 'aabb'
    when new.tier_level >= 3 then 'premium'
    when cardinality(v_value.tags) > 0 then 'lucky'
    else 'normal'
  end);
  return new;
end;
$$;

create trigger fill_valuation before insert on public.number_marketplace
  for each row execute function private.fill_number_valuation();

create table public.number_ownership_history (
  id uuid primary key default gen_random_uuid(),
  zumi_number text not null references public.number_marketplace (zumi_number) on delete cascade,
  transaction_type text not null
    check (transaction_type in ('first_hand', 'platform_sale', 'user_transfer', 'auction', 'release')),
  from_user_id uuid references public.users on delete set null,
  to_user_id uuid references public.users on delete set null,
  price_usd numeric(12, 2),
  -- Not now(): a sale that waited for the lock must stand after the one that it waited for.
  created_at timestamptz not null default clock_timestamp()
);

create index on public.number_ownership_history (zumi_number, created_at);
create index on public.number_ownership_history (from_user_id);
create index on public.number_ownership_history (to_user_id);

alter table public.number_ownership_history enable row level security;

grant select (zumi_number, transaction_type, created_at) on public.number_ownership_history to anon, authenticated;

create policy "Everyone reads when a number changed hands" on public.number_ownership_history
  for select to anon, authenticated using (true);

-- The operators' list of the platform's stock.
create table public.number_reserved_pool (
  zumi_number text primary key references public.number_marketplace (zumi_number) on delete cascade,
  tier_level integer not null check (tier_level between 1 and 9),
  score integer not null,
  status text not null default 'reserved' check (status in ('reserved', 'listed', 'auctioned', 'sold')),
  created_at timestamptz not null default now(),
  released_at timestamptz
);

create table public.user_trade_freezes (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  reason text not null check (length(reason) <= 500),
  scope text not null default 'number_market' check (scope in ('number_market')),
  is_permanent boolean not null default false,
  frozen_until timestamptz check (is_permanent or frozen_until is not null),
  lifted_at timestamptz,
  created_at timestamptz not null default now()
);

create index on public.user_trade_freezes (user_id, created_at);

alter table public.number_reserved_pool enable row level security;
alter table public.user_trade_freezes enable row level security;
call private.limit_inserts('public.user_trade_freezes', 500, '1 hour');

grant select on public.number_reserved_pool, public.user_trade_freezes to authenticated;

create policy "Platform administrators read the reserved pool" on public.number_reserved_pool
  for select to authenticated using ((select private.administers_module('users')));

create policy "Platform administrators read trade freezes" on public.user_trade_freezes
  for select to authenticated using ((select private.administers_module('users')));

-- Puts a new number, or one that nobody holds any more, into the platform's stock.
create function private.stock_number(p_number text, p_price numeric) returns void
language sql set search_path = '' as $$
  insert into public.number_marketplace (zumi_number, status, sale_type, is_reserved, price)
  values (p_number, 'IN_POOL', 'platform', true, p_price)
  on conflict (zumi_number) do update
  set holder_user_id = null, status = 'IN_POOL', sale_type = 'platform', is_reserved = true, price = p_price,
      quarantine_until = null;

  insert into public.number_reserved_pool (zumi_number, tier_level, score)
  select zumi_number, tier_level, private.number_score(zumi_number)
  from public.number_marketplace where zumi_number = p_number
  on conflict (zumi_number) do update set status = 'reserved', released_at = null;
$$;
