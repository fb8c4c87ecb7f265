-- A payout that was made outside the platform, for Quon that a business party held.

create table public.business_settlements (
  id uuid primary key,
  posting_id uuid not null unique references private.money_postings,
  admin_user_id uuid references auth.users on delete set null,
  recipient_user_id uuid not null references public.users,
  recipient_role text not null check (recipient_role in ('creator', 'merchant', 'contestant', 'streamer', 'other')),
  amount_quon numeric(20, 4) not null,
  currency text not null check (currency in ('QUON', 'RMB', 'USD', 'AUD')),
  amount_currency numeric(20, 2),
  exchange_rate numeric check (exchange_rate between 0.0001 and 1000000),
  payment_method text not null
    check (payment_method in ('bank_transfer', 'alipay', 'wechat', 'paypal', 'quon_internal')),
  payment_reference text check (length(payment_reference) <= 200),
  note text check (length(note) <= 200),
  created_at timestamptz not null default now(),

  constraint converted_if_fiat check (
    case when currency = 'QUON' then num_nonnulls(amount_currency, exchange_rate) = 0
    else (abs(amount_currency - amount_quon * exchange_rate) <= 0.01) is true end
  )
);

create index on public.business_settlements (admin_user_id);
-- One reference is copied in many spellings: "INV-204", "inv 204".
create function private.reference_key(p_reference text) returns text
language sql immutable set search_path = '' as $$
  select lower(regexp_replace(normalize(p_reference, nfkc), '[\s[:punct:]]', '', 'g'));
$$;

create index on public.business_settlements (recipient_user_id, private.reference_key(payment_reference));
create index on public.business_settlements (recipient_user_id, created_at);

alter table public.business_settlements enable row level security;

grant select on public.business_settlements to authenticated;

create policy "Platform administrators read the settlements" on public.business_settlements
  for select to authenticated using ((select private.administers_module('finance')));

-- Gives the settlement's id; for a repeated key, the first one's. Where the recipient has a settlement with this
-- reference, perhaps a colleague's, the operator must have seen the newest, and names it as `p_earlier_id`. Not every
-- payout has a reference, so they must also have seen the recipient's newest settlement of all, `p_newest_id`.
create function public.settle_business_payout(
  p_admin_user_id uuid,
  p_recipient_user_id uuid,
  p_recipient_role text,
  p_amount_quon numeric,
  p_currency text,
  p_payment_method text,
  p_idempotency_key text,
  p_amount_currency numeric default null,
  p_payment_reference text default null,
  p_exchange_rate numeric default null,
  p_note text default null,
  p_earlier_id uuid default null,
  p_newest_id uuid default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_deed record;
  v_reference constant text := nullif(btrim(p_payment_reference), '');
  v_earlier public.business_settlements;
  v_newest public.business_settlements;
  v_settlement public.business_settlements;
begin
  perform private.require_operator('finance');
  if p_admin_user_id is distinct from auth.uid() then
    raise 'not_platform_admin';
  elsif (p_amount_quon > 0) is not true then
    raise 'invalid_amount';
  elsif p_currency <> 'QUON' and v_reference is null then
    raise 'reference_required';
  elsif (length(p_idempotency_key) between 1 and 200) is not true then
    raise 'invalid_key';
  end if;

  -- Two operators may hold the same bank statement.
  perform private.lock_spender(p_recipient_user_id);
  v_deed := private.begin_deed(
    p_admin_user_id, p_idempotency_key, format('settlement of %s with %s', trim_scale(p_amount_quon), p_recipient_user_id));
  if v_deed.repeated then
    return v_deed.id;
  end if;

  select * into v_earlier from public.business_settlements
  where recipient_user_id = p_recipient_user_id and private.reference_key(payment_reference) = private.reference_key(v_reference)
  order by created_at desc
  limit 1;
  if found and v_earlier.id is distinct from p_earlier_id then
    raise 'reference_used'
      using detail = jsonb_build_object('id', v_earlier.id, 'quon', v_earlier.amount_quon, 'at', v_earlier.created_at);
  end if;

  select * into v_newest from public.business_settlements
  where recipient_user_id = p_recipient_user_id
  order by created_at desc
  limit 1;
  if found and v_newest.id is distinct from p_newest_id and v_newest.id is distinct from p_earlier_id then
    raise 'settled_meanwhile'
      using detail = jsonb_build_object('id', v_newest.id, 'quon', v_newest.amount_quon, 'at', v_newest.created_at);
  end if;

  insert into public.business_settlements (
    id, posting_id, admin_user_id, recipient_user_id, recipient_role, amount_quon,
    currency, amount_currency, exchange_rate, payment_method, payment_reference, note
  ) values (
    v_deed.id,
    private.post_money(
      'deed:' || v_deed.id,
      array[
        private.quon_leg(p_recipient_user_id, 'main', -p_amount_quon, 'business_settlement'),
        private.quon_leg(null, 'outside', p_amount_quon, 'business_settlement')],
      ('business_settlements', v_deed.id, null)),
    p_admin_user_id, p_recipient_user_id, p_recipient_role, p_amount_quon,
    p_currency, p_amount_currency, p_exchange_rate, p_payment_method, v_reference, p_note
  )
  returning * into v_settlement;
  perform private.audit(
    p_admin_user_id, 'business_payout_settled', 'business_settlements', v_deed.id::text, null, to_jsonb(v_settlement));
  perform private.tell_as_my_ai(
    p_recipient_user_id,
    format('🏦 %s Quon left your wallet for a settlement that our team has made with you.', trim_scale(p_amount_quon)),
    format('🏦 我们已与你结算，从你的钱包扣除 %s Quon。', trim_scale(p_amount_quon)));
  return v_deed.id;
end;
$$;

-- Whoever holds Quon and matches the search by name or number: the treasury's pools, then the richest. `found` is how many
-- there are in all, and `disputed_quon` how much may come from card payments whose money went back.
create function public.settlement_recipients(p_search text)
returns table (
  user_id uuid, zumi_number text, display_name text, avatar_url text, quon_balance numeric, disputed_quon numeric,
  newest jsonb, found bigint
)
language sql stable security definer set search_path = '' as $$
  select private.require_operator('finance');
  select
    wallet.user_id, account.zumi_number, profile.display_name, profile.avatar_url, wallet.quon_balance,
    least(coalesce(disputed.amount, 0), wallet.quon_balance),
    (
      select jsonb_build_object('id', id, 'quon', amount_quon, 'at', created_at) from public.business_settlements
      where recipient_user_id = wallet.user_id order by created_at desc limit 1
    ),
    count(*) over ()
  from public.user_wallets as wallet
  join public.users as account using (user_id)
  left join public.user_profiles as profile using (user_id)
  left join public.treasury_pools as pool using (user_id)
  left join private.disputed_quon() as disputed using (user_id)
  where wallet.quon_balance > 0
    and strpos(lower(concat_ws(' ', account.zumi_number, profile.display_name)), lower(btrim(p_search))) > 0
  order by pool.user_id is null, wallet.quon_balance desc, account.zumi_number
  limit 100;
$$;

grant execute on function public.settle_business_payout, public.settlement_recipients to authenticated;
