-- Card payments whose money went back although the platform did not return it: the payer disputes one with their bank,
-- or an operator refunds one in the provider's dashboard. What it bought may be long spent, at a friend's shop perhaps,
-- so the payer's wallet is frozen until an operator has looked.

create table private.payment_reversals (
  -- The provider's, and the same each time that it tells of this reversal.
  id text primary key,
  payment_id text not null,
  -- All that had gone back to the card by then; null for a dispute.
  refunded numeric(20, 2),
  -- None if it froze nobody.
  review_id uuid unique references public.kyc_review_queue on delete set null,
  created_at timestamptz not null default now()
);

create index on private.payment_reversals (payment_id);
alter table private.payment_reversals enable row level security;

-- Who paid, and how much the platform has returned itself, having taken back what it was for. A vote's payment is only
-- ever returned if there is no vote.
create view private.card_payers with (security_invoker = true) as
select payment_id, user_id, fiat_amount as amount, fiat_currency as currency, coalesce(refund_amount, 0) as returned
from public.payment_orders where payment_id is not null
union all
select id, voter_id, amount, currency, case when vote_id is null then numeric 'infinity' else 0 end
from private.vote_payments;

-- Brings what My AI's wallet and unopened red packets hold back to the main wallet, the only one that operators see and
-- settle from. It takes the spender's lock, so nothing leaves again before the caller has frozen the wallet.
create function private.bring_quon_home(p_user_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.lock_spender(p_user_id);
  -- "refund-expired-red-packets" does the rest.
  update public.wallet_transfers set expires_at = now()
  where from_user_id = p_user_id and status = 'pending_claim' and expires_at > now();
  perform private.drain_ai_wallet(p_user_id);
end;
$$;

-- Safe to repeat. Each reversal has one review, so one that the provider tells of again does not freeze a wallet that an
-- operator has opened since.
create function private.look_into_reversals(p_payment_id text) returns void
language plpgsql set search_path = '' as $$
declare
  v_reversal private.payment_reversals;
  v_payer private.card_payers;
  v_topup public.payment_orders;
  v_review_id uuid;
begin
  select * into v_payer from private.card_payers where payment_id = p_payment_id;
  if not found then
    return;
  end if;

  for v_reversal in
    select * from private.payment_reversals
    where payment_id = p_payment_id and review_id is null and (refunded > v_payer.returned) is not false
    for update
  loop
    perform private.lock_spender(v_payer.user_id);
    -- Locked before any money moves, as where a top-up is refunded.
    select * into v_topup from public.payment_orders where payment_id = p_payment_id and held_quon > 0 for no key update;
    perform private.bring_quon_home(v_payer.user_id);
    -- It would buy its number once the wallet is open. An operator who took the same Quon from the main wallet would take
    -- it twice, and so is told.
    perform private.return_number_topup(v_topup.id) where v_topup.id is not null;
    insert into public.kyc_review_queue (trigger_event, user_id, reason)
    values (
      case when v_reversal.refunded is null then 'payment_disputed' else 'payment_refunded' end, v_payer.user_id,
      format('Card payment %s of %s %s. The wallet is frozen for it until this is approved.',
             p_payment_id, v_payer.amount, v_payer.currency)
        || coalesce(' Its ' || trim_scale(v_topup.held_quon) || ' Quon held for a number are taken back already.', '')
        -- Or whoever approves it leaves the payer both the money and the Quon.
        || coalesce((
          select format(
            ' It bought %s Quon: approve it only once a settlement has taken them back, as far as the money went back.',
            trim_scale(quon_amount))
          from public.payment_orders where payment_id = p_payment_id and for_number is null
        ), ''))
    returning id into v_review_id;
    update private.payment_reversals set review_id = v_review_id where id = v_reversal.id;

    update public.quon_wallets set under_review = true where user_id = v_payer.user_id and not under_review;
    if found then
      perform private.tell_as_my_ai(
        v_payer.user_id,
        format('🔒 Your card payment of %s %s was disputed or refunded, so your wallet is frozen until we have looked into it. '
               'Please contact support.', v_payer.amount, v_payer.currency),
        format('🔒 你的一笔银行卡付款（%s %s）被提出争议或已退款，钱包已冻结，待我们核实。如有疑问，请联系客服。',
               v_payer.amount, v_payer.currency));
    end if;
  end loop;
end;
$$;

-- Approving a reversal's review opens the wallet, unless another of the user's is open or was not approved, or an operator
-- has frozen it by hand.
create function private.open_reviewed_wallet() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_status text;
begin
  if not exists (select from private.payment_reversals where review_id = new.id) then
    return null;
  end if;
  perform private.lock_spender(new.user_id);
  update public.quon_wallets set under_review = false
  where user_id = new.user_id and under_review and not exists (
    select from private.payment_reversals join public.kyc_review_queue review on review.id = review_id
    where review.user_id = new.user_id and review.status <> 'approved'
  )
  returning status into v_status;
  if v_status = 'active' then
    perform private.tell_as_my_ai(
      new.user_id, '🔓 Your wallet is open again.', '🔓 你的钱包已解冻，可以正常使用了。');
  end if;
  return null;
end;
$$;

create trigger open_wallet after update of status on public.kyc_review_queue
  for each row when (new.status = 'approved') execute function private.open_reviewed_wallet();

-- Who has had how much of a payment's Quon, and since when.
create type private.quon_share as (payment_id text, bought numeric, user_id uuid, since timestamptz, amount numeric);

-- Who may have the Quon of card payments whose money went back, the payer or whoever they had passed it on to, and at most
-- how much of it. Until the payment's review is approved, operators see this before a payout. Honest sellers and friends
-- are among them, so nothing else acts on it. All that one user got in a step is one share: the ways to them are without
-- number. Each step goes on from 300 shares, the largest of every payment first, or a year of rejected payments would lead
-- to everybody, and the list would not open in time.
create function private.disputed_quon() returns table (user_id uuid, amount numeric)
language sql stable set search_path = '' as $$
  with recursive step (number, shares) as (
    select 0, array(
      select distinct (payment_id, quon_amount, topup.user_id, topup.paid_at, quon_amount)::private.quon_share
      from private.payment_reversals reversal
      join public.kyc_review_queue review on review.id = review_id and review.status <> 'approved'
      join public.payment_orders topup using (payment_id)
    )
    union all
    select number + 1, array(
      select (payment_id, bought, owner_id, min(receipt.since), least(bought, sum(least(holder.amount, receipt.amount))))
        ::private.quon_share
      from (
        select * from unnest(shares) where amount >= 1
        order by row_number() over (partition by payment_id order by amount desc), since desc limit 300
      ) as holder cross join lateral (
        select owner_id, min(paid_at) as since, sum(paid.amount) as amount
        from (
          select payee.owner_id, credit.created_at as paid_at, credit.amount
          from private.money_accounts payer
          join private.money_entries debit on debit.account_id = payer.id and debit.amount < 0
          join private.money_entries credit on credit.posting_id = debit.posting_id and credit.amount > 0
          join private.money_accounts payee on payee.id = credit.account_id
          where payer.owner_id = holder.user_id and payer.currency = 'Quon' and payee.currency = 'Quon'
            and debit.created_at >= holder.since
          union all
          select claimed_by, created_at, packet.amount from public.wallet_transfers packet
          where from_user_id = holder.user_id and created_at >= holder.since
        ) as paid
        where owner_id <> holder.user_id and owner_id not in (select pool.user_id from public.treasury_pools pool)
        group by owner_id
      ) as receipt
      group by payment_id, bought, owner_id
    )
    from step where number < 4
  )
  select user_id, sum(amount) from (
    select share.user_id, max(share.amount) as amount from step, unnest(shares) as share
    group by payment_id, share.user_id
  ) as held group by user_id;
$$;
