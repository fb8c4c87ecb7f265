-- A red packet waits in escrow until its recipient opens it or its time is up.

-- Empties a pending packet that the caller has locked, and gives its new status.
create function private.settle_red_packet(p_packet public.wallet_transfers) returns text
language plpgsql set search_path = '' as $$
declare
  v_in_time boolean := p_packet.expires_at > now();
  v_status text := case when v_in_time then 'claimed' else 'expired_refunded' end;
  v_kind text := case when v_in_time then 'claim_redpacket' else 'redpacket_refund' end;
  v_receiver uuid := case when v_in_time then p_packet.to_user_id else p_packet.from_user_id end;
begin
  -- Claim and refund share a key, so the book itself admits only one of them.
  perform private.post_money(
    'redpacket:' || p_packet.id,
    array[
      private.quon_leg(null, 'escrow', -p_packet.amount, v_kind),
      private.quon_leg(v_receiver, 'main', p_packet.amount, v_kind)],
    ('wallet_transfers', p_packet.id, p_packet.message)
  );
  update public.wallet_transfers
  set status = v_status, claimed_by = case when v_in_time then to_user_id end
  where id = p_packet.id;
  return v_status;
end;
$$;

-- Gives 'claimed' or 'expired_refunded', also to a repeat. A late claim is no exception, which would undo its refund.
create function private.claim_red_packet(p_key text, p_user_id uuid, p_transfer_id uuid) returns text
language plpgsql set search_path = '' as $$
declare
  v_packet public.wallet_transfers;
begin
  perform private.begin_deed(p_user_id, p_key, 'red packet ' || p_transfer_id);
  select * into v_packet from public.wallet_transfers
  where id = p_transfer_id and kind = 'redpacket' and to_user_id = p_user_id
  for no key update;

  if not found then
    raise 'not_your_red_packet';
  elsif v_packet.status = 'pending_claim' then
    -- Its Quon may be what the sender's wallet was frozen for. Once its time is up, it goes back there.
    if v_packet.expires_at > now() and private.is_wallet_frozen(v_packet.from_user_id) then
      raise 'packet_on_hold';
    end if;
    return private.settle_red_packet(v_packet);
  end if;
  return v_packet.status;
end;
$$;

create function private.refund_expired_red_packets() returns void
language plpgsql set search_path = '' as $$
declare
  -- A bounded batch, because the senders' accounts stay locked until it is done.
  v_packets public.wallet_transfers[] := array(
    select packet from public.wallet_transfers packet
    where status = 'pending_claim' and expires_at <= now()
    order by expires_at limit 500
    for no key update skip locked
  );
  v_packet public.wallet_transfers;
begin
  perform private.lock_accounts_of(array(select from_user_id from unnest(v_packets)));
  foreach v_packet in array v_packets loop
    perform private.settle_red_packet(v_packet);
  end loop;
end;
$$;

insert into private.jobs (name, every, function_name)
values ('refund-expired-red-packets', '1 minute', 'private.refund_expired_red_packets');
