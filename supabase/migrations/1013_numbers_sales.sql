-- Buying a number at a fixed price.

-- The last step of every trade. The caller has locked the number and taken the money.
create function private.hand_over_number(p_number text, p_buyer_id uuid, p_kind text, p_price numeric) returns void
language plpgsql set search_path = '' as $$
begin
  insert into public.number_ownership_history (zumi_number, transaction_type, from_user_id, to_user_id, price_usd)
  select zumi_number, p_kind, holder_user_id, p_buyer_id, p_price
  from public.number_marketplace where zumi_number = p_number;

  update public.number_marketplace
  set holder_user_id = p_buyer_id, status = 'OWNED', is_reserved = false, sale_type = null, price = null,
      description = null, listed_at = null, holding_fee_frozen_at = null
  where zumi_number = p_number;
  update public.number_reserved_pool set status = 'sold', released_at = coalesce(released_at, now())
  where zumi_number = p_number;

  perform private.end_number_arrangements(p_number);
end;
$$;

-- A seller is always paid in USD: for a buyer's Quon, by the exchange account.
create function private.pay_for_number(
  p_key text, p_buyer_id uuid, p_number text, p_offer private.number_offer, p_method text
) returns void
language plpgsql set search_path = '' as $$
declare
  v_price constant private.number_price := p_offer.price;
  v_proceeds constant numeric := case when p_offer.seller_id is null then 0 else v_price.seller_net_usd end;
  v_legs private.money_leg[];
begin
  if p_method = 'ai' then
    begin
      perform private.charge_ai_wallet(
        p_key, p_buyer_id, v_price.price_quon, 'assets.number.first_hand_generate', '*', 'number_market');
    exception when raise_exception then
      raise 'ai_cannot_pay' using detail = sqlerrm;
    end;
    return;
  elsif p_method = 'USD' then
    perform private.require_usd(p_buyer_id, v_price.buyer_total_usd);
    v_legs := array[
      private.usd_leg(p_buyer_id, 'main', -v_price.buyer_total_usd, 'purchase'),
      private.usd_leg(private.pool_id('asset'), 'main', v_price.buyer_total_usd - v_proceeds, 'revenue_share')];
  else
    v_legs := private.quon_leg(p_buyer_id, 'main', -v_price.price_quon, 'purchase') || case
      when p_offer.seller_id is null then (
        select private.revenue_legs(p_buyer_id, 'number_market', v_price.price_quon, '{}', country_code)
        from public.users where user_id = p_buyer_id)
      else array[
        private.quon_leg(null, 'exchange', v_price.price_quon, 'number_sale'),
        private.usd_leg(null, 'exchange', -v_proceeds - v_price.holding_fee_usd, 'number_sale')]
    end;
    if v_price.holding_fee_usd > 0 then
      v_legs := v_legs || private.usd_leg(private.pool_id('asset'), 'main', v_price.holding_fee_usd, 'revenue_share');
    end if;
    perform private.use_number_topups(
      p_buyer_id, p_number, v_price.price_quon, array(select owner_id from unnest(v_legs)) || p_offer.seller_id);
    if private.quon_balance(p_buyer_id, 'main') < v_price.price_quon then
      raise 'INSUFFICIENT_QUON'
        using detail = coalesce(private.special_topup_quantity(p_buyer_id, v_price.price_quon)::text, '');
    end if;
  end if;

  if v_proceeds > 0 then
    v_legs := v_legs || private.usd_leg(p_offer.seller_id, 'main', v_proceeds, 'number_sale');
  end if;
  perform private.post_money(p_key, v_legs, ('number_marketplace', p_offer.listing_id, 'number_market'));
end;
$$;

-- `p_method` is 'USD', 'Quon' or 'ai', and `p_expected_total` is what the buyer was shown, in that currency.
create function private.buy_number(
  p_key text, p_buyer_id uuid, p_number text, p_first_hand_only boolean, p_method text, p_expected_total numeric
) returns void
language plpgsql set search_path = '' as $$
declare
  v_deed record;
  v_offer private.number_offer;
  v_fee numeric;
begin
  perform private.lock_spender(p_buyer_id);
  v_deed := private.begin_deed(p_buyer_id, p_key, 'purchase of ' || p_number);
  if v_deed.repeated then
    return;
  end if;

  -- A number that is yet to be issued has no row to lock.
  perform pg_advisory_xact_lock(hashtextextended('number:' || p_number, 0));
  perform from public.number_marketplace where zumi_number = p_number for no key update;
  -- A sale in the first hours of a year would otherwise forestall that year's bill.
  perform private.bill_holding_fee(zumi_number, holder_user_id)
  from public.number_marketplace where zumi_number = p_number and holder_user_id is not null;
  v_offer := private.offer_of_number(p_number, p_first_hand_only, p_buyer_id);
  perform private.check_number_purchase(p_buyer_id, p_number, v_offer);
  if p_expected_total <> (
    case p_method when 'USD' then (v_offer.price).buyer_total_usd else (v_offer.price).price_quon end
  ) then
    raise 'price_changed';
  end if;

  if v_offer.kind = 'first_hand' then
    insert into public.number_marketplace (zumi_number) values (p_number) returning id into v_offer.listing_id;
  end if;
  perform private.pay_for_number('deed:' || v_deed.id, p_buyer_id, p_number, v_offer, p_method);
  perform private.close_holding_fee(p_number);
  perform private.hand_over_number(p_number, p_buyer_id, v_offer.kind, (v_offer.price).base_price_usd);

  if v_offer.seller_id is not null then
    -- A fee that was billed after the listing makes the proceeds less than its form had shown.
    v_fee := nullif((v_offer.price).holding_fee_usd, 0);
    perform private.tell_as_my_ai(
      v_offer.seller_id,
      concat(
        format('💰 Your Zumi:%s was sold for %s. You received %s.', p_number,
               private.usd_text((v_offer.price).base_price_usd), private.usd_text((v_offer.price).seller_net_usd)),
        ' ' || private.usd_text(v_fee) || ' went to the holding fee that was due.'),
      concat(
        format('💰 你的 Zumi:%s 已以 %s 售出，你收到 %s。', p_number,
               private.usd_text((v_offer.price).base_price_usd), private.usd_text((v_offer.price).seller_net_usd)),
        '另有 ' || private.usd_text(v_fee) || ' 用于缴纳到期的持有费。'));
  end if;
end;
$$;
