-- Quon from one user to another. Every road counts against the same limits.

insert into public.admin_config (key, category, value_type, value_num, min_value, unit, description_en, description_cn)
values
  ('wallet.transfer.min_amount', 'wallet', 'number', 0.01, 0.0001, 'Quon',
   'Smallest transfer or red packet', '单笔转账或红包的最小金额'),
  ('wallet.transfer.single_limit', 'wallet', 'number', 1000, 0, 'Quon',
   'Largest transfer or red packet', '单笔转账或红包的上限'),
  ('wallet.transfer.daily_limit', 'wallet', 'number', 5000, 0, 'Quon',
   'Most that a user sends in transfers and red packets per UTC day', '每个 UTC 日转账与红包的合计上限');

create table public.wallet_transfers (
  id uuid primary key,
  -- 'direct' comes from the transfer page; the other two are confirmed with a code.
  kind text not null check (kind in ('direct', 'transfer', 'redpacket')),
  from_user_id uuid not null references public.users,
  to_user_id uuid not null references public.users check (to_user_id <> from_user_id),
  amount numeric(20, 4) not null check (amount > 0),
  message text,
  status text not null,
  claimed_by uuid check (claimed_by = to_user_id),
  expires_at timestamptz,
  posting_id uuid not null unique references private.money_postings,
  created_at timestamptz not null default now(),

  constraint known_status check (
    case when kind = 'redpacket' then status in ('pending_claim', 'claimed', 'expired_refunded')
    else status = 'succeeded' end
  )
);

create index on public.wallet_transfers (from_user_id, created_at);
create index on public.wallet_transfers (to_user_id, created_at);
create index on public.wallet_transfers (expires_at) where status = 'pending_claim';

alter table public.wallet_transfers enable row level security;

grant select on public.wallet_transfers to authenticated;

create policy "Both parties and platform administrators read a transfer" on public.wallet_transfers
  for select to authenticated
  using (
    (select auth.uid()) in (from_user_id, to_user_id) or (select private.administers_module('finance'))
  );

alter publication supabase_realtime add table public.wallet_transfers;

create function private.check_transfer(p_from uuid, p_to uuid, p_amount numeric) returns void
language plpgsql set search_path = '' as $$
declare
  v_sent_today numeric := (
    select coalesce(sum(amount), 0) from public.wallet_transfers
    where from_user_id = p_from and created_at >= date_trunc('day', now(), 'UTC')
  );
begin
  if p_to = p_from then
    raise 'self_transfer_forbidden';
  elsif not exists (select from public.users where user_id = p_to) then
    raise 'recipient_not_found';
  elsif (p_amount > 0 and p_amount >= private.setting_number('wallet.transfer.min_amount', 0.01)) is not true then
    raise 'amount_too_small';
  elsif p_amount > private.setting_number('wallet.transfer.single_limit', 1000) then
    raise 'amount_exceeds_single_limit';
  elsif p_amount <> round(p_amount, 4) then
    raise 'invalid_amount';
  elsif v_sent_today + p_amount > private.setting_number('wallet.transfer.daily_limit', 5000) then
    raise 'daily_limit_exceeded';
  end if;

  perform private.refuse_if_blocked(p_from, p_to);

  -- The posting decides these two under its locks; here they are an early answer.
  perform private.refuse_if_frozen(p_from);
  if p_amount > private.quon_balance(p_from, 'main') then
    raise 'insufficient_balance';
  end if;
end;
$$;

-- Gives the id of the `wallet_transfers` row; for a repeated key, the first one's.
create function private.send_quon(p_key text, p_kind text, p_from uuid, p_to uuid, p_amount numeric, p_message text)
returns uuid
language plpgsql set search_path = '' as $$
declare
  v_deed record;
  v_legs private.money_leg[];
begin
  perform private.lock_spender(p_from);

  -- With a code or without, it is the same transfer.
  v_deed := private.begin_deed(p_from, p_key, format(
    '%s of %s to %s', case p_kind when 'redpacket' then 'red packet' else 'transfer' end, trim_scale(p_amount), p_to));
  if v_deed.repeated then
    return v_deed.id;
  end if;

  perform private.check_transfer(p_from, p_to, p_amount);
  -- Without the address, whose count is shared: two who pay each other would wait for it and for each other's wallet.
  perform private.count_strangers(p_from, array[p_to], null);

  v_legs := case p_kind
    when 'direct' then array[
      private.quon_leg(p_from, 'main', -p_amount, 'transfer_out'),
      private.quon_leg(p_to, 'main', p_amount, 'transfer_in')]
    when 'transfer' then array[
      private.quon_leg(p_from, 'main', -p_amount, 'send_transfer'),
      private.quon_leg(p_to, 'main', p_amount, 'receive_transfer')]
    when 'redpacket' then array[
      private.quon_leg(p_from, 'main', -p_amount, 'send_redpacket'),
      private.quon_leg(null, 'escrow', p_amount, 'send_redpacket')]
  end;

  insert into public.wallet_transfers (id, kind, from_user_id, to_user_id, amount, message, status, expires_at, posting_id)
  values (
    v_deed.id, p_kind, p_from, p_to, p_amount, p_message,
    case when p_kind = 'redpacket' then 'pending_claim' else 'succeeded' end,
    case when p_kind = 'redpacket' then now() + interval '24 hours' end,
    private.post_money('deed:' || v_deed.id, v_legs, ('wallet_transfers', v_deed.id, p_message))
  );
  return v_deed.id;
end;
$$;

create function public.transfer_quon_atomic(
  p_from_user_id uuid,
  p_to_user_id uuid,
  p_amount numeric,
  p_idempotency_key text,
  p_note text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
begin
  -- A guest has a session but no account.
  if not exists (select from public.users where user_id = p_from_user_id and user_id = auth.uid()) then
    raise insufficient_privilege using message = 'not_the_sender';
  elsif (char_length(p_idempotency_key) between 1 and 200) is not true then
    raise 'invalid_idempotency_key';
  elsif char_length(p_note) > 100 then
    raise 'note_too_long';
  elsif not private.has_met(p_from_user_id, p_to_user_id) then
    raise 'recipient_not_found';
  -- The note reaches the recipient, and a cent buys it.
  elsif private.count_call('transfer:' || p_from_user_id, '1 minute') > 60 then
    raise 'RATE_LIMITED';
  end if;

  return private.send_quon(
    p_idempotency_key, 'direct', p_from_user_id, p_to_user_id, p_amount, nullif(p_note, ''));
end;
$$;

grant execute on function public.transfer_quon_atomic to authenticated;
