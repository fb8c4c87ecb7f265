-- Signing the execution contract and granting limits. Each gives the reply of its server function.

create function private.sign_contract(p_user_id uuid, p_version text, p_payload_hash text) returns jsonb
language plpgsql set search_path = '' as $$
declare
  v_contract public.ai_contracts;
  v_signed_before boolean;
begin
  if p_version is distinct from private.setting_text('contract.required_version', 'v1.1') then
    raise 'version_not_required';
  end if;
  perform private.lock_spender(p_user_id);

  select * into v_contract from public.ai_contracts
  where user_id = p_user_id and version = p_version and revoked_at is null;
  v_signed_before := found;

  if not v_signed_before then
    insert into public.ai_contracts (user_id, version, payload_hash)
    values (p_user_id, p_version, p_payload_hash)
    returning * into v_contract;
  end if;

  -- Signing is the way back from the kill switch.
  update public.ai_execution_wallets set killed_at = null where user_id = p_user_id and killed_at is not null;

  return jsonb_build_object('ok', true, 'contract', v_contract, 'idempotent', v_signed_before);
end;
$$;

-- Why the grant may not be stored, or null.
create function private.grant_refusal(p_grant public.ai_authorizations) returns text
language sql stable set search_path = '' as $$
  select case
    when not private.has_signed_contract(p_grant.user_id) then 'contract_required'
    when private.has_stopped_my_ai(p_grant.user_id) then 'ai_wallet_killed'
    when greatest(p_grant.per_call_cap_quon, p_grant.daily_cap_quon, p_grant.monthly_cap_quon) = 0
      then 'all_caps_zero'
    when cardinality(p_grant.scope_apps) = 0 then 'empty_scope'
    when p_grant.risk_level = 'conservative' and p_grant.scope_apps && array(
      select '*' union select app_id from public.intent_registry where apps_hub_executable and risk_level = 'high'
    ) then 'conservative_high_risk'
    when p_grant.per_call_cap_quon > private.setting_number('myai.auth.cap.per_call_max', 100)
      or p_grant.daily_cap_quon > private.setting_number('myai.auth.cap.daily_max', 500)
      or p_grant.monthly_cap_quon > private.setting_number('myai.auth.cap.monthly_max', 2000)
      then 'cap_above_maximum'
  end;
$$;

-- `p_terms` holds the columns that the user chooses, and as `replaces` the grant that they began from, if the screen
-- knows. Another one may have come from another device.
create function private.create_authorization(p_user_id uuid, p_terms jsonb) returns jsonb
language plpgsql set search_path = '' as $$
declare
  v_grant public.ai_authorizations := jsonb_populate_record(null::public.ai_authorizations, p_terms);
  v_refusal text;
  v_replaced jsonb;
begin
  perform private.lock_spender(p_user_id);
  if p_terms ? 'replaces' and (p_terms ->> 'replaces')::uuid is distinct from (
    select id from public.ai_authorizations
    where user_id = p_user_id and revoked_at is null and (expires_at is null or expires_at > now())
    order by created_at desc limit 1
  ) then
    raise 'changed_meanwhile';
  end if;

  v_grant.id := gen_random_uuid();
  v_grant.user_id := p_user_id;
  v_grant.created_at := clock_timestamp();

  v_refusal := private.grant_refusal(v_grant);
  if v_refusal is not null then
    raise '%', v_refusal;
  end if;

  with revoked as (
    update public.ai_authorizations set revoked_at = v_grant.created_at
    where user_id = p_user_id and revoked_at is null
    returning *
  )
  select coalesce(jsonb_agg(revoked), '[]') into v_replaced from revoked;

  insert into public.ai_authorizations values (v_grant.*);
  return jsonb_build_object('ok', true, 'authorization', v_grant, 'replaced', v_replaced);
end;
$$;
