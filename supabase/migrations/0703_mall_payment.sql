-- Paying an order.

insert into public.business_revenue_splits (business_key, split_config, paid_keys, ecosystem_ratio, description) values
  ('mall_digital', '{"creator": 0.6}', '{creator}', 0.4, 'Zumi Mall, digital goods'),
  ('mall_physical', '{"merchant": 0.95}', '{merchant}', 0.05, 'Zumi Mall, physical goods');

-- Moves the money and marks the order paid, together. The caller has locked and checked the order.
create function private.settle_mall_order(p_order public.mall_orders, p_product public.mall_products) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_seller_id uuid := (select user_id from public.mall_merchants where id = p_order.merchant_id);
  v_country text := coalesce((select country_code from public.users where user_id = p_order.buyer_user_id), 'CN');
  v_business constant text := 'mall_' || p_product.product_type;
  v_posting_id uuid;
begin
  v_posting_id := private.split_revenue(
    p_order.buyer_user_id, v_business, p_order.total_quon,
    jsonb_build_object('creator', v_seller_id, 'merchant', v_seller_id),
    v_country, 'mall-' || p_order.id, 'mall_orders', p_order.id);

  update public.mall_orders
  set payment_status = 'paid',
      title = p_product.title,
      fulfillment_status = case p_product.product_type when 'digital' then 'auto_completed' else 'pending' end,
      buyer_country_code = v_country,
      rpc_distribute_log_id = v_posting_id,
      seller_quon = private.share_by_rule(
        v_business, case p_product.product_type when 'digital' then 'creator' else 'merchant' end,
        p_order.total_quon),
      paid_at = now()
  where id = p_order.id;

  -- Nothing else tells a shop what to send, and to whom.
  if p_product.product_type = 'physical' then
    perform private.tell_as_my_ai(
      v_seller_id,
      format('📦 Zumi:%s has bought "%s" for %s Quon. Write to them to agree on the delivery.',
             zumi_number, p_product.title, trim_scale(p_order.total_quon)),
      format('📦 Zumi:%s 购买了「%s」（%s Quon）。请联系买家确认收货地址。',
             zumi_number, p_product.title, trim_scale(p_order.total_quon)),
      private.page_button('Write to them', '联系买家', '/home/messages/chat/new?to=' || zumi_number))
    from public.users where user_id = p_order.buyer_user_id;
  end if;
  return v_posting_id;
end;
$$;

-- The arguments say what the buyer believes; each must agree with the rows, or is not used at all.
create function public.distribute_revenue_atomic(
  p_user_id uuid,
  p_business_key text,
  p_gross_amount numeric,
  p_country_code text,
  p_idempotency_key text,
  p_metadata jsonb,
  p_recipient_zumi_number text default null
) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_order public.mall_orders;
  v_item public.mall_order_items;
  v_product public.mall_products;
begin
  perform private.lock_spender(auth.uid());
  if pg_input_is_valid(p_metadata ->> 'order_id', 'uuid') then
    -- The order's id is the purchase's key, and a paid order answers a repeat.
    perform private.begin_deed(auth.uid(), (p_metadata ->> 'order_id')::uuid::text, 'mall order');
    select * into v_order from public.mall_orders
    where id = (p_metadata ->> 'order_id')::uuid and buyer_user_id = auth.uid() and buyer_user_id = p_user_id
    for no key update;
  end if;
  if v_order.id is null or p_idempotency_key is distinct from 'mall-' || v_order.id then
    raise 'order_not_found';
  end if;
  if v_order.payment_status = 'paid' then
    return jsonb_build_object('log_id', v_order.rpc_distribute_log_id);
  end if;
  if v_order.payment_status <> 'pending' then
    raise 'order_closed';
  end if;

  select * into v_item from public.mall_order_items where order_id = v_order.id;
  -- Shared, so that the seller can neither unlist nor reprice it under the payment.
  select * into v_product from public.mall_products
  where id = v_item.product_id and merchant_id = v_order.merchant_id and status = 'active'
  for share;
  if not found then
    raise 'not_on_sale';
  end if;
  if (
    v_product.price_quon = all (array[v_item.unit_price_quon, v_item.subtotal_quon, v_order.total_quon, p_gross_amount])
  ) is not true then
    raise 'price_changed';
  end if;
  -- The seller may have described it anew since the buyer read of it.
  if not p_metadata @> jsonb_build_object('title', v_product.title, 'description', v_product.description) then
    raise 'product_changed';
  end if;
  if p_business_key is distinct from 'mall_' || v_product.product_type then
    raise 'wrong_business';
  end if;

  -- A second copy gains its buyer nothing, so they are asked first.
  if v_product.product_type = 'digital' and p_metadata ->> 'buys_again' is distinct from 'true' and exists (
    select from public.mall_orders earlier join public.mall_order_items item on item.order_id = earlier.id
    where earlier.buyer_user_id = auth.uid() and earlier.payment_status = 'paid' and item.product_id = v_product.id
  ) then
    raise 'already_owned';
  end if;

  return jsonb_build_object('log_id', private.settle_mall_order(v_order, v_product));
end;
$$;

-- A purchase whose reply was lost, and which turned out not to have been made, leaves no open order.
create function private.close_given_up_order() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.mall_orders set payment_status = 'failed'
  where id = new.key::uuid and buyer_user_id = new.user_id and payment_status = 'pending';
  return null;
end;
$$;

create trigger close_order after insert on private.deeds
  for each row when (new.status = 'given_up' and pg_input_is_valid(new.key, 'uuid'))
  execute function private.close_given_up_order();

grant execute on function public.distribute_revenue_atomic(uuid, text, numeric, text, text, jsonb, text)
  to authenticated;
