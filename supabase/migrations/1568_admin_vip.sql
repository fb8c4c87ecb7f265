-- The operators' hand on the VIP ladder. The server functions have checked the operator.

create policy "Platform administrators read nominations" on public.vip_nominations
  for select to authenticated using ((select private.administers_module('vip_nominations')));

insert into public.admin_config (key, category, value_type, value_num, min_value, max_value, unit, description_en, description_cn)
values ('vip.nomination.cultivation_days', 'vip', 'number', 90, 1, 3650, 'days',
  'The cultivation period of an approved nomination', '推荐获批后的培养期');

create function private.decide_vip_nomination(p_operator_id uuid, p_id uuid, p_approve boolean, p_reason text)
returns void
language plpgsql set search_path = '' as $$
declare
  v_status constant text := case when p_approve then 'approved' else 'rejected' end;
  v_period constant interval := private.setting_number('vip.nomination.cultivation_days', 90) * interval '1 day';
begin
  update public.vip_nominations
  set status = v_status, benefits_active = p_approve, expires_at = case when p_approve then now() + v_period end
  where id = p_id and status = 'pending';
  if not found then
    raise 'already_decided';
  end if;
  perform private.audit(
    p_operator_id, 'vip_nomination_' || v_status, 'vip_nominations', p_id::text,
    '{"status": "pending"}', jsonb_build_object('status', v_status), p_reason);
end;
$$;

create function private.grant_vip_level(
  p_operator_id uuid, p_number text, p_level text, p_country_code text, p_reason text,
  out user_id uuid, out from_level text, out to_level text
)
language plpgsql set search_path = '' as $$
begin
  select account.user_id into user_id from public.users account where zumi_number = p_number;
  if not found then
    raise 'user_not_found';
  end if;
  from_level := private.set_vip_level(user_id, p_level, 'manual_grant');
  to_level := p_level;
  perform private.audit(
    p_operator_id, 'vip_manual_grant', 'user_profiles', user_id::text, jsonb_build_object('vip_level', from_level),
    jsonb_build_object('vip_level', to_level, 'country_code', p_country_code), p_reason);
end;
$$;

create table private.country_heads (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  country_code text not null check (country_code ~ '^[A-Z]{2}$'),
  created_at timestamptz not null default now(),
  unique (user_id, country_code)
);

alter table private.country_heads enable row level security;

create function private.appoint_country_head(p_operator_id uuid, p_user_id uuid, p_country_code text) returns void
language plpgsql set search_path = '' as $$
declare
  v_head private.country_heads;
begin
  insert into private.country_heads (user_id, country_code) values (p_user_id, p_country_code) returning * into v_head;
  perform private.audit(p_operator_id, 'country_head_appointed', 'country_heads', v_head.id::text, null, to_jsonb(v_head));
exception
  when foreign_key_violation then raise 'user_not_found';
  when unique_violation then raise 'already_head';
end;
$$;

create function private.revoke_country_head(p_operator_id uuid, p_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_head private.country_heads;
begin
  delete from private.country_heads where id = p_id returning * into v_head;
  -- Nothing is found after a lost reply, or when a colleague was faster.
  if found then
    perform private.audit(p_operator_id, 'country_head_revoked', 'country_heads', p_id::text, to_jsonb(v_head), null);
  end if;
end;
$$;
