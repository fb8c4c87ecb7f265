-- The VIP ladder, its profit-sharing pools, and the one routine that changes a level.

-- Each rung asks for so many activated first-circle members, from the second on at the rung below or higher.
create view private.vip_ladder (rank, level, needed, pool_tier) with (security_invoker) as values
  (0, 'none', 0, null),
  (1, 'qualified', 100, null),
  (2, 'cv', 15, null),
  (3, 'v', 15, 'VIP'),
  (4, 'v1', 15, 'V1'),
  (5, 'v2', 15, 'V2'),
  (6, 'v3', 15, 'V3');

-- Null for a pseudo level.
create function private.vip_rank(p_level text) returns integer
language sql stable set search_path = '' as $$
  select rank from private.vip_ladder where level = p_level;
$$;

-- The rung that a level stands for: a pseudo level's is the formal level that it leads to.
create function private.vip_rung(p_level text) returns private.vip_ladder
language sql stable set search_path = '' as $$
  select * from private.vip_ladder where level = replace(p_level, 'pseudo_', '');
$$;

-- The activated first-circle members at that rank or above. One at a pseudo level counts only as a member.
create function private.count_members_from(p_user_id uuid, p_rank integer) returns integer
language sql stable set search_path = '' as $$
  select count(*)
  from public.referral_relationships referral
  join public.user_profiles member on member.user_id = referral.referred_id
  left join private.vip_ladder rung on rung.level = member.vip_level
  where referral.referrer_id = p_user_id and referral.circle_level = 1 and referral.status = 'activated'
    and coalesce(rung.rank, 0) >= p_rank;
$$;

create function private.natural_vip_level(p_user_id uuid) returns text
language sql stable set search_path = '' as $$
  select level from private.vip_ladder
  where needed <= private.count_members_from(p_user_id, rank - 1)
  order by rank desc limit 1;
$$;

create function public.compute_natural_vip_level(_user_id uuid) returns text
language plpgsql stable security definer set search_path = '' as $$
begin
  if (_user_id = auth.uid()) is not true then
    raise insufficient_privilege using message = 'Only your own level can be computed';
  end if;
  return private.natural_vip_level(_user_id);
end;
$$;

grant execute on function public.compute_natural_vip_level to authenticated;

-- Where the caller stands, and what the next level takes: after a pseudo level, the one that it stands for.
-- The last three are null at the top.
create function public.my_vip_standing()
returns table (level text, next_level text, members integer, needed integer)
language sql stable security definer set search_path = '' as $$
  select vip_level, next.level, private.count_members_from(user_id, next.rank - 1), next.needed
  from public.user_profiles
  left join private.vip_ladder next
    on next.rank = coalesce(private.vip_rank(vip_level) + 1, (private.vip_rung(vip_level)).rank)
  where user_id = auth.uid();
$$;

grant execute on function public.my_vip_standing to authenticated;

create table public.vip_tiers (
  id uuid primary key default gen_random_uuid(),
  tier text not null unique,
  -- Lists of texts.
  benefits jsonb not null default '[]',
  benefits_cn jsonb not null default '[]',
  -- A fraction: 0.0125 is 1.25 %.
  global_share_percent numeric,
  -- Null for no limit.
  max_members integer,
  is_active boolean not null default true,
  sort_order integer not null
);

alter table public.vip_tiers enable row level security;

grant select on public.vip_tiers to anon, authenticated;

create policy "Everyone reads the pools" on public.vip_tiers for select to anon, authenticated using (true);

