-- The profit ratios and the valuation's parameters are edited in place, without a reason. Every other setting
-- changes through `change_setting`.

grant update (value_num, value_json, last_updated_at) on public.admin_config to authenticated;

create policy "Platform administrators change ratios and valuation parameters" on public.admin_config
  for update to authenticated
  using (
    key ~ '^(profit|valuation)\.' and not needs_dual_sig
    and private.administers_module(private.module_of_setting(category))
  );

create function private.check_direct_setting() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if num_nonnulls(new.value_num, new.value_json) <> 1 or (new.value_type = 'number') <> (new.value_num is not null) then
    raise 'wrong_type';
  elsif new.value_num < new.min_value or new.value_num > new.max_value then
    raise 'out_of_range';
  end if;

  new.last_updated_at := now();
  perform private.audit(
    auth.uid(), 'config_updated', tg_table_name, new.key,
    coalesce(to_jsonb(old.value_num), old.value_json), coalesce(to_jsonb(new.value_num), new.value_json));
  return new;
end;
$$;

-- A server function has no `auth.uid()`, and audits its change itself.
create trigger check_and_audit before update on public.admin_config
  for each row when (auth.uid() is not null and new.key ~ '^(profit|valuation)\.')
  execute function private.check_direct_setting();

-- The nine shares of the profit add up to 1, whichever way one is changed. It looks once the whole statement is done.
create function private.check_profit_shares() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if (
    select abs(sum(value_num) - 1) >= 0.0001 from public.admin_config
    where key like 'profit.%' and key <> 'profit.tax_reserve_ratio'
  ) then
    raise 'ratios_must_sum_to_one';
  end if;
  return null;
end;
$$;

create trigger check_profit_shares after update of value_num on public.admin_config
  for each row when (new.key like 'profit.%' and new.value_num is distinct from old.value_num)
  execute function private.check_profit_shares();

-- Stores all the given ratios or none, and gives how many there were.
create function public.save_profit_ratios(p_ratios jsonb, p_read jsonb) returns integer
language plpgsql security definer set search_path = '' as $$
declare
  v_stored integer;
begin
  perform private.require_operator('profit_split');
  -- Two saves that each keep the sum could break it together.
  perform from public.admin_config where key like 'profit.%' order by key for no key update;

  if exists (
    select from public.admin_config join jsonb_each(p_ratios) ratio using (key)
    where key like 'profit.%' and private.changed_since(to_jsonb(value_num), p_read -> key, ratio.value)
  ) then
    raise 'changed_meanwhile';
  end if;

  update public.admin_config setting set value_num = ratio.value::numeric
  from jsonb_each(p_ratios) ratio
  where setting.key = ratio.key and setting.key like 'profit.%' and not needs_dual_sig;
  get diagnostics v_stored = row_count;

  if v_stored <> (select count(*) from jsonb_object_keys(p_ratios)) then
    raise 'unknown_key';
  end if;
  return v_stored;
end;
$$;

grant execute on function public.save_profit_ratios to authenticated;

insert into public.admin_config (key, value_text, description_en, description_cn, category, value_type)
select *, 'app_release', 'text' from (values
  ('app.ios.latest_version', '1.0.0', 'The released iOS version', '已发布的 iOS 版本'),
  ('app.android.latest_version', '1.0.0', 'The released Android version', '已发布的 Android 版本'),
  ('app.download_enabled', '0', 'Local download of the packages: 1 is on', '安装包本地下载开关，1 为开启'),
  ('app.ios.manifest_url', '', 'Address of the iOS package''s manifest', 'iOS 安装包 manifest 地址'),
  ('app.android.apk_url', '', 'Address of the Android package', 'Android 安装包地址')
) as release;
