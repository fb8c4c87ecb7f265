-- A nomination proposes a user for a rung of the VIP ladder.

create table public.vip_nominations (
  id uuid primary key default gen_random_uuid(),
  nominator_user_id uuid not null references public.users on delete cascade,
  nominee_user_id uuid not null references public.users on delete cascade,
  target_level text not null check (target_level in ('cv', 'v', 'v1', 'v2', 'v3')),
  nominator_role text not null default 'vip',
  status text not null default 'pending'
    check (status in ('pending', 'approved', 'converted', 'rejected', 'expired', 'revoked')),
  benefits_active boolean not null default false,
  notes text,
  -- The end of an approved nomination's cultivation period.
  expires_at timestamptz,
  created_at timestamptz not null default now()
);

create index on public.vip_nominations (nominator_user_id, created_at);
create index on public.vip_nominations (nominee_user_id, created_at);

alter table public.vip_nominations enable row level security;

grant select on public.vip_nominations to authenticated;

create policy "Both sides read a nomination" on public.vip_nominations
  for select to authenticated using ((select auth.uid()) in (nominator_user_id, nominee_user_id));