insert into public.vip_tiers (sort_order, tier, global_share_percent, benefits, benefits_cn) values
  (1, 'VIP', 0.036, '["Member of the VIP pool", "Authorize protégés as Pseudo CV"]',
   '["加入 VIP 分润池", "可授权下级成为准 CV"]'),
  (2, 'V1', 0.027, '["Member of the V1 pool", "Authorize protégés as Pseudo V"]',
   '["加入 V1 分润池", "可授权下级成为准 V"]'),
  (3, 'V2', 0.018, '["Member of the V2 pool", "Authorize protégés as Pseudo V1"]',
   '["加入 V2 分润池", "可授权下级成为准 V1"]'),
  (4, 'V3', 0.009, '["Member of the V3 pool", "Authorize protégés as Pseudo V2"]',
   '["加入 V3 分润池", "可授权下级成为准 V2"]');

create table public.user_vip_memberships (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  tier_id uuid not null references public.vip_tiers,
  status text not null default 'active' check (status in ('active', 'ended')),
  created_at timestamptz not null default now()
);

create index on public.user_vip_memberships (user_id);
create index on public.user_vip_memberships (tier_id);
create unique index one_pool_for_each_user on public.user_vip_memberships (user_id) where status = 'active';

alter table public.user_vip_memberships enable row level security;

grant select on public.user_vip_memberships to authenticated;

create policy "Users read their own memberships" on public.user_vip_memberships
  for select to authenticated using (user_id = (select auth.uid()));

create table public.vip_promotion_log (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  from_level text not null,
  to_level text not null,
  reason text not null,
  created_at timestamptz not null default clock_timestamp()
);

create index on public.vip_promotion_log (user_id, created_at);
create index on public.vip_promotion_log (created_at desc);

alter table public.vip_promotion_log enable row level security;

grant select on public.vip_promotion_log to authenticated;

create policy "Platform administrators read the changes of level" on public.vip_promotion_log
  for select to authenticated using ((select private.administers_module('vip_nominations')));

-- What `tell_as_my_ai` takes for a button under the line.
create function private.vip_status_button() returns jsonb
language plpgsql immutable set search_path = '' as $$
begin
  return private.page_button('My VIP Status', '我的 VIP 状态', '/home/profile/vip-status');
end;
$$;

-- At the commit, since the user's chat stays locked from then on. Not of a cancelled authorization: whoever gives one could
-- give and cancel it all day.
create function private.tell_of_lower_vip_level() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_cause constant text[] := case new.reason
    when 'protege_failed' then '{"Someone whom you authorized has missed a milestone. ", "你授权的下级未通过考核。"}'
    when 'evaluation_failed' then '{"You have missed a milestone of your evaluation. ", "你未通过考核。"}'
    else '{"", ""}'
  end;
begin
  perform private.tell_as_my_ai(
    new.user_id,
    format('⬇️ %sYour VIP level has fallen. See "My VIP Status".', v_cause[1]),
    format('⬇️ %s你的 VIP 等级已下降，详见「我的 VIP 状态」。', v_cause[2]),
    private.vip_status_button());
  return null;
end;
$$;

create constraint trigger tell_of_lower_vip_level after insert on public.vip_promotion_log
  deferrable initially deferred
  for each row when (
    new.reason <> 'pseudo_cancelled' and (private.vip_rung(new.to_level)).rank < (private.vip_rung(new.from_level)).rank)
  execute function private.tell_of_lower_vip_level();

-- Levels change seldom and one change may touch several users, so all changes take turns.
create function private.lock_vip_levels() returns void
language sql set search_path = '' as $$
  select pg_advisory_xact_lock(hashtext('private.lock_vip_levels'));
$$;

-- Gives the level that the user had.
create function private.set_vip_level(p_user_id uuid, p_level text, p_reason text) returns text
language plpgsql set search_path = '' as $$
declare
  v_former text;
