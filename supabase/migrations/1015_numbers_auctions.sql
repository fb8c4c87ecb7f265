-- The course of an auction. Its status drives everything, whether an operator or the job sets it.
-- An auction's row is locked before its number's.

create function private.take_number_for_auction() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_row public.number_marketplace;
begin
  perform pg_advisory_xact_lock(hashtextextended('number:' || new.zumi_number, 0));
  select * into v_row from public.number_marketplace where zumi_number = new.zumi_number for no key update;
  perform private.refuse_if_benefit_number(new.zumi_number);
  -- The segment of the platform's own pools.
  if new.zumi_number like '0088%' then
    raise 'reserved_segment';
  end if;

  if v_row.id is not null then
    -- Neither an unpaid fee nor a loan shields a number from a court.
    if v_row.status not in ('FROZEN', 'COLLATERAL') then
      perform private.refuse_if_tied_up(v_row);
    end if;
    -- The proceeds are the platform's, so nothing but a court's order takes a number from its holder.
    if v_row.holder_user_id is not null and new.initiated_by <> 'judicial' then
      raise 'number_is_held';
    end if;
  elsif new.zumi_number !~ '^[0-9]{11}$' or private.is_zumi_number_taken(new.zumi_number) then
    raise 'invalid_number';
  else
    perform private.stock_number(new.zumi_number, null);
  end if;

  update public.number_marketplace set status = 'PROCESSING' where zumi_number = new.zumi_number
  returning tier_level into new.tier_level;
  if v_row.holder_user_id is not null then
    perform private.tell_as_my_ai(
      v_row.holder_user_id,
      format('⚖️ Your Zumi:%s is being auctioned by order of a court.', new.zumi_number),
      format('⚖️ 你的 Zumi:%s 正在依法院指令拍卖。', new.zumi_number));
  end if;
  update public.number_reserved_pool set status = 'auctioned', released_at = now()
  where zumi_number = new.zumi_number and status <> 'sold';
  return new;
end;
$$;

create trigger take_number before insert on public.number_auctions
  for each row when (new.status in ('pending', 'active')) execute function private.take_number_for_auction();

-- What `tell_as_my_ai` takes for a button under the line.
create function private.auction_button(p_auction_id uuid) returns jsonb
language plpgsql immutable set search_path = '' as $$
begin
  return private.page_button('See auction', '查看拍卖', '/home/apps/marketplace/auction/' || p_auction_id);
end;
$$;

-- Ends the lead, if anyone has it. The deposit goes back, but that of a winner who cannot pay goes where the price
-- would have gone. Otherwise anyone could spoil an auction for nothing.
create function private.release_leading_bid(p_auction_id uuid, p_status text) returns void
language plpgsql set search_path = '' as $$
declare
  v_number constant text := (select zumi_number from public.number_auctions where id = p_auction_id);
  v_bid public.number_auction_bids;
  v_deposit text;
begin
  update public.number_auction_bids set status = p_status where auction_id = p_auction_id and status = 'active'
  returning * into v_bid;
  if not found then
    return;
  end if;

  perform private.post_money(
    'auction-release:' || v_bid.id,
    array[
      private.usd_leg(v_bid.bidder_id, 'held', -v_bid.deposit_usd, 'deposit_release'),
      private.usd_leg(v_bid.bidder_id, 'main', v_bid.deposit_usd, 'deposit_release')],
    ('number_auction_bids', v_bid.id, null)
  );
  if p_status = 'unpaid' then
    perform private.post_money(
      'auction-forfeit:' || v_bid.id,
      array[
        private.usd_leg(v_bid.bidder_id, 'main', -v_bid.deposit_usd, 'deposit_forfeit'),
        private.usd_leg(private.pool_id('asset'), 'main', v_bid.deposit_usd, 'deposit_forfeit')],
      ('number_auction_bids', v_bid.id, null)
    );
  end if;

  v_deposit := private.usd_text(v_bid.deposit_usd);
  case p_status
    when 'outbid' then
      perform private.tell_as_my_ai(
        v_bid.bidder_id,
        format('🔨 Someone has bid more than you for Zumi:%s. Your deposit of %s is back.', v_number, v_deposit),
        format('🔨 有人对 Zumi:%s 出价更高，你的保证金 %s 已退回。', v_number, v_deposit),
        private.auction_button(p_auction_id));
    when 'cancelled' then
      perform private.tell_as_my_ai(
        v_bid.bidder_id,
        format('🔨 The auction of Zumi:%s was cancelled. Your deposit of %s is back.', v_number, v_deposit),
        format('🔨 Zumi:%s 的拍卖已取消，你的保证金 %s 已退回。', v_number, v_deposit));
    when 'unpaid' then
      perform private.tell_as_my_ai(
        v_bid.bidder_id,
        format('🔨 You won Zumi:%s for %s, but your USD balance was too low. Your deposit of %s is lost.',
               v_number, private.usd_text(v_bid.bid_amount_usd), v_deposit),
        format('🔨 你以 %2$s 竞得 Zumi:%1$s，但 USD 余额不足，保证金 %3$s 不予退还。',
               v_number, private.usd_text(v_bid.bid_amount_usd), v_deposit));
    when 'won' then
      perform private.tell_as_my_ai(
        v_bid.bidder_id,
        format('🔨 You won Zumi:%s. %s was taken from your USD balance. Nobody finds you by it yet: for that, set it as your '
               'benefit number.', v_number, private.usd_text(v_bid.bid_amount_usd)),
        format('🔨 你已竞得 Zumi:%s，已从 USD 余额支付 %s。别人暂时还无法通过它找到你，需先将其设为权益号。',
               v_number, private.usd_text(v_bid.bid_amount_usd)),
        private.page_button('My Zumi Numbers', '我的 Zumi 号', '/home/me/numbers'));
  end case;
