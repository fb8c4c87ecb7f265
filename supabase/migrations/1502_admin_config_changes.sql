-- A setting is changed by whoever administers the tab that shows its category.
create function private.module_of_setting(p_category text) returns public.admin_module
language sql immutable set search_path = '' as $$
  select (case
    when p_category in ('ads', 'referral', 'points') then 'ads'
    when p_category in ('payment', 'wallet') then 'finance'
    when p_category = 'marketplace' then 'pricing'
    when p_category = 'valuation' then 'users'
    when p_category = 'profit' then 'profit_split'
    when p_category = 'arena' then 'contest'
    when p_category = 'vip' then 'vip_nominations'
    when p_category = 'app_release' then 'app_release'
    else '*'
  end)::public.admin_module;
$$;

grant execute on function private.module_of_setting to authenticated;

-- Changes one live setting and writes its audit row. A refusal changes nothing. Who never saw the present value
-- gives no `p_read`.
create function private.change_setting(
  p_user_id uuid, p_session_id uuid, p_key text, p_value jsonb, p_reason text, p_read jsonb,
  out refusal text, out old_value jsonb, out new_value jsonb
)
language plpgsql set search_path = '' as $$
declare
  setting public.admin_config;
  as_text constant text := p_value #>> '{}';
  as_number constant numeric := case when jsonb_typeof(p_value) = 'number' then p_value::numeric end;
begin
  -- Locked, so that the audit row of each of two changes at once holds the value it replaced.
  select * into setting from public.admin_config where key = p_key for update;
  old_value := case setting.value_type
    when 'number' then to_jsonb(setting.value_num)
    when 'text' then to_jsonb(setting.value_text)
    when 'boolean' then to_jsonb(setting.value_text = 'true')
    else setting.value_json
  end;
  new_value := case when setting.value_type = 'boolean' then to_jsonb(as_text = 'true') else p_value end;

  refusal := case
    when not private.has_admin_session(p_session_id) then 'no_session'
    when not private.session_administers(p_session_id, private.module_of_setting(setting.category))
      then 'not_platform_admin'
    when setting.key is null then 'unknown_key'
    when setting.needs_dual_sig then 'needs_dual_sig'
    when setting.value_type = 'number' and as_number is null
      or setting.value_type = 'text' and jsonb_typeof(p_value) <> 'string'
      or setting.value_type = 'boolean' and coalesce(as_text, '') not in ('true', 'false')
      then 'wrong_type'
    when as_number < setting.min_value or as_number > setting.max_value then 'out_of_range'
    when p_read is not null and private.changed_since(old_value, p_read, new_value) then 'changed_meanwhile'
  end;
  if refusal is not null then return; end if;

  update public.admin_config
  set value_num = case when value_type = 'number' then as_number end,
      value_text = case when value_type in ('text', 'boolean') then as_text end,
      value_json = case when value_type = 'json' then p_value end,
      last_updated_at = now()
  where key = p_key;

  perform private.audit(p_user_id, 'config_updated', 'admin_config', p_key, old_value, new_value, p_reason);
end;
$$;
