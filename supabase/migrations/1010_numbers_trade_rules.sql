-- What all trades have in common. A number's row is the business row in the wallet's order of locks.

insert into public.business_revenue_splits (business_key, ecosystem_ratio, description)
values ('number_market', 1, 'Numbers sold by the platform, swap fees and holding fees');

create function private.usd_leg(p_owner_id uuid, p_purpose text, p_amount numeric, p_kind text)
returns private.money_leg
language sql immutable set search_path = '' as $$
  select p_owner_id, p_purpose, 'USD', p_amount, p_kind;
$$;

create function private.usd_text(p_amount numeric) returns text
language sql immutable set search_path = '' as $$
  select '$' || trim_scale(round(p_amount, 2));
$$;

create function private.quon_per_usd() returns numeric
language sql stable set search_path = '' as $$
  select 7.2 / private.setting_number('payment.quon.unit_price_cny', 5);
$$;

create function private.pay_platform_in_quon(p_key text, p_user_id uuid, p_amount numeric, p_listing_id uuid)
returns void
language sql set search_path = '' as $$
  select private.split_revenue(
    p_user_id, 'number_market', p_amount, '{}', country_code, p_key, 'number_marketplace', p_listing_id)
  from public.users where user_id = p_user_id;
$$;

-- No screen shows the USD balance, so the refusal's detail is the amount available.
create function private.require_usd(p_user_id uuid, p_amount numeric) returns void
language plpgsql stable set search_path = '' as $$
declare
  v_available constant numeric := (select usd_balance - frozen_usd from public.user_wallets where user_id = p_user_id);
begin
  if v_available < p_amount then
    raise 'insufficient_usd' using detail = trim_scale(v_available);
  end if;
end;
$$;

create function private.refuse_frozen_trader(p_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if exists (
    select from public.user_trade_freezes
    where user_id = p_user_id and lifted_at is null and (is_permanent or frozen_until > now())
  ) then
    raise 'trading_frozen';
  end if;
end;
$$;

-- Also of whoever parts with a number: it may have been bought with the money that a wallet is frozen for.
create function private.check_number_trader(p_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  perform private.require_live_session();
  perform private.refuse_if_held(p_user_id);
  perform private.refuse_frozen_trader(p_user_id);
  perform private.refuse_if_frozen(p_user_id);
end;
$$;

create function private.check_transfer_cap(p_number text) returns void
language plpgsql stable set search_path = '' as $$
begin
  if (
    select count(*) >= 3 from public.number_ownership_history
    where zumi_number = p_number and transaction_type in ('user_transfer', 'auction')
      and created_at >= now() - interval '30 days'
  ) then
    raise 'TRANSFER_LIMIT_EXCEEDED';
  end if;
end;
$$;

create function private.check_number_buyer(p_buyer_id uuid, p_number text, p_tier integer) returns void
language plpgsql stable set search_path = '' as $$
begin
  perform private.check_number_trader(p_buyer_id);
  perform private.check_transfer_cap(p_number);
  if exists (select from public.number_marketplace where zumi_number = p_number and holder_user_id = p_buyer_id) then
    raise 'own_listing';
  elsif exists (
    select from public.number_tiers, public.users
    where tier_level = p_tier and user_id = p_buyer_id and (
      (tier_level >= 3 or required_kyc_level <> 'none') and kyc_status <> 'verified'
      or required_kyc_level = 'enhanced' and kyc_level < 3
    )
  ) then
    raise 'KYC_REQUIRED';
  end if;
end;
$$;

create function private.refuse_if_tied_up(p_row public.number_marketplace) returns void
language plpgsql immutable set search_path = '' as $$
begin
  case p_row.status
    when 'QUARANTINED' then raise 'QUARANTINED';
    when 'FROZEN' then raise 'number_frozen';
    when 'COLLATERAL' then raise 'number_is_collateral';
    when 'PROCESSING' then raise 'in_auction';
    else null;
  end case;
end;
$$;

create function private.refuse_if_benefit_number(p_number text) returns void
language plpgsql stable set search_path = '' as $$
begin
  if exists (select from public.users where p_number in (zumi_number, benefit_zumi_number)) then
    raise 'benefit_number';
  end if;
end;
$$;

create function private.lock_own_number(p_user_id uuid, p_number text) returns public.number_marketplace
language plpgsql set search_path = '' as $$
declare
  v_row public.number_marketplace;
begin
  perform private.lock_spender(p_user_id);
  select * into v_row from public.number_marketplace
  where zumi_number = p_number and holder_user_id = p_user_id for no key update;
  if not found then
    raise 'not_holder';
  end if;
  return v_row;
end;
$$;

-- The same for a holder who is about to part with the number, or with some right in it.
create function private.lock_free_number(p_user_id uuid, p_number text) returns public.number_marketplace
language plpgsql set search_path = '' as $$
declare
  v_row constant public.number_marketplace := private.lock_own_number(p_user_id, p_number);
begin
  perform private.check_number_trader(p_user_id);
  perform private.refuse_if_tied_up(v_row);
  return v_row;
end;
$$;

-- Ends whatever was arranged with the present holder.
create function private.end_number_arrangements(p_number text) returns void
language sql set search_path = '' as $$
  delete from public.number_heirs where zumi_number = p_number;
  delete from public.number_subgrants where zumi_number = p_number;
  delete from public.number_holding_fees where zumi_number = p_number and status <> 'paid';
  update public.number_loans set ended_at = now() where zumi_number = p_number and ended_at is null;
  update public.number_purchase_requests set expires_at = now() where zumi_number = p_number and expires_at > now();
$$;
