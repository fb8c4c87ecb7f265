-- Whether a number can be bought, and for how much. Quotes and charges both come from here.

create type private.number_price as (
  base_price_usd numeric,
  fee_pct numeric,
  fee_amount_usd numeric,
  buyer_total_usd numeric,
  holding_fee_usd numeric, -- what the seller still owes
  seller_net_usd numeric,
  quon_marketplace_discount numeric,
  quon_per_usd numeric,
  price_quon numeric
);

-- In a resale the buyer and the seller each pay the fee, and the seller's open holding fee is paid from the price.
-- Quon's discount is off the price alone and rounded down, so that nobody earns by selling to a second account.
create function private.price_number(p_price numeric, p_tier integer, p_resold_number text)
returns private.number_price
language sql stable set search_path = '' as $$
  select price, rate, fee, price + fee, owed, price - fee - owed, discount, private.quon_per_usd(),
    ceil((price + fee - trunc(price * (1 - discount), 2)) * private.quon_per_usd() * 100) / 100
  from round(p_price, 2) as price,
    (select case when p_resold_number is null then 0 else 0.05 end) as fees (rate),
    round(price * rate, 2) as fee,
    private.owed_holding_fee(p_resold_number) as owed,
    (select case when supports_quon then 0.9 else 1 end from public.number_tiers where tier_level = p_tier)
      as tier (discount);
$$;

-- Otherwise a sale for a dollar to one's second account would wipe out the fee.
create function private.refuse_below_holding_fee(p_price private.number_price) returns void
language plpgsql immutable set search_path = '' as $$
begin
  if p_price.seller_net_usd < 0 then
    raise 'holding_fee_not_covered';
  end if;
end;
$$;

-- Why the number cannot be issued for the first time; null when it can.
create function private.first_hand_refusal(p_number text) returns text
language sql stable set search_path = '' as $$
  select case
    when p_number !~ '^[0-9]{11}$' then 'phase_not_opened'
    when listing.status = 'PROCESSING' then 'in_auction'
    when listing.seller_id = 'PLATFORM' then 'in_reserved_pool'
    when private.is_zumi_number_taken(p_number) then 'already_owned'
    when p_number between '21100000000' and '21149999999' then 'legacy_211_reserved'
    when p_number not between '21150000000' and '21999999999' then 'phase_not_opened'
    when (
      select auction_only or value.grade = 'S'
      from private.value_number(p_number) as value join public.number_tiers on tier_level = value.tier
    ) then 'tier_requires_auction'
  end
  from (select) as asked left join public.number_marketplace listing on listing.zumi_number = p_number;
$$;

create function public.rodeve_first_hand_quote(_num text) returns jsonb
language plpgsql stable security definer set search_path = '' as $$
declare
  v_value private.number_value;
  v_reason text;
begin
  if (_num ~ '^[0-9]{11}$') is not true then
    raise 'invalid_number';
  end if;
  v_value := private.value_number(_num);
  v_reason := private.first_hand_refusal(_num);
  return jsonb_build_object(
    'allowed', v_reason is null,
    'reason', v_reason,
    'tier', v_value.tier,
    'score', v_value.score,
    'premium_level', v_value.grade,
    'pattern_tags', v_value.tags,
    'price_usd', v_value.price_usd,
    'base_price_usd', (select base_price_usd from public.number_tiers where tier_level = v_value.tier)
  );
end;
$$;

grant execute on function public.rodeve_first_hand_quote to anon, authenticated;

create type private.number_offer as (
  kind text, -- as in the ownership history
  listing_id uuid,
  seller_id uuid,
  tier integer,
  price private.number_price
);

-- A user's listing, the platform's stock, or a number that is yet to be issued. Refuses any other.
create function private.offer_of_number(p_number text, p_first_hand_only boolean, p_buyer_id uuid default null)
returns private.number_offer
language plpgsql stable set search_path = '' as $$
declare
  v_row public.number_marketplace;
  v_refusal text;
  v_offer private.number_offer;
begin
  select * into v_row from public.number_marketplace where zumi_number = p_number;
  if found then
    -- Such as a buyer whose other tab has bought it.
    if v_row.holder_user_id = p_buyer_id then
      raise 'own_listing';
    end if;
    perform private.refuse_if_tied_up(v_row);
    v_offer.kind := case when v_row.holder_user_id is null then 'platform_sale' else 'user_transfer' end;
    v_refusal := case
      when v_offer.kind = 'user_transfer' and p_first_hand_only then 'already_owned'
      when v_row.status not in ('LISTED', 'active', 'IN_POOL') then 'not_for_sale'
      when v_offer.kind = 'platform_sale' and (
        select auction_only or v_row.premium_level = 'S' from public.number_tiers where tier_level = v_row.tier_level
      ) then 'tier_requires_auction'
    end;
  else
    v_offer.kind := 'first_hand';
    v_refusal := private.first_hand_refusal(p_number);
    select tier, price_usd into v_row.tier_level, v_row.price from private.value_number(p_number);
  end if;

  if v_refusal is not null then
    raise '%', v_refusal;
  elsif coalesce(v_row.price, 0) = 0 then
    raise 'price_pending';
  end if;
  begin
    perform private.check_number_trader(v_row.holder_user_id);
  exception when raise_exception then
    -- Why the seller may not trade is none of the buyer's business.
    raise 'not_for_sale';
  end;
  v_offer.price := private.price_number(
    v_row.price, v_row.tier_level, case v_offer.kind when 'user_transfer' then p_number end);
  perform private.refuse_below_holding_fee(v_offer.price);
  return (v_offer.kind, v_row.id, v_row.holder_user_id, v_row.tier_level, v_offer.price);
end;
$$;

create function private.check_number_purchase(p_buyer_id uuid, p_number text, p_offer private.number_offer)
returns void
language plpgsql stable set search_path = '' as $$
begin
  if p_offer.kind = 'first_hand' and exists (
    select from public.number_ownership_history where to_user_id = p_buyer_id and transaction_type = 'first_hand'
  ) then
    raise 'first_hand_limit';
  end if;
  perform private.check_number_buyer(p_buyer_id, p_number, p_offer.tier);
end;
$$;