end;
$$;

create function private.place_auction_bid(p_key text, p_bidder_id uuid, p_auction_id uuid, p_amount numeric)
returns void
language plpgsql set search_path = '' as $$
declare
  v_deed record;
  v_auction public.number_auctions;
  v_leader_id uuid;
  v_bid public.number_auction_bids;
begin
  v_deed := private.begin_deed(p_bidder_id, p_key, format('bid of %s in %s', trim_scale(p_amount), p_auction_id));
  if v_deed.repeated then
    return;
  end if;

  select * into v_auction from public.number_auctions where id = p_auction_id for no key update;
  select bidder_id into v_leader_id from public.number_auction_bids where auction_id = p_auction_id and status = 'active';

  if (v_auction.status = 'active' and clock_timestamp() between v_auction.starts_at and v_auction.ends_at) is not true then
    raise 'auction_closed';
  elsif v_leader_id = p_bidder_id then
    raise 'already_leading';
  elsif p_amount < v_auction.current_price_usd + v_auction.min_increment_usd then
    raise 'bid_too_low';
  elsif exists (
    select from public.number_auction_bids
    where auction_id = p_auction_id and bidder_id = p_bidder_id and status = 'unpaid'
  ) then
    raise 'won_without_paying';
  end if;
  perform private.check_number_buyer(p_bidder_id, v_auction.zumi_number, v_auction.tier_level);

  perform private.lock_accounts_of(array[p_bidder_id, v_leader_id]);
  perform private.release_leading_bid(p_auction_id, 'outbid');
  insert into public.number_auction_bids (id, auction_id, bidder_id, bidder_label, bid_amount_usd, deposit_usd)
  values (
    v_deed.id, p_auction_id, p_bidder_id, private.bidder_label(p_auction_id, p_bidder_id), p_amount,
    greatest(v_auction.deposit_required_usd, p_amount * 0.1))
  returning * into v_bid;

  perform private.require_usd(p_bidder_id, v_bid.deposit_usd);
  perform private.post_money(
    'auction-deposit:' || v_bid.id,
    array[
      private.usd_leg(p_bidder_id, 'main', -v_bid.deposit_usd, 'deposit_hold'),
      private.usd_leg(p_bidder_id, 'held', v_bid.deposit_usd, 'deposit_hold')],
    ('number_auction_bids', v_bid.id, null)
  );
  update public.number_auctions set current_price_usd = v_bid.bid_amount_usd, bid_count = bid_count + 1
  where id = p_auction_id;
end;
$$;

create function private.sell_to_winner(p_auction public.number_auctions, p_bid public.number_auction_bids)
returns void
language plpgsql set search_path = '' as $$
begin
  perform private.refuse_frozen_trader(p_bid.bidder_id);
  perform private.release_leading_bid(p_auction.id, 'won');
  perform private.post_money(
    'auction-payment:' || p_bid.id,
    array[
      private.usd_leg(p_bid.bidder_id, 'main', -p_bid.bid_amount_usd, 'auction_payment'),
      private.usd_leg(private.pool_id('asset'), 'main', p_bid.bid_amount_usd, 'revenue_share')],
    ('number_auctions', p_auction.id, 'number_market')
  );
  perform private.hand_over_number(p_auction.zumi_number, p_bid.bidder_id, 'auction', p_bid.bid_amount_usd);
end;
$$;

create function private.close_auction() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_row public.number_marketplace;
  v_bid public.number_auction_bids;
