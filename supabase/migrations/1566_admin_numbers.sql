-- The operators' side of the number market: tiers, the platform's stock, auctions and trade freezes.

grant update (base_price_usd, required_kyc_level, auction_only, supports_quon) on public.number_tiers to authenticated;

create policy "Platform administrators change a tier" on public.number_tiers
  for update to authenticated using ((select private.administers_module('users')));

-- Puts a reserved number on sale at its tier's base price, and gives that price.
create function public.sell_reserved_number(p_number text) returns numeric
language plpgsql security definer set search_path = '' as $$
declare
  v_row public.number_marketplace;
  v_price numeric;
begin
  perform private.require_operator('users');
  select * into v_row from public.number_marketplace where zumi_number = p_number for no key update;
  perform private.refuse_if_benefit_number(p_number);
  perform private.refuse_if_tied_up(v_row);
  if v_row.holder_user_id is not null then
    raise 'number_is_held';
  -- The market would refuse every buyer, and the number would have left the pool for nothing.
  elsif (select auction_only or v_row.premium_level = 'S' from public.number_tiers where tier_level = v_row.tier_level) then
    raise 'tier_requires_auction';
  end if;

  update public.number_reserved_pool pool set status = 'listed', released_at = now()
  where zumi_number = p_number and status = 'reserved'
  returning (select base_price_usd from public.number_tiers where tier_level = pool.tier_level) into v_price;
  if not found then
    raise 'not_reserved';
  elsif (v_price > 0) is not true then
    raise 'price_required';
  end if;

  update public.number_marketplace set status = 'active', sale_type = 'fixed', price = v_price, listed_at = now()
  where id = v_row.id;
  return v_price;
end;
$$;

create function public.start_number_auction(
  p_number text, p_price numeric, p_hours numeric, p_judicial boolean, p_notes text default null,
  p_key text default gen_random_uuid()
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_deed record;
begin
  perform private.require_operator('users');
  v_deed := private.begin_deed(auth.uid(), p_key, 'auction of ' || p_number);
  if v_deed.repeated then
    return v_deed.id;
  elsif (p_price >= 0.01) is not true then
    raise 'price_required';
  elsif (p_hours > 0 and p_hours <= 24 * 365) is not true then
    raise 'invalid_duration';
  end if;

  -- The table's trigger locks the number, refuses one that is tied up or held, takes it out of the pool and tells its tier.
  insert into public.number_auctions (
    id, zumi_number, starting_price_usd, current_price_usd, deposit_required_usd,
    ends_at, status, initiated_by, notes
  ) values (
    v_deed.id, p_number, p_price, p_price, greatest(50, p_price * 0.1),
    now() + p_hours * interval '1 hour', 'active', case when p_judicial then 'judicial' else 'platform' end, p_notes
  );
  return v_deed.id;
end;
$$;

grant execute on function public.sell_reserved_number, public.start_number_auction to authenticated;

grant update (status) on public.number_auctions to authenticated;

create policy "Platform administrators cancel an open auction" on public.number_auctions
  for update to authenticated
  using (status in ('pending', 'active') and (select private.administers_module('users')))
  with check (status = 'cancelled');

grant insert (id, user_id, reason, scope, is_permanent, frozen_until), update (lifted_at)
  on public.user_trade_freezes to authenticated;

create trigger insert_once before insert on public.user_trade_freezes
  for each row when (current_user = 'authenticated') execute function private.insert_once();

create policy "Platform administrators freeze trading" on public.user_trade_freezes
  for insert to authenticated with check ((select private.administers_module('users')));

create policy "Platform administrators lift a freeze" on public.user_trade_freezes
  for update to authenticated
  using (lifted_at is null and (select private.administers_module('users')))
  with check (lifted_at is not null);
