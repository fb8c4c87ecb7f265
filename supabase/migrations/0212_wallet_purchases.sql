-- Buying Quon with a card. Only the provider's word that an order was paid credits it.

insert into public.admin_config (key, value_num, min_value, unit, description_en, description_cn, category, value_type)
select *, 'payment', 'number' from (values
  ('payment.quon.unit_price_cny', 5, 0.01, 'CNY', 'Price of one Quon', 'Quon 单价'),
  ('payment.quon.min_qty', 1, 1, 'Quon', 'Smallest purchase', '单次购买的最小数量'),
  ('payment.quon.max_qty', 1000, 1, 'Quon', 'Largest purchase', '单次购买的最大数量'),
  ('payment.quon.account_cap', 10000, 0, 'Quon', 'Most that an account may hold after a purchase', '购买后的账户余额上限'),
  ('payment.quon.daily_cap', 2000, 0, 'Quon', 'Most that a user buys per UTC day', '每个 UTC 日的购买上限'),
  ('payment.quon.daily_cap_verified', 10000, 0, 'Quon', 'Most that a verified user buys per UTC day', '已认证用户每个 UTC 日的购买上限'),
  ('payment.quon.monthly_cap', 10000, 0, 'Quon', 'Most that a user buys per UTC month', '每个 UTC 月的购买上限'),
  ('payment.quon.monthly_cap_verified', 50000, 0, 'Quon', 'Most that a verified user buys per UTC month', '已认证用户每个 UTC 月的购买上限')
) as settings;

-- The provider takes an order's total as an integer, in fen.
update public.admin_config set max_value = 20 where key = 'payment.quon.unit_price_cny';

insert into public.admin_config (key, category, value_type, value_json, unit, description_en, description_cn)
values ('payment.quon.quick_amounts', 'payment', 'json', '[10, 50, 100, 500, 1000]', 'Quon',
        'Quantities offered on the purchase page', '购买页面的快捷数量');

create table public.payment_orders (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  quon_amount numeric(20, 4) not null check (quon_amount > 0),
  fiat_amount numeric(20, 2) not null check (fiat_amount > 0),
  fiat_currency text not null,
  status text not null default 'pending'
    check (status in ('pending', 'succeeded', 'cancelled', 'held', 'refunded')),
  -- The provider's checkout session; empty until the provider has answered.
  session_id text unique,
  -- The provider's payment, which it names when the money goes back. Known once it was paid.
  payment_id text unique,
  posting_id uuid unique references private.money_postings
    check ((posting_id is null) = (status in ('pending', 'cancelled'))),
  -- The one number that this Quon may buy. It is held until then, or else goes back to the card.
  for_number text check (length(for_number) = 11),
  held_quon numeric(20, 4) not null default 0 check (held_quon between 0 and quon_amount),
  -- Owed to the card until `refunded_at`.
  refund_amount numeric(20, 2) check (refund_amount between 0 and fiat_amount),
  refunded_at timestamptz,
  created_at timestamptz not null default now(),
  expires_at timestamptz not null,
  paid_at timestamptz
);

create index on public.payment_orders (user_id, created_at);
create index on public.payment_orders (expires_at) where status = 'pending';
create index on public.payment_orders (for_number) where held_quon > 0;
create index on public.payment_orders (id) where refund_amount > 0 and refunded_at is null;

alter table public.payment_orders enable row level security;

grant select on public.payment_orders to authenticated;

create policy "Users read their own orders" on public.payment_orders
  for select to authenticated using (user_id = (select auth.uid()));

-- The payer was shown how much Quon the amount buys, and gets no less if the price has changed since. A caller that names
-- a number bounds the order itself, by what that number costs. It counts towards the monthly cap alone.
create function private.open_payment_order(
  p_user_id uuid, p_quantity numeric, p_amount_cny numeric, p_for_number text default null
) returns public.payment_orders
language plpgsql set search_path = '' as $$
declare
  v_price numeric := private.setting_number('payment.quon.unit_price_cny', 5);
  v_tier text := (select case when kyc_status in ('verified', 'approved') then '_verified' else '' end
                  from public.users where user_id = p_user_id);
  v_held_or_ordered numeric;
  v_today numeric;
  v_this_month numeric;
  v_order public.payment_orders;
