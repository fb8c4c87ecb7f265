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