begin
  perform private.lock_vip_levels();
  -- Before the profile, as a switch of the user's number locks them.
  perform from public.users where user_id = p_user_id for key share;
  select vip_level into strict v_former from public.user_profiles where user_id = p_user_id;

  update public.user_profiles set vip_level = p_level, demotion_warning_since = null, demotion_warning_target = null
  where user_id = p_user_id;
  if v_former = p_level then
    return v_former;
  end if;

  insert into public.vip_promotion_log (user_id, from_level, to_level, reason)
  values (p_user_id, v_former, p_level, p_reason);

  update public.user_vip_memberships set status = 'ended' where user_id = p_user_id and status = 'active';
  insert into public.user_vip_memberships (user_id, tier_id)
  select p_user_id, pool.id
  from private.vip_ladder rung join public.vip_tiers pool on pool.tier = rung.pool_tier
  where rung.level = p_level;

  update public.vip_nominations set status = 'converted', benefits_active = false
  where nominee_user_id = p_user_id and status = 'approved'
    and private.vip_rank(target_level) <= private.vip_rank(p_level);

  -- An evaluation lasts as long as its pseudo level, and is for the one that is held.
  if private.vip_rank(p_level) is null then
    update public.vip_authorizations set authorized_pseudo_level = p_level
    where authorized_user_id = p_user_id and status = 'active';
  else
    update public.vip_authorizations set status = 'ended', ended_at = now(), end_reason = p_reason
    where authorized_user_id = p_user_id and status = 'active';
  end if;
  return v_former;
end;
$$;

create function private.review_vip_level(p_profile public.user_profiles) returns void
language plpgsql set search_path = '' as $$
declare
  v_natural text := private.natural_vip_level(p_profile.user_id);
  -- A pseudo level never falls here, but by its evaluation.
  v_gap integer := coalesce(
    private.vip_rank(v_natural) - private.vip_rank(p_profile.vip_level),
    greatest(private.vip_rank(v_natural) - (private.vip_rung(p_profile.vip_level)).rank + 1, 0));
  v_penalised boolean := exists (
    select from public.vip_promotion_log
    where user_id = p_profile.user_id and reason = 'protege_failed' and created_at > now() - interval '30 days'
  );
begin
  if v_gap > 0 and not v_penalised then
    perform private.set_vip_level(p_profile.user_id, v_natural, 'natural_promotion');
  elsif v_gap < 0 and p_profile.demotion_warning_since <= now() - interval '30 days' then
    perform private.set_vip_level(p_profile.user_id, v_natural, 'natural_demotion');
  elsif v_gap < 0 then
    -- As in `set_vip_level`: My AI's notice of the warning locks the account too.
    perform from public.users where user_id = p_profile.user_id for key share;
    update public.user_profiles
    set demotion_warning_since = coalesce(demotion_warning_since, now()), demotion_warning_target = v_natural
    where user_id = p_profile.user_id;
  elsif p_profile.demotion_warning_since is not null then
    update public.user_profiles set demotion_warning_since = null, demotion_warning_target = null
    where user_id = p_profile.user_id;
  end if;
end;
$$;

create function private.review_vip_levels() returns void
language plpgsql set search_path = '' as $$
begin
  perform private.lock_vip_levels();

  perform private.review_vip_level(profile)
  from public.user_profiles profile
  where vip_level <> 'none'
    or user_id in (select referrer_id from public.referral_relationships where circle_level = 1 and is_valid);

  update public.vip_nominations set status = 'expired', benefits_active = false
  where status in ('pending', 'approved') and expires_at <= now();

  -- Whose warning has begun just now. Last, since their chats stay locked from then on.
  perform private.tell_as_my_ai(
    user_id,
    format('⚠️ Your circle no longer reaches your VIP level. Unless it does again by %s, your level falls. See "My VIP Status".', day),
    format('⚠️ 你的商圈已达不到当前 VIP 等级的要求。若在 %s 前未恢复，等级将下降。详见「我的 VIP 状态」。', day),
    private.vip_status_button())
  from public.user_profiles, to_char(now() + interval '30 days', 'YYYY-MM-DD') as day
  where demotion_warning_since = now();
end;
$$;

insert into private.jobs (name, at_time, function_name)
values ('review-vip-levels', '03:00', 'private.review_vip_levels');