begin
  perform private.lock_spender(p_user_id);
  perform private.refuse_if_frozen(p_user_id);

  -- An order that can still be paid counts as bought, or many could be opened and then all be paid.
  select
    private.quon_balance(p_user_id, 'main')
      + coalesce(sum(quon_amount) filter (where for_number is null and status = 'pending'), 0),
    coalesce(sum(quon_amount) filter (
      where for_number is null and (status = 'pending' or paid_at >= date_trunc('day', now(), 'UTC'))), 0),
    coalesce(sum(quon_amount), 0)
  into v_held_or_ordered, v_today, v_this_month
  from public.payment_orders
  where user_id = p_user_id and status <> 'refunded'
    and (paid_at >= date_trunc('month', now(), 'UTC') or (status = 'pending' and expires_at > now()));

  if not exists (select from private.agreement_in_force('quon_purchase_terms', 'en')) then
    raise 'no_terms_in_force';
  elsif private.needs_acceptance(p_user_id, 'quon_purchase_terms') then
    raise 'agreement_required';
  -- A price may be finer than a fen, but a total is not. The client's may be off by a binary hair.
  elsif round(p_quantity * v_price, 2) <> round(p_amount_cny, 6) then
    raise 'price_changed';
  end if;

  if p_for_number is null then
    if p_quantity not between greatest(private.setting_number('payment.quon.min_qty', 1), 1)
      and private.setting_number('payment.quon.max_qty', 1000)
    then
      raise 'quantity_out_of_range';
    elsif v_held_or_ordered + p_quantity > private.setting_number('payment.quon.account_cap', 10000) then
      raise 'account_cap_exceeded';
    elsif v_today + p_quantity > private.setting_number('payment.quon.daily_cap' || v_tier, 2000) then
      raise 'daily_cap_exceeded';
    end if;
  end if;
  if v_this_month + p_quantity > private.setting_number('payment.quon.monthly_cap' || v_tier, 10000) then
    raise 'monthly_cap_exceeded';
  end if;

  insert into public.payment_orders (user_id, quon_amount, fiat_amount, fiat_currency, for_number, expires_at)
  values (p_user_id, p_quantity, p_quantity * v_price, 'CNY', p_for_number, now() + interval '1 hour')
  returning * into v_order;
  return v_order;
end;
$$;

-- Safe to repeat, and gives the order's status. The card has been charged by now, so no cap, freeze or expiry stands
-- in the way.
create function private.credit_payment_order(
  p_order_id uuid, p_paid_amount numeric, p_paid_currency text, p_payment_id text default null
) returns text
language plpgsql set search_path = '' as $$
declare
  v_order public.payment_orders;
  v_is_held boolean;
  v_posting_id uuid;
begin
  select * into strict v_order from public.payment_orders where id = p_order_id for no key update;
  if (v_order.fiat_amount, v_order.fiat_currency) is distinct from (p_paid_amount, p_paid_currency) then
    raise internal_error using message = 'paid_amount_differs';
  elsif v_order.posting_id is not null then
    return v_order.status;
  end if;

  v_is_held := v_order.for_number is not null;
  v_posting_id := private.post_money(
    'payment:' || v_order.id,
    array[
      private.quon_leg(null, 'outside', -v_order.quon_amount, 'quon_purchase'),
      private.quon_leg(
        v_order.user_id, case when v_is_held then 'held' else 'main' end, v_order.quon_amount, 'quon_purchase')],
    ('payment_orders', v_order.id, null)
  );
  update public.payment_orders
  set status = case when v_is_held then 'held' else 'succeeded' end,
      held_quon = case when v_is_held then quon_amount else 0 end,
      posting_id = v_posting_id, payment_id = p_payment_id, paid_at = now()
  where id = p_order_id
  returning status into v_order.status;
  return v_order.status;
end;
$$;

insert into private.jobs (name, every) values ('settle-expired-checkouts', '1 hour');
