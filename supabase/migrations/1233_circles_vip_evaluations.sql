-- A protégé is judged on days 90, 180 and 270, by a third, two thirds and all of what the ladder asks.

create function private.pseudo_vip_progress(p_user_id uuid, p_level text) returns jsonb
language sql stable set search_path = '' as $$
  select case when rung.level = 'cv'
    then jsonb_build_object(
      'type', 'cv_dual_layer',
      'first_layer', private.count_members_from(p_user_id, 0),
      'second_layer', private.count_members_from(p_user_id, below.rank))
    else jsonb_build_object(
      'type', below.level || '_count', 'current', private.count_members_from(p_user_id, below.rank))
  end
  from private.vip_rung(p_level) rung join private.vip_ladder below on below.rank = rung.rank - 1;
$$;

create function public.compute_pseudo_vip_progress(p_user_id uuid, p_pseudo_level text) returns jsonb
language plpgsql stable security definer set search_path = '' as $$
begin
  if not exists (
    select from public.vip_authorizations
    where authorized_user_id = p_user_id and status = 'active'
      and auth.uid() in (authorized_user_id, authorizer_user_id)
  ) then
    raise insufficient_privilege using message = 'compute_pseudo_vip_progress: not_a_party';
  end if;
  return private.pseudo_vip_progress(p_user_id, p_pseudo_level);
end;
$$;

create function public.get_milestone_target(p_pseudo_level text, p_milestone text) returns jsonb
language sql stable security definer set search_path = '' as $$
  select case when rung.level = 'cv'
    then jsonb_build_object(
      'first_layer', ceil((private.vip_rung('qualified')).needed * thirds / 3.0),
      'second_layer', ceil(rung.needed * thirds / 3.0))
    else jsonb_build_object('target', ceil(rung.needed * thirds / 3.0))
  end
  from private.vip_rung(p_pseudo_level) rung, array_position('{month_3,month_6,month_9}', p_milestone) as thirds
  where rung.level is not null and thirds is not null;
$$;

grant execute on function public.compute_pseudo_vip_progress, public.get_milestone_target to authenticated;

-- Each figure of the target is compared with the one of its name in the progress, where "target" is called "current".
create function private.meets_milestone(p_user_id uuid, p_level text, p_milestone integer) returns boolean
language sql stable set search_path = '' as $$
  select bool_and((progress -> replace(key, 'target', 'current'))::integer >= value::integer)
  from private.pseudo_vip_progress(p_user_id, p_level) as progress,
    jsonb_each(public.get_milestone_target(p_level, 'month_' || 3 * p_milestone));
$$;

create function private.demote_authorizer(p_user_id uuid) returns void
language sql set search_path = '' as $$
  select private.set_vip_level(
    p_user_id,
    coalesce(
      case when private.vip_rank(vip_level) is null then private.pseudo_level_below(vip_level)
      else (select level from private.vip_ladder where rank = private.vip_rank(vip_level) - 1) end,
      'none'),
    'protege_failed')
  from public.user_profiles where user_id = p_user_id;
$$;

-- Does nothing until a further milestone is due.
create function private.judge_evaluation(p_authorization_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_grant public.vip_authorizations;
  v_milestone integer;
begin
  select * into v_grant from public.vip_authorizations where id = p_authorization_id and status = 'active';
  v_milestone := least(extract(day from now() - v_grant.authorized_at)::integer / 90, 3);
  if not found or v_milestone <= v_grant.milestones_passed then
    return;
  end if;

  if not private.meets_milestone(v_grant.authorized_user_id, v_grant.authorized_pseudo_level, v_milestone) then
    perform private.set_vip_level(v_grant.authorized_user_id, 'none', 'evaluation_failed');
    perform private.demote_authorizer(v_grant.authorizer_user_id);
    return;
  end if;

  update public.vip_authorizations set milestones_passed = v_milestone where id = v_grant.id;
  if v_milestone = 3 then
    perform private.set_vip_level(
      v_grant.authorized_user_id, (private.vip_rung(v_grant.authorized_pseudo_level)).level, 'evaluation_passed');
  end if;
end;
$$;

create function private.judge_evaluations() returns void
language sql set search_path = '' as $$
  select private.lock_vip_levels();
  -- By id, since one verdict may change or end the authorizer's own evaluation.
  select private.judge_evaluation(id) from public.vip_authorizations where status = 'active' order by authorized_at;
$$;

insert into private.jobs (name, every, function_name)
values ('judge-vip-evaluations', '1 hour', 'private.judge_evaluations');
