-- Auctions and their bids, which everyone may watch live.

create table public.number_auctions (
  id uuid primary key default gen_random_uuid(),
  zumi_number text not null references public.number_marketplace (zumi_number) on delete cascade,
  -- The number's own, whatever an insert says.
  tier_level integer not null references public.number_tiers,
  starting_price_usd numeric(12, 2) not null check (starting_price_usd between 0.01 and 1000000000),
  current_price_usd numeric(12, 2) not null check (current_price_usd between starting_price_usd and 1000000000),
  min_increment_usd numeric(12, 2) not null default 5 check (min_increment_usd between 0.01 and 1000000000),
  deposit_required_usd numeric(12, 2) not null default 50 check (deposit_required_usd between 0.01 and 1000000000),
  bid_count integer not null default 0,
  -- The newest bid, as the bids' table shows it: those who watch learn of each bid from this row alone.
  last_bid jsonb,
  starts_at timestamptz not null default now(),
  ends_at timestamptz not null check (ends_at > starts_at),
  status text not null default 'pending' check (status in ('pending', 'active', 'ended', 'cancelled')),
  initiated_by text not null default 'platform' check (initiated_by in ('platform', 'judicial')),
  notes text check (length(notes) <= 1000),
  created_at timestamptz not null default now()
);

create index on public.number_auctions (status, ends_at);
create index on public.number_auctions (zumi_number);
create index on public.number_auctions (tier_level);

create table public.number_auction_bids (
  id uuid primary key default gen_random_uuid(),
  auction_id uuid not null references public.number_auctions on delete cascade,
  bidder_id uuid not null references public.users,
  bidder_label text not null,
  bid_amount_usd numeric(12, 2) not null,
  -- In the bidder's "held" account for as long as the bid is active.
  deposit_usd numeric(12, 2) not null,
  status text not null default 'active' check (status in ('active', 'outbid', 'won', 'unpaid', 'cancelled')),
  -- Not now(): a bid that waited for the lock must stand after the one that it beat.
  created_at timestamptz not null default clock_timestamp()
);

create unique index one_leading_bid on public.number_auction_bids (auction_id) where status = 'active';
create index on public.number_auction_bids (auction_id, created_at);
create index on public.number_auction_bids (bidder_id);

alter table public.number_auctions enable row level security;
alter table public.number_auction_bids enable row level security;

grant select on public.number_auctions to anon, authenticated;
grant select (id, auction_id, bidder_label, bid_amount_usd, status, created_at)
on public.number_auction_bids to anon, authenticated;

create policy "Everyone reads auctions" on public.number_auctions for select to anon, authenticated using (true);
create policy "Everyone reads bids" on public.number_auction_bids for select to anon, authenticated using (true);

-- Anyone could try out a label that is made of a bidder's ids alone.
create table private.bidder_label_secret (secret uuid not null default gen_random_uuid());

alter table private.bidder_label_secret enable row level security;

insert into private.bidder_label_secret default values;

-- Tells the bidders of an auction apart, and nothing else.
create function private.bidder_label(p_auction_id uuid, p_bidder_id uuid) returns text
language sql stable set search_path = '' as $$
  select left(encode(sha256(convert_to(concat(secret, p_auction_id, p_bidder_id), 'utf8')), 'hex'), 8)
  from private.bidder_label_secret;
$$;

-- The computed column `number_auctions.my_bidder_label`, for the caller to know their own bids by, also those that they
-- will make on another device.
create function public.my_bidder_label(public.number_auctions) returns text
language sql stable security definer set search_path = '' as $$
  select private.bidder_label($1.id, auth.uid()) where auth.uid() is not null;
$$;

grant execute on function public.my_bidder_label(public.number_auctions) to anon, authenticated;

-- Each bid changes its auction's row, which so tells of it.
alter publication supabase_realtime add table public.number_auctions;

-- After `close_auction`, which settles the bid: triggers run by name.
create function private.show_last_bid() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  select to_jsonb(bid) into new.last_bid
  from (
    select id, bidder_label, bid_amount_usd, status from public.number_auction_bids
    where auction_id = new.id order by created_at desc limit 1
  ) as bid;
  return new;
end;
$$;

create trigger show_last_bid before update on public.number_auctions
  for each row execute function private.show_last_bid();
