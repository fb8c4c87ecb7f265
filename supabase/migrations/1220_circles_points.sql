-- A user without a row has no points yet.
create table public.points_accounts (
  user_id uuid primary key references public.users on delete cascade,
  total_points numeric not null default 0,
  -- Usable now.
  activated_points numeric not null default 0 check (activated_points >= 0),
  -- Waiting to be activated.
  frozen_points numeric not null default 0 check (frozen_points >= 0)
);

alter table public.points_accounts enable row level security;

grant select on public.points_accounts to authenticated;

create policy "Users read their own points" on public.points_accounts
  for select to authenticated using (user_id = (select auth.uid()));

create table public.points_ledger (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  change_type text not null,
  -- Negative when points leave the account.
  change_amount numeric(20, 4) not null,
  balance_after numeric(20, 4) not null,
  note text,
  -- Not now(): the order of the rows is that of their balances.
  created_at timestamptz not null default clock_timestamp()
);

create index on public.points_ledger (user_id, created_at desc);

alter table public.points_ledger enable row level security;

grant select on public.points_ledger to authenticated;

create policy "Users read their own movements" on public.points_ledger
  for select to authenticated using (user_id = (select auth.uid()));

create function private.credit_points(p_user_id uuid, p_change_type text, p_amount numeric) returns void
language sql set search_path = '' as $$
  with credited as (
    insert into public.points_accounts as account (user_id, total_points, activated_points)
    values (p_user_id, p_amount, p_amount)
    on conflict (user_id) do update
    set total_points = account.total_points + p_amount, activated_points = account.activated_points + p_amount
    returning total_points
  )
  insert into public.points_ledger (user_id, change_type, change_amount, balance_after)
  select p_user_id, p_change_type, p_amount, total_points from credited;
$$;
