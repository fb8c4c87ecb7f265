-- What a holder does with a number: put it on sale, take it off, or make it the account's own.

insert into public.admin_config (key, category, value_type, value_num, min_value, unit, description_en, description_cn)
values ('marketplace.swap_fee_quon', 'marketplace', 'number', 10, 0, 'Quon',
        'Fee for switching the benefit number', '更换权益号的手续费');

-- What a listing at any price asks of the number, so that a form can say so before it is filled in.
create function private.lock_sellable_number(p_user_id uuid, p_number text) returns public.number_marketplace
language plpgsql set search_path = '' as $$
declare
  v_row constant public.number_marketplace := private.lock_free_number(p_user_id, p_number);
begin
  perform private.refuse_if_benefit_number(p_number);
  perform private.check_transfer_cap(p_number);
  return v_row;
end;
$$;

-- Tells whether the number was on sale already, so that only its price has changed.
create function private.list_number(p_user_id uuid, p_number text, p_price numeric, p_description text)
returns boolean
language plpgsql set search_path = '' as $$
declare
  v_row constant public.number_marketplace := private.lock_sellable_number(p_user_id, p_number);
  v_was_listed constant boolean := v_row.status in ('LISTED', 'active');
begin
  perform private.refuse_below_holding_fee(private.price_number(p_price, v_row.tier_level, p_number));

  update public.number_marketplace
  set status = 'LISTED', sale_type = 'user_transfer', price = p_price, description = p_description,
      listed_at = case when v_was_listed then listed_at else now() end
  where id = v_row.id;
  return v_was_listed;
end;
$$;

create function private.unlist_number(p_user_id uuid, p_number text) returns void
language plpgsql set search_path = '' as $$
declare
  v_row constant public.number_marketplace := private.lock_own_number(p_user_id, p_number);
begin
  if v_row.status not in ('LISTED', 'active', 'pending') then
    raise 'not_for_sale';
  end if;
  update public.number_marketplace
  set status = 'OWNED', sale_type = null, price = null, description = null, listed_at = null
  where id = v_row.id;
end;
$$;

-- A further number that nothing else has a claim on, not even a listing.
create function private.lock_spare_number(p_user_id uuid, p_number text) returns public.number_marketplace
language plpgsql set search_path = '' as $$
declare
  v_row constant public.number_marketplace := private.lock_free_number(p_user_id, p_number);
begin
  perform private.refuse_if_benefit_number(p_number);
  if v_row.status not in ('OWNED', 'rejected') then
    raise 'number_is_listed';
  end if;
  return v_row;
end;
$$;

-- What hangs on a number that was given up goes on leading to its former holder until the quarantine ends: signing in,
-- their shop and their invitations. Searches, payments and calls ask the accounts alone, and so find nobody: a number is
-- also given up to shake somebody off.
create or replace function private.linked_number(p_number text) returns text
language sql stable security definer set search_path = '' as $$
  select coalesce(
    (select account.zumi_number
     from public.number_marketplace listing join public.users account on account.user_id = listing.holder_user_id
     where listing.zumi_number = p_number and listing.status = 'QUARANTINED'),
    p_number);
$$;

grant execute on function private.linked_number to anon, authenticated;

create function public.shop_by_number(p_number text) returns setof public.mall_merchants
language sql stable set search_path = '' as $$
  select * from public.mall_merchants where shop_zumi_number = private.linked_number(p_number);
$$;

grant execute on function public.shop_by_number to anon, authenticated;

-- What the caller paid for the number that is their account's; null for a sign-up's.
create function public.paid_for_benefit_number() returns numeric
language sql stable security definer set search_path = '' as $$
  select price_usd from public.users account join public.number_ownership_history history
    on history.zumi_number = benefit_zumi_number and to_user_id = user_id
  where user_id = (select auth.uid()) order by history.created_at desc limit 1;
$$;

grant execute on function public.paid_for_benefit_number to authenticated;

-- The holder confirms which number they give up. Another device may have changed it since.
create function private.swap_benefit_number(
  p_key text, p_user_id uuid, p_old_number text, p_number text, p_expected_fee numeric)
returns void
language plpgsql set search_path = '' as $$
declare
  v_fee constant numeric := private.setting_number('marketplace.swap_fee_quon', 10);
  v_deed record;
  v_account public.users;
  v_target public.number_marketplace;
begin
  perform private.lock_spender(p_user_id);
  v_deed := private.begin_deed(p_user_id, p_key, 'swap to ' || p_number);
  if v_deed.repeated then
    return;
  elsif p_expected_fee <> v_fee then
    raise 'price_changed';
  end if;

  select * into v_account from public.users where user_id = p_user_id;
  if p_old_number is distinct from v_account.benefit_zumi_number then
    raise 'benefit_number_changed';
  end if;
  v_target := private.lock_spare_number(p_user_id, p_number);
  if v_account.kyc_status not in ('verified', 'approved') then
    raise 'KYC_REQUIRED';
  end if;

  update public.number_marketplace set status = 'QUARANTINED', quarantine_until = now() + interval '30 days'
  where zumi_number = v_account.zumi_number;
  perform private.end_number_arrangements(v_account.zumi_number);

  if v_fee > 0 then
    perform private.pay_platform_in_quon('deed:' || v_deed.id, p_user_id, v_fee, v_target.id);
  end if;
  delete from public.number_holding_fees where zumi_number = p_number and status <> 'paid';
  update public.number_marketplace set status = 'OWNED', price = null where id = v_target.id;
  update public.users set zumi_number = p_number, benefit_zumi_number = p_number where user_id = p_user_id;
end;
$$;

create function private.end_number_quarantines() returns void
language plpgsql set search_path = '' as $$
declare
  v_rows constant public.number_marketplace[] := array(
    select listing from public.number_marketplace listing
    where status = 'QUARANTINED' and quarantine_until <= now() for no key update skip locked);
  v_row public.number_marketplace;
begin
  -- No money moves, but a trade changes its parties' counts of numbers under these locks, and in any order.
  perform private.lock_accounts_of(array(select holder_user_id from unnest(v_rows)));
  foreach v_row in array v_rows loop
    insert into public.number_ownership_history (zumi_number, transaction_type, from_user_id)
    values (v_row.zumi_number, 'release', v_row.holder_user_id);
    perform private.stock_number(v_row.zumi_number, (private.value_number(v_row.zumi_number)).price_usd);
  end loop;
end;
$$;

insert into private.jobs (name, every, function_name)
values ('end-number-quarantines', '1 hour', 'private.end_number_quarantines');
