-- The VIP ladder. A level is earned by one's first circle, or proposed by a nomination.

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

-- The highest rung that the user's first circle has earned: 100 members for the first, and for each
-- further one 15 members on the rung below it.
create function public.compute_natural_vip_level(_user_id uuid) returns text
language plpgsql stable set search_path = '' as $$
begin
  if _user_id is distinct from (select auth.uid()) then
    raise insufficient_privilege using message = 'Only your own level can be computed';
  end if;

  return coalesce((
    select rung.level
    from (values
      (1, 'qualified', 100, null),
      (2, 'cv', 15, 'qualified'),
      (3, 'v', 15, 'cv'),
      (4, 'v1', 15, 'v'),
      (5, 'v2', 15, 'v1'),
      (6, 'v3', 15, 'v2')
    ) as rung (rank, level, needed, member_level)
    where rung.needed <= (
      select count(*)
      from public.referral_relationships referral
      join public.user_profiles member on member.user_id = referral.referred_id
      where referral.referrer_id = _user_id and referral.circle_level = 1
        and (rung.member_level is null or member.vip_level = rung.member_level)
    )
    order by rung.rank desc
    limit 1
  ), 'none');
end;
$$;

grant execute on function public.compute_natural_vip_level to authenticated;
