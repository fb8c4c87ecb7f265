-- A user's circles: the people they invited (level 1) and those whom these invited (level 2).

create table public.referral_relationships (
  id uuid primary key default gen_random_uuid(),
  referrer_id uuid not null references public.users on delete cascade,
  referred_id uuid not null references public.user_profiles on delete cascade,
  circle_level smallint not null check (circle_level in (1, 2)),
  status text not null default 'pending'
    check (status in ('pending', 'kyc_done', 'activated', 'expired', 'revoked')),
  reward_points numeric(20, 4) not null default 0,
  is_valid boolean not null default false,
  -- Not now(): the member lists are paged by it.
  created_at timestamptz not null default clock_timestamp(),
  unique (referred_id, circle_level),
  check (referrer_id <> referred_id)
);

create index on public.referral_relationships (referrer_id, circle_level, created_at desc);

alter table public.referral_relationships enable row level security;

grant select on public.referral_relationships to authenticated;

create policy "The owner and the member read a referral" on public.referral_relationships
  for select to authenticated using ((select auth.uid()) in (referrer_id, referred_id));

create function private.is_in_my_second_circle(p_user_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.referral_relationships
    where referred_id = p_user_id and circle_level = 2 and referrer_id = (select auth.uid())
  );
$$;

grant execute on function private.is_in_my_second_circle to authenticated;

create policy "An owner reads through whom a second-circle member came" on public.referral_relationships
  for select to authenticated using (circle_level = 1 and private.is_in_my_second_circle(referred_id));

-- The caller's members as the lists show them.
create view public.circle_members with (security_invoker) as
select
  referral.referred_id, referral.circle_level, referral.status, referral.is_valid, referral.created_at,
  member.display_name, member.avatar_url, member.zumi_number, member.vip_level, member.kyc_status, member.kyc_level,
  (
    select inviter.display_name
    from public.referral_relationships direct
    join private.seen_people inviter on inviter.user_id = direct.referrer_id
    where referral.circle_level = 2 and direct.referred_id = referral.referred_id and direct.circle_level = 1
  ) as via_name
from public.referral_relationships referral
join private.seen_people member on member.user_id = referral.referred_id
where referral.referrer_id = (select auth.uid());

-- The caller's circles under their Zumi number of today, since numbers change hands.
create view public.business_circles with (security_invoker) as
select referral.id, owner.zumi_number as user_id, referral.circle_level, referral.status = 'activated' as is_active
from public.referral_relationships referral
join public.users owner on owner.user_id = referral.referrer_id
where referral.referrer_id = (select auth.uid());

-- The caller's reward for each member: frozen from the day of joining until the member is activated.
create view public.user_invitation_points with (security_invoker) as
select
  id,
  referrer_id as recipient_user_id,
  case circle_level when 1 then 'b' else 'c' end as circle_type,
  reward_points as points_amount,
  case when status in ('pending', 'kyc_done') then 'frozen' else status end as status
from public.referral_relationships
where referrer_id = (select auth.uid());

grant select on public.circle_members, public.business_circles, public.user_invitation_points to authenticated;

-- Always one row. Pending are the account's frozen points, and rewards that are not in the account yet.
create function public.my_circle_summary() returns table (
  first_circle integer, second_circle integer, first_circle_active integer, valid_referrals integer,
  b_points numeric, c_points numeric,
  total_points numeric, activated_points numeric, pending_points numeric
)
language sql stable set search_path = '' as $$
  select
    members.*, rewards.b_points, rewards.c_points,
    coalesce(account.total_points, 0), coalesce(account.activated_points, 0),
    coalesce(account.frozen_points, 0) + rewards.waiting
  from (
    select
      count(*) filter (where circle_level = 1)::integer,
      count(*) filter (where circle_level = 2)::integer,
      count(*) filter (where circle_level = 1 and is_active)::integer,
      count(*) filter (where is_active)::integer
    from public.business_circles
  ) as members
  cross join (
    select
      coalesce(sum(points_amount) filter (where circle_type = 'b'), 0) as b_points,
      coalesce(sum(points_amount) filter (where circle_type = 'c'), 0) as c_points,
      coalesce(sum(points_amount) filter (where status = 'frozen'), 0) as waiting
    from public.user_invitation_points where status in ('frozen', 'activated')
  ) as rewards
  left join public.points_accounts account on account.user_id = (select auth.uid());
$$;

grant execute on function public.my_circle_summary to authenticated;
