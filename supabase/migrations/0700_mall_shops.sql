-- Shops and their followers.

create table public.mall_merchants (
  id uuid primary key default gen_random_uuid(),
  -- A guest has no `users` row, and so no shop.
  user_id uuid not null references public.users on delete cascade,
  -- 'individual_creator', or any kind of business.
  merchant_type text not null check (length(merchant_type) <= 32),
  business_name text not null check (char_length(business_name) between 1 and 80),
  shop_name text check (char_length(shop_name) <= 40),
  shop_bio text check (char_length(shop_bio) <= 500),
  shop_avatar_url text check (length(shop_avatar_url) <= 32000),
  shop_cover_url text check (length(shop_cover_url) <= 32000),
  kyc_status text not null default 'pending' check (length(kyc_status) <= 32),

  -- Kept by the backend.
  shop_zumi_number text unique check (shop_zumi_number ~ '^[0-9]{11}$'),
  creator_zumi_number text,
  enterprise_zumi_number text,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create index on public.mall_merchants (user_id);
create unique index one_creator_shop_per_user on public.mall_merchants (user_id)
  where merchant_type = 'individual_creator';

create trigger touch_updated_at before update on public.mall_merchants
  for each row execute function private.touch_updated_at();

-- A creator's shop goes by its owner's number. A business goes by its own, which leaves the owner's
-- free for a creator shop.
create function private.number_new_shop() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.merchant_type = 'individual_creator' then
    select zumi_number into new.creator_zumi_number from public.users where user_id = new.user_id for share;
  end if;
  new.shop_zumi_number := coalesce(new.creator_zumi_number, new.enterprise_zumi_number);
  return new;
end;
$$;

create trigger number_new_shop before insert on public.mall_merchants
  for each row execute function private.number_new_shop();

create function private.renumber_creator_shop() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.mall_merchants set shop_zumi_number = new.zumi_number, creator_zumi_number = new.zumi_number,
    -- The app opens a shop under its owner's number as its name.
    business_name = replace(business_name, old.zumi_number, new.zumi_number)
  where user_id = new.user_id and merchant_type = 'individual_creator';
  return null;
end;
$$;

create trigger renumber_creator_shop after update of zumi_number on public.users
  for each row execute function private.renumber_creator_shop();

alter table public.mall_merchants enable row level security;
call private.limit_inserts('public.mall_merchants', 20, '1 day');

grant select on public.mall_merchants to anon, authenticated;
grant
  insert (user_id, merchant_type, business_name, kyc_status),
  update (shop_name, shop_bio, shop_avatar_url, shop_cover_url, updated_at)
on public.mall_merchants to authenticated;

create policy "Everyone reads shops" on public.mall_merchants
  for select to anon, authenticated using (true);

create policy "Users open their own creator shop" on public.mall_merchants
  for insert to authenticated
  with check (user_id = (select auth.uid()) and merchant_type = 'individual_creator' and kyc_status = 'pending');

create policy "Owners change their shop's settings" on public.mall_merchants
  for update to authenticated using (user_id = (select auth.uid()));

create function private.my_shop_ids() returns setof uuid
language sql stable set search_path = '' as $$
  select id from public.mall_merchants where user_id = (select auth.uid());
$$;

grant execute on function private.my_shop_ids() to authenticated;

create table public.mall_shop_followers (
  id uuid primary key default gen_random_uuid(),
  follower_user_id uuid not null references public.users on delete cascade,
  shop_merchant_id uuid not null references public.mall_merchants on delete cascade,
  created_at timestamptz not null default now(),
  unique (shop_merchant_id, follower_user_id)
);

create index on public.mall_shop_followers (follower_user_id);

alter table public.mall_shop_followers enable row level security;
call private.limit_inserts('public.mall_shop_followers', 300, '1 hour');

grant select, insert (follower_user_id, shop_merchant_id), delete on public.mall_shop_followers to authenticated;

create policy "Users keep whom they follow" on public.mall_shop_followers
  for all to authenticated using (follower_user_id = (select auth.uid()));

create function public.mall_shop_follower_count(p_merchant_id uuid) returns integer
language sql stable security definer set search_path = '' as $$
  select count(*) from public.mall_shop_followers where shop_merchant_id = p_merchant_id;
$$;

grant execute on function public.mall_shop_follower_count(uuid) to anon, authenticated;
