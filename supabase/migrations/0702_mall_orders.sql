-- Orders. The buyer's client writes them, so nothing in them is believed until it is paid.

create table public.mall_orders (
  id uuid primary key default gen_random_uuid(),
  buyer_user_id uuid not null references public.users,
  merchant_id uuid not null references public.mall_merchants,
  total_quon numeric(14, 4) not null check (total_quon > 0 and total_quon <> 'NaN'),
  is_ios_iap boolean not null default false,
  payment_status text not null default 'pending' check (payment_status in ('pending', 'paid', 'failed', 'refunded')),
  fulfillment_status text not null default 'pending' check (length(fulfillment_status) <= 32),
  buyer_country_code text not null default 'CN' check (buyer_country_code ~ '^[A-Z]{2}$')
    check (length(buyer_country_code) = 2),
  -- The work's, at payment.
  title text check (length(title) <= 80),
  -- The posting that paid the order.
  rpc_distribute_log_id uuid references private.money_postings,
  -- What the seller got of it.
  seller_quon numeric(14, 4),
  paid_at timestamptz,
  created_at timestamptz not null default now()
);

create index on public.mall_orders (buyer_user_id, created_at desc);
create index on public.mall_orders (merchant_id, payment_status, created_at desc);
create index on public.mall_orders (rpc_distribute_log_id);

-- A client reports how it thinks the payment went. It can give up a pending order; all else is ignored.
create function private.only_give_up_order() returns trigger
language plpgsql set search_path = '' as $$
begin
  if old.payment_status = 'pending' and new.payment_status = 'failed' then
    old.payment_status := 'failed';
  end if;
  return old;
end;
$$;

create trigger only_give_up_order before update on public.mall_orders
  for each row when (current_user = 'authenticated') execute function private.only_give_up_order();

alter table public.mall_orders enable row level security;
call private.limit_inserts('public.mall_orders', 100, '1 hour');

grant
  select,
  insert (id, buyer_user_id, merchant_id, total_quon, is_ios_iap, payment_status, fulfillment_status, buyer_country_code),
  update,
  delete
on public.mall_orders to authenticated;

create policy "The buyer, the seller and platform administrators read an order" on public.mall_orders
  for select to authenticated
  using (
    buyer_user_id = (select auth.uid())
    or merchant_id in (select private.my_shop_ids())
    or (select private.administers_module('shops'))
  );

create policy "Buyers place pending orders" on public.mall_orders
  for insert to authenticated
  with check (
    buyer_user_id = (select auth.uid())
    and payment_status = 'pending' and fulfillment_status = 'pending' and not is_ios_iap
  );

create policy "Buyers report on their orders" on public.mall_orders
  for update to authenticated using (buyer_user_id = (select auth.uid()));

create policy "Buyers withdraw a pending order" on public.mall_orders
  for delete to authenticated using (buyer_user_id = (select auth.uid()) and payment_status = 'pending');

-- The computed column `recipient`: the number of whoever waits for goods, for the seller to write to.
create function public.recipient(public.mall_orders) returns text
language sql stable set search_path = '' as $$
  select zumi_number from private.seen_people
  where user_id = $1.buyer_user_id and $1.payment_status = 'paid' and $1.fulfillment_status = 'pending';
$$;

grant execute on function public.recipient to authenticated;

create table public.mall_order_items (
  order_id uuid primary key references public.mall_orders on delete cascade,
  product_id uuid not null references public.mall_products,
  quantity integer not null default 1 check (quantity = 1),
  unit_price_quon numeric(14, 4) not null,
  subtotal_quon numeric(14, 4) not null
);

create index on public.mall_order_items (product_id);

alter table public.mall_order_items enable row level security;
call private.limit_inserts('public.mall_order_items', 100, '1 hour');

grant select, insert on public.mall_order_items to authenticated;

create policy "Whoever reads an order reads its item" on public.mall_order_items
  for select to authenticated using (exists (select from public.mall_orders where id = order_id));

-- An order has one item, so one that has been paid takes no other.
create policy "Buyers fill their orders" on public.mall_order_items
  for insert to authenticated
  with check (exists (select from public.mall_orders where id = order_id and buyer_user_id = (select auth.uid())));

create function private.my_bought_products() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select product_id from public.mall_order_items join public.mall_orders on id = order_id
  where buyer_user_id = auth.uid() and payment_status = 'paid';
$$;

grant execute on function private.my_bought_products to authenticated;

create policy "Buyers read what they have bought" on public.mall_products
  for select to authenticated using (id in (select private.my_bought_products()));

create policy "Buyers open what they have bought" on public.mall_product_files
  for select to authenticated using (product_id in (select private.my_bought_products()));

-- Without what the owner bought.
create function public.mall_shop_sold_count(p_merchant_id uuid) returns integer
language sql stable security definer set search_path = '' as $$
  select count(*)
  from public.mall_orders sale join public.mall_merchants shop on shop.id = sale.merchant_id
  where shop.id = p_merchant_id and payment_status = 'paid' and buyer_user_id <> shop.user_id;
$$;

grant execute on function public.mall_shop_sold_count(uuid) to anon, authenticated;

-- What the caller's shops have sold. Each sale was divided by the rule of its day.
create function public.my_mall_sales() returns table (orders integer, gross numeric, net numeric)
language sql stable set search_path = '' as $$
  select count(*), coalesce(trim_scale(sum(total_quon)), 0), coalesce(trunc(sum(seller_quon), 2), 0)
  from public.mall_orders sale join public.mall_merchants shop on shop.id = sale.merchant_id
  where shop.user_id = auth.uid() and payment_status = 'paid';
$$;

grant execute on function public.my_mall_sales to authenticated;
