-- The platform's pools: ordinary accounts with reserved numbers, which nobody can sign in to because
-- they have no address, no phone and no password.

create table public.treasury_pools (
  code text primary key,
  user_id uuid not null unique references public.users deferrable initially deferred,
  zumi_number text not null unique,
  name text not null,
  purpose text not null,
  is_public boolean not null default false
);

alter table public.treasury_pools enable row level security;

grant select on public.treasury_pools to authenticated;

create policy "Platform administrators read the pools" on public.treasury_pools
  for select to authenticated using ((select private.administers_module('finance')));

insert into public.treasury_pools (user_id, code, zumi_number, name, purpose, is_public)
select gen_random_uuid(), * from (values
  ('asset', '00880099001', 'STO Asset Pool', 'Long-term assets, and every share that has no receiver', false),
  ('vip', '00880099002', 'VIP Pool', 'Rewards for VIP members', false),
  ('cv_lottery', '00880099003', 'CV Lottery', 'Prizes of the CV lottery', false),
  ('major_contribution', '00880099004', 'Major Contribution', 'Awards for major contributions', false),
  ('charity_green', '00880099005', 'Charity Green', 'Gifts to nature and climate projects', true),
  ('charity_peace', '00880099006', 'Charity Peace', 'Gifts to peace and relief projects', true),
  ('charity_general', '00880099007', 'Charity General', 'Gifts to health, education and other good causes', true),
  ('maintenance', '00880099008', 'Maintenance', 'Running and improving the platform', false),
  ('tax', '00880099009', 'Tax+Compliance', 'The reserve for taxes and compliance', false)
) as pools;

insert into auth.users (id, raw_user_meta_data)
select user_id, jsonb_build_object('display_name', name) from public.treasury_pools;

update public.users account
set zumi_number = pool.zumi_number, account_status = 'system'
from public.treasury_pools pool where pool.user_id = account.user_id;

-- Gives back the nine sign-up numbers that the pools held for a moment.
alter sequence private.zumi_numbers restart;

create function private.pool_id(p_code text) returns uuid
language sql stable set search_path = '' as $$
  select user_id from public.treasury_pools where code = p_code;
$$;

-- A page of a public pool's ledger, newest first. A page without entries is one row of the pool's figures.
create function public.public_pool_ledger(_zumi_number text, _limit integer default 50, _offset integer default 0)
returns table (
  pool_name text,
  pool_purpose text,
  pool_balance_quon numeric,
  pool_total_in numeric,
  pool_total_out numeric,
  pool_entry_count bigint,
  entry_id uuid,
  direction text,
  type text,
  amount numeric,
  created_at timestamptz,
  note text,
  balance_after numeric
)
language plpgsql stable security definer set search_path = '' as $$
declare
  v_pool public.treasury_pools;
begin
  select * into v_pool from public.treasury_pools where zumi_number = _zumi_number and is_public;
  if not found then
    raise 'pool_not_public';
  end if;

  return query
  select
    v_pool.name, v_pool.purpose,
    account.balance, account.total_in, account.total_in - account.balance, account.entry_count,
    entry.id, entry.direction, entry.type, entry.amount, entry.created_at,
    -- A revenue share's note is its business. Any other may be a user's words and name them.
    case when entry.type = 'revenue_share' then entry.note end,
    entry.balance_after
  from private.money_accounts account
  left join (
    select * from public.quon_wallet_ledger ledger
    where ledger.user_id = v_pool.user_id
    order by ledger.created_at desc
    limit least(greatest(coalesce(_limit, 50), 1), 200) offset greatest(_offset, 0)
  ) entry on true
  where account.owner_id = v_pool.user_id and account.purpose = 'main' and account.currency = 'Quon'
  order by entry.created_at desc;
end;
$$;

grant execute on function public.public_pool_ledger to anon, authenticated;