begin
  select * into v_row from public.number_marketplace where zumi_number = new.zumi_number for no key update;
  select * into v_bid from public.number_auction_bids where auction_id = new.id and status = 'active';
  perform private.lock_accounts_of(array[v_bid.bidder_id, v_row.holder_user_id, private.pool_id('asset')]);

  if new.status = 'ended' and v_bid.id is not null then
    if v_bid.bid_amount_usd <= v_bid.deposit_usd + (
      select balance from private.money_accounts
      where owner_id = v_bid.bidder_id and purpose = 'main' and currency = 'USD'
    ) then
      perform private.sell_to_winner(new, v_bid);
      if v_row.holder_user_id is not null then
        perform private.tell_as_my_ai(
          v_row.holder_user_id,
          format('⚖️ Your Zumi:%s was auctioned by order of a court, and is no longer yours.', new.zumi_number),
          format('⚖️ 你的 Zumi:%s 已依法院指令拍出，不再归你所有。', new.zumi_number));
      end if;
    else
      perform private.release_leading_bid(new.id, 'unpaid');
      -- It runs again for as long as before, and takes no more bids from that bidder.
      new.status := 'active';
      new.starts_at := now();
      new.ends_at := now() + (old.ends_at - old.starts_at);
      new.current_price_usd := new.starting_price_usd;
      -- Whoever was outbid by money that was not there has left, and would leave the number to a friend of that bidder.
      perform private.tell_as_my_ai(
        bidder_id,
        format('🔨 The winner of Zumi:%s did not pay, so the auction runs again. You can bid anew.', new.zumi_number),
        format('🔨 Zumi:%s 的竞得者未付款，拍卖重新进行，你可以再次出价。', new.zumi_number),
        private.auction_button(new.id))
      from (
        select bidder_id from public.number_auction_bids where auction_id = new.id
        group by bidder_id having bool_and(status <> 'unpaid') order by bidder_id
      ) as earlier;
    end if;
    return new;
  end if;

  perform private.release_leading_bid(new.id, 'cancelled');
  if v_row.holder_user_id is null then
    -- Stock with a price is for sale, and an operator's direct sale is taken back in this way.
    perform private.stock_number(v_row.zumi_number, case when v_row.sale_type <> 'fixed' then v_row.price end);
  else
    update public.number_marketplace
    set status = case
          when exists (select from public.number_loans where zumi_number = new.zumi_number and ended_at is null)
          then 'COLLATERAL'
          when holding_fee_frozen_at is null then 'OWNED'
          else 'FROZEN'
        end,
        sale_type = null, price = null, listed_at = null
    where id = v_row.id;
    perform private.tell_as_my_ai(
      v_row.holder_user_id,
      format('⚖️ The auction of your Zumi:%s has ended without a sale. The number stays yours.', new.zumi_number),
      format('⚖️ 你的 Zumi:%s 未拍出，号码仍归你所有。', new.zumi_number));
  end if;
  return new;
end;
$$;

create trigger close_auction before update of status on public.number_auctions
  for each row when (old.status in ('pending', 'active') and new.status in ('ended', 'cancelled'))
  execute function private.close_auction();

create trigger stay_closed before update of status on public.number_auctions
  for each row when (old.status in ('ended', 'cancelled') and new.status <> old.status)
  execute function private.refuse_write('An auction that is over stays so');

create function private.run_number_auctions() returns void
language plpgsql set search_path = '' as $$
declare
  v_due uuid[];
  v_id uuid;
begin
  update public.number_auctions set status = 'active' where status = 'pending' and starts_at <= now();

  -- Several sales share this transaction, so all their locks are taken first, in the usual order.
  v_due := array(
    select id from public.number_auctions where status = 'active' and ends_at <= now() order by id for no key update);
  perform from public.number_marketplace
  where zumi_number in (select zumi_number from public.number_auctions where id = any (v_due)) for no key update;
  perform private.lock_accounts_of(array(
    select unnest(array[bid.bidder_id, listing.holder_user_id, private.pool_id('asset')])
    from public.number_auctions auction
    join public.number_marketplace listing using (zumi_number)
    left join public.number_auction_bids bid on bid.auction_id = auction.id and bid.status = 'active'
    where auction.id = any (v_due)
  ));

  -- One that cannot end, say because the winner's wallet is frozen, is tried again at the next run.
  foreach v_id in array v_due loop
    begin
      update public.number_auctions set status = 'ended' where id = v_id;
    exception when others then
      raise warning 'auction % could not end: %', v_id, sqlerrm;
    end;
  end loop;
end;
$$;

insert into private.jobs (name, every, function_name)
values ('run-number-auctions', '1 minute', 'private.run_number_auctions');
