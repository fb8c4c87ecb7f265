-- What screens read of the book. They are tables because screens subscribe to them, and `post_money`
-- writes them in the posting's own transaction.

create table public.user_wallets (
  user_id uuid primary key references public.users on delete cascade,
  quon_balance numeric(20, 4) not null default 0,
  -- Includes `frozen_usd`, the part that is held as a deposit.
  usd_balance numeric(20, 4) not null default 0,
  -- Held for one number's purchase, and not in `quon_balance`, which can be spent on anything.
  frozen_quon numeric(20, 4) not null default 0,
  frozen_usd numeric(20, 4) not null default 0,
  updated_at timestamptz not null default now()
);

-- The same figures, and whether the owner may spend at all.
create table public.quon_wallets (
  like public.user_wallets including all,
  -- An operator sets it by hand.
  status text not null default 'active' check (status in ('active', 'frozen')),
  -- The wallet is frozen too while an operator looks into a card payment whose money went back.
  under_review boolean not null default false,
  foreign key (user_id) references public.users on delete cascade
);

-- No row until the first top-up.
create table public.ai_execution_wallets (
  user_id uuid primary key references public.users on delete cascade,
  ai_id text not null,
  balance numeric(20, 4) not null,
  -- Spent in the UTC day and month of the latest charge.
  daily_used numeric(20, 4) not null default 0,
  monthly_used numeric(20, 4) not null default 0,
  killed_at timestamptz,
  paused boolean not null default false,
  paused_reason text,
  paused_until timestamptz,
  updated_at timestamptz not null default now()
);

-- One row per Quon entry of a main account, under the entry's id.
create table public.quon_wallet_ledger (
  id uuid primary key,
  user_id uuid not null,
  posting_id uuid not null,
  type text not null,
  direction text not null check (direction in ('in', 'out')),
  amount numeric(20, 4) not null check (amount > 0),
  balance_after numeric(20, 4) not null,
  note text,
  ref_table text,
  ref_id uuid,
  idempotency_key text not null,
  -- Set when the posting went straight from one wallet to one other.
  counterparty_from_user_id uuid,
  counterparty_from_scope text,
  counterparty_to_user_id uuid,
  counterparty_to_scope text,
  created_at timestamptz not null,

  -- Histories are read, and paged, in this order.
  unique (user_id, created_at)
);

create table public.ai_execution_wallet_ledger (like public.quon_wallet_ledger including all);

-- Apart from the Quon, which the pools' public ledger and the treasury add up.
create table public.usd_wallet_ledger (like public.quon_wallet_ledger including all);

do $$
declare
  v_mirror text;
begin
  foreach v_mirror in array array[
    'user_wallets', 'quon_wallets', 'ai_execution_wallets',
    'quon_wallet_ledger', 'ai_execution_wallet_ledger', 'usd_wallet_ledger'
  ] loop
    execute format($ddl$
      alter table public.%1$I enable row level security;
      grant select on public.%1$I to authenticated;
      create policy "Owners and platform administrators read" on public.%1$I
        for select to authenticated
        using (user_id = (select auth.uid()) or (select private.administers_module('finance')));
      alter publication supabase_realtime add table public.%1$I;
    $ddl$, v_mirror);
  end loop;
end $$;

create function private.open_wallet(p_user_id uuid) returns void
language sql set search_path = '' as $$
  insert into private.money_accounts (owner_id, purpose, currency)
  values
    (p_user_id, 'main', 'Quon'), (p_user_id, 'main', 'USD'), (p_user_id, 'ai', 'Quon'),
    (p_user_id, 'held', 'Quon'), (p_user_id, 'held', 'USD');
  insert into public.user_wallets (user_id) values (p_user_id);
  insert into public.quon_wallets (user_id) values (p_user_id);
$$;

create function private.open_wallet_of_new_user() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.open_wallet(new.user_id);
  return null;
end;
$$;

create trigger open_wallet after insert on public.users
  for each row execute function private.open_wallet_of_new_user();

select private.open_wallet(user_id) from public.users;

create function private.mirror_balance(p_account private.money_accounts) returns void
language plpgsql set search_path = '' as $$
declare
  v_quon numeric;
  v_usd numeric;
  v_held_quon numeric;
  v_held_usd numeric;
begin
  if p_account.purpose = 'ai' then
    insert into public.ai_execution_wallets (user_id, ai_id, balance)
    select user_id, zumi_number || '*', p_account.balance from public.users where user_id = p_account.owner_id
    on conflict (user_id) do update set balance = excluded.balance, updated_at = now();
    return;
  end if;

  select
    sum(balance) filter (where purpose = 'main' and currency = 'Quon'),
    sum(balance) filter (where currency = 'USD'),
    sum(balance) filter (where purpose = 'held' and currency = 'Quon'),
    sum(balance) filter (where purpose = 'held' and currency = 'USD')
  into v_quon, v_usd, v_held_quon, v_held_usd
  from private.money_accounts where owner_id = p_account.owner_id;

  update public.user_wallets
  set quon_balance = v_quon, usd_balance = v_usd, frozen_quon = v_held_quon, frozen_usd = v_held_usd, updated_at = now()
  where user_id = p_account.owner_id;
  update public.quon_wallets
  set quon_balance = v_quon, usd_balance = v_usd, frozen_quon = v_held_quon, frozen_usd = v_held_usd, updated_at = now()
  where user_id = p_account.owner_id;
end;
$$;

create function private.mirror_posting(p_posting private.money_postings) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.mirror_balance(account)
  from private.money_accounts account
  where owner_id is not null
    and id in (select account_id from private.money_entries where posting_id = p_posting.id);

  with leg as (
    select entry.*, account.owner_id, account.purpose, account.currency
    from private.money_entries entry
    join private.money_accounts account on account.id = entry.account_id
    where entry.posting_id = p_posting.id
  ), parties as (
    select
      payer.owner_id as from_user_id, payer.purpose as from_scope,
      payee.owner_id as to_user_id, payee.purpose as to_scope
    from leg payer, leg payee
    where payer.amount < 0 and payee.amount > 0
      and (select count(*) = 2 and count(owner_id) = 2 from leg)
  ), line as (
    select
      leg.purpose,
      leg.currency,
      (
        leg.id, leg.owner_id, p_posting.id, leg.kind,
        case when leg.amount > 0 then 'in' else 'out' end, abs(leg.amount), leg.balance_after,
        told.note, told.ref_table, told.ref_id, coalesce(told.idempotency_key, leg.id::text),
        parties.from_user_id, parties.from_scope, parties.to_user_id, parties.to_scope, leg.created_at
      )::public.quon_wallet_ledger as ledger_row
    from leg left join parties on true
    -- A referrer knows who their members are, and learns only that one has paid, not for what.
    left join (select p_posting.*) as told on leg.kind <> 'referral_share'
  ), main_lines as (
    insert into public.quon_wallet_ledger select (ledger_row).* from line where purpose = 'main' and currency = 'Quon'
  ), usd_lines as (
    insert into public.usd_wallet_ledger select (ledger_row).* from line where purpose = 'main' and currency = 'USD'
  )
  insert into public.ai_execution_wallet_ledger select (ledger_row).* from line where purpose = 'ai';
end;
$$;

create function private.is_wallet_frozen(p_user_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from public.quon_wallets where user_id = p_user_id and (status = 'frozen' or under_review));
$$;

create function private.refuse_if_frozen(p_user_id uuid) returns void
language plpgsql stable set search_path = '' as $$
begin
  if private.is_wallet_frozen(p_user_id) then
    raise 'wallet_frozen';
  end if;
end;
$$;
