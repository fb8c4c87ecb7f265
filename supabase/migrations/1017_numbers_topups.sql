-- A price above what an account may hold is paid with a special top-up. Its Quon is held for that number alone, or a
-- friend who lists dearly and then withdraws the listing could lift anybody's cap.

-- The whole Quon that the buyer lacks, where the price is more than an account may hold; else null.
create function private.special_topup_quantity(p_buyer_id uuid, p_price_quon numeric) returns numeric
language sql stable set search_path = '' as $$
  select ceil(p_price_quon - balance) from private.quon_balance(p_buyer_id, 'main') as balance
  where p_price_quon > greatest(balance, private.setting_number('payment.quon.account_cap', 10000));
$$;

-- An order of Quon above the account's cap, for no more than this number needs.
create function private.open_number_topup(p_buyer_id uuid, p_number text, p_quantity integer, p_amount_cny numeric)
returns public.payment_orders
language plpgsql set search_path = '' as $$
declare
  v_offer constant private.number_offer := private.offer_of_number(p_number, false, p_buyer_id);
  v_ordered numeric;
begin
  perform private.lock_spender(p_buyer_id);
  perform private.check_number_purchase(p_buyer_id, p_number, v_offer);
  select coalesce(sum(quon_amount), 0) into v_ordered from public.payment_orders
  where user_id = p_buyer_id
    and ((status = 'pending' and expires_at > now()) or (status = 'held' and for_number = p_number));

  if v_ordered + p_quantity > coalesce(private.special_topup_quantity(p_buyer_id, (v_offer.price).price_quon), 0) then
    raise 'above_shortfall';
  elsif p_amount_cny > 50000 and (select kyc_status <> 'verified' from public.users where user_id = p_buyer_id) then
    raise 'KYC_REQUIRED';
  -- The card's provider keeps its fee, so a pair of accounts could make the platform pay it again and again.
  elsif (
    select count(*) >= 3 from public.payment_orders
    where user_id = p_buyer_id and paid_at > now() - interval '30 days'
      and (status = 'held' or refund_amount > fiat_amount / 2)
  ) then
    raise 'too_many_refunds';
  end if;
  return private.open_payment_order(p_buyer_id, p_quantity, p_amount_cny, p_number);
end;
$$;

-- Moves as much of what is held for the number into the main wallet as the price still needs. The payment follows in
-- the same transaction, so the accounts of all its parties are locked here.
create function private.use_number_topups(p_buyer_id uuid, p_number text, p_price_quon numeric, p_parties uuid[])
returns void
language plpgsql set search_path = '' as $$
declare
  v_orders constant public.payment_orders[] := array(
    select held from public.payment_orders held
    where user_id = p_buyer_id and for_number = p_number and status = 'held' order by created_at for no key update);
  v_order public.payment_orders;
  v_missing numeric;
  v_used numeric;
  v_posting_id uuid;
begin
  perform private.lock_accounts_of(p_parties);
  v_missing := ceil(p_price_quon - private.quon_balance(p_buyer_id, 'main'));
  foreach v_order in array v_orders loop
    exit when v_missing <= 0;
    v_used := least(v_missing, v_order.held_quon);
    v_missing := v_missing - v_used;
    v_posting_id := private.post_money(
      'number-topup:' || v_order.id,
      array[
        private.quon_leg(p_buyer_id, 'held', -v_used, 'quon_purchase'),
        private.quon_leg(p_buyer_id, 'main', v_used, 'quon_purchase')],
      ('payment_orders', v_order.id, null)
    );
    update public.payment_orders
    set status = 'succeeded', held_quon = held_quon - v_used, posting_id = v_posting_id
    where id = v_order.id;
  end loop;
end;
$$;

create function private.is_number_for_sale(p_number text) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  perform private.offer_of_number(p_number, false);
  return true;
exception when raise_exception then
  return false;
end;
$$;

-- Takes back the Quon that its number did not need, or no longer can. The order then says what the card is owed.
create function private.return_number_topup(p_order_id uuid) returns public.payment_orders
language plpgsql set search_path = '' as $$
declare
  v_order public.payment_orders;
begin
  select * into strict v_order from public.payment_orders where id = p_order_id for no key update;
  if v_order.held_quon > 0 and (
    v_order.status = 'succeeded' or v_order.paid_at < now() - interval '1 day'
    or not private.is_number_for_sale(v_order.for_number)
    or exists (select from private.payment_reversals where payment_id = v_order.payment_id)
  ) then
    perform private.post_money(
      'number-topup-return:' || v_order.id,
      array[
        private.quon_leg(v_order.user_id, 'held', -v_order.held_quon, 'quon_refund'),
        private.quon_leg(null, 'outside', v_order.held_quon, 'quon_refund')],
      ('payment_orders', v_order.id, null)
    );
    update public.payment_orders
    set status = case status when 'held' then 'refunded' else status end, held_quon = 0,
        refund_amount = round(fiat_amount * held_quon / quon_amount, 2)
    where id = v_order.id
    returning * into v_order;
  end if;
  return v_order;
end;
$$;

insert into private.jobs (name, every) values ('refund-number-topups', '5 minutes');
