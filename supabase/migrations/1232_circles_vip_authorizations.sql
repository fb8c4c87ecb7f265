-- From V up, a user lifts members of their first circle to the pseudo level one rung below their own.

insert into public.admin_config (key, category, value_type, value_num, min_value, description_en, description_cn)
values ('vip.authorization.max_per_authorizer', 'vip', 'number', 15, 1,
        'Most protégés that one user has under evaluation', '每位授权人同时考核的下级人数上限');

create table public.vip_authorizations (
  id uuid primary key default gen_random_uuid(),
  authorizer_user_id uuid not null references public.users on delete cascade,
  authorized_user_id uuid not null references public.users on delete cascade,
  authorized_pseudo_level text not null,
  authorized_at timestamptz not null default now(),
  expires_at timestamptz not null default now() + interval '270 days',
  milestones_passed smallint not null default 0,
  -- `private.set_vip_level` ends it, when the protégé leaves the pseudo levels.
  status text not null default 'active' check (status in ('active', 'ended', 'cancelled')),
  ended_at timestamptz,
  end_reason text,
  notes text
);

create index on public.vip_authorizations (authorizer_user_id);
create index on public.vip_authorizations (authorized_user_id);
create unique index one_evaluation_for_each_protege on public.vip_authorizations (authorized_user_id)
  where status = 'active';

alter table public.vip_authorizations enable row level security;

grant select on public.vip_authorizations to authenticated;

create policy "Both parties read an authorization" on public.vip_authorizations
  for select to authenticated using ((select auth.uid()) in (authorizer_user_id, authorized_user_id));

-- Null below V.
create function private.pseudo_level_below(p_level text) returns text
language sql stable set search_path = '' as $$
  select 'pseudo_' || level from private.vip_ladder
  where rank = (private.vip_rung(p_level)).rank - 1 and rank >= private.vip_rank('cv');
$$;

-- Why the grant is refused, or null.
create function private.objection_to_grant(p_authorizer_id uuid, p_protege public.users, p_level text) returns text
language sql stable set search_path = '' as $$
  select case
    when private.pseudo_level_below(authorizer.vip_level) is null then 'authorizer_level_too_low'
    when private.pseudo_level_below(authorizer.vip_level) is distinct from p_level then 'wrong_pseudo_level'
    when p_protege.user_id is null then 'authorized_not_found'
    when p_protege.user_id = p_authorizer_id then 'cannot_authorize_self'
    when (private.referrers_of(p_protege.user_id))[1] is distinct from p_authorizer_id then 'not_in_first_circle'
    when p_protege.kyc_status <> 'verified' then 'authorized_not_verified'
    when private.vip_rank(protege.vip_level) >= private.vip_rank('cv') then 'authorized_already_vip'
    when exists (
      select from public.vip_authorizations where authorized_user_id = p_protege.user_id and status = 'active'
    ) then 'authorized_already_under_authorization'
    when (
      select count(*) from public.vip_authorizations where authorizer_user_id = p_authorizer_id and status = 'active'
    ) >= coalesce(nullif(private.setting_number('vip.authorization.max_per_authorizer', 0), 0), 15)
      then 'max_authorizations_reached'
  end
  from (select) as one
  left join public.user_profiles authorizer on authorizer.user_id = p_authorizer_id
  left join public.user_profiles protege on protege.user_id = p_protege.user_id;
$$;

-- Gives the authorization's id; for a repeated key, the first one's.
create function public.authorize_pseudo_vip(
  p_authorizer_user_id uuid,
  p_authorized_zumi_number text,
  p_authorized_pseudo_level text,
  p_idempotency_key text,
  p_notes text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_deed record;
  v_protege public.users;
  v_objection text;
  v_former public.vip_authorizations;
  v_start timestamptz := now();
begin
  if (p_authorizer_user_id = auth.uid()) is not true then
    raise insufficient_privilege using message = 'authorize_pseudo_vip: not_the_authorizer';
  elsif (length(p_idempotency_key) between 1 and 200 and coalesce(length(p_notes), 0) <= 500) is not true then
    raise 'authorize_pseudo_vip: invalid_input';
  end if;
  perform private.lock_vip_levels();

  v_deed := private.begin_deed(
    p_authorizer_user_id, p_idempotency_key,
    format('%s for %s', p_authorized_pseudo_level, p_authorized_zumi_number));
  if v_deed.repeated then
    return v_deed.id;
  end if;

  select * into v_protege from public.users where zumi_number = p_authorized_zumi_number;
  v_objection := private.objection_to_grant(p_authorizer_user_id, v_protege, p_authorized_pseudo_level);
  if v_objection is not null then
    raise 'authorize_pseudo_vip: %', v_objection;
  end if;
  -- A grant replaces the protégé's level, and cancelling it leaves them with none.
  perform private.refuse_if_blocked(p_authorizer_user_id, v_protege.user_id);

  -- A cancelled evaluation goes on where it stopped, or cancelling in time would escape every verdict.
  select * into v_former from public.vip_authorizations
  where authorized_user_id = v_protege.user_id order by ended_at desc limit 1;
  if v_former.status = 'cancelled' then
    v_start := now() - (v_former.ended_at - v_former.authorized_at);
  else
    v_former.milestones_passed := 0;
  end if;

  insert into public.vip_authorizations (
    id, authorizer_user_id, authorized_user_id, authorized_pseudo_level, notes,
    authorized_at, expires_at, milestones_passed
  ) values (
    v_deed.id, p_authorizer_user_id, v_protege.user_id, p_authorized_pseudo_level, p_notes,
    v_start, v_start + interval '270 days', v_former.milestones_passed
  );
  perform private.set_vip_level(v_protege.user_id, p_authorized_pseudo_level, 'pseudo_authorized');

  -- They are judged from now on. Once a month at most: one can grant, cancel and grant again all day.
  if private.count_call(format('vip-grant:%s:%s', p_authorizer_user_id, v_protege.user_id), '30 days') = 1 then
    perform private.tell_as_my_ai(
      v_protege.user_id,
      '👑 Whoever invited you has given you a VIP level on trial. "My VIP Status" says what you need to keep it.',
      '👑 你的邀请人授予了你一个试用 VIP 等级，保留条件见「我的 VIP 状态」。',
      private.vip_status_button());
  end if;
  return v_deed.id;
end;
$$;

create function public.cancel_pseudo_vip(p_authorizer_user_id uuid, p_authorization_id uuid, p_reason text)
returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_protege_id uuid;
begin
  if (p_authorizer_user_id = auth.uid()) is not true then
    raise insufficient_privilege using message = 'cancel_pseudo_vip: not_the_authorizer';
  end if;
  perform private.lock_vip_levels();

  select authorized_user_id into v_protege_id from public.vip_authorizations
  where id = p_authorization_id and authorizer_user_id = p_authorizer_user_id and status = 'active';
  if not found then
    raise 'cancel_pseudo_vip: authorization_not_active';
  end if;

  -- The caller's reason stays out of the log, whose reasons the daily review acts on.
  perform private.set_vip_level(v_protege_id, 'none', 'pseudo_cancelled');
  update public.vip_authorizations set status = 'cancelled', end_reason = left(p_reason, 200)
  where id = p_authorization_id;
end;
$$;

grant execute on function public.authorize_pseudo_vip, public.cancel_pseudo_vip to authenticated;
