-- A user's circles: the people they invited (level 1) and those whom these invited (level 2).

create table public.referral_relationships (
  id uuid primary key default gen_random_uuid(),
  referrer_id uuid not null references public.users on delete cascade,
  -- Points at the profile, so that a reader can embed the member's name and level.
  referred_id uuid not null references public.user_profiles on delete cascade,
  circle_level smallint not null check (circle_level in (1, 2)),
  status text not null default 'pending'
    check (status in ('pending', 'kyc_done', 'activated', 'expired', 'revoked')),
  reward_points numeric(20, 4) not null default 0,
  is_valid boolean not null default false,
  created_at timestamptz not null default now(),
  unique (referred_id, circle_level),
  check (referrer_id <> referred_id)
);

create index on public.referral_relationships (referrer_id, circle_level);

alter table public.referral_relationships enable row level security;

grant select on public.referral_relationships to authenticated;

create policy "The owner and the member read a referral" on public.referral_relationships
  for select to authenticated using ((select auth.uid()) in (referrer_id, referred_id));
