-- Compares what screens show (wallets and ledgers) with the book of record. Nothing here changes a balance.

create table public.ledger_reconciliation_log (
  id uuid primary key default gen_random_uuid(),
  run_at timestamptz not null default now(),
  -- "alert" for a wrong balance, "warning" when only the window's movements differ.
  status text not null check (status in ('ok', 'warning', 'alert')),
  triggered_by text not null,
  -- Expected by the entries' amounts, found by how the users' running balances moved.
  expected_credits_usd numeric not null,
  actual_credits_usd numeric not null,
  expected_debits_usd numeric not null,
  actual_debits_usd numeric not null,
  -- The differences of movements and wallets together, none cancelling another.
  discrepancy_usd numeric not null,
  discrepancy_quon numeric not null,
  wallet_sample_size integer not null,
  wallet_mismatch_count integer not null
);

create index on public.ledger_reconciliation_log (run_at desc);

create table public.wallet_balance_mismatches (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  currency text not null,
  wallet_balance numeric not null,
  ledger_balance numeric not null,
  discrepancy numeric not null generated always as (wallet_balance - ledger_balance) stored,
  detected_at timestamptz not null default now(),
  resolved_at timestamptz
);

create index on public.wallet_balance_mismatches (user_id);
create unique index one_open_mismatch on public.wallet_balance_mismatches (user_id, currency) where resolved_at is null;

create table public.ledger_backfill_log (
  id uuid primary key default gen_random_uuid(),
  run_at timestamptz not null default now(),
  source_table text not null,
  source_id uuid not null unique,
  direction text not null check (direction in ('in', 'out')),
  amount numeric not null,
  currency text not null,
  dry_run boolean not null default true
);

do $$
declare
  v_table text;
begin
  foreach v_table in array array['ledger_reconciliation_log', 'wallet_balance_mismatches', 'ledger_backfill_log'] loop
    execute format($ddl$
      alter table public.%1$I enable row level security;
      grant select on public.%1$I to authenticated;
      create policy "Platform administrators read" on public.%1$I
        for select to authenticated using ((select private.administers_module('finance')));
    $ddl$, v_table);
  end loop;
end $$;

-- Every balance that a screen shows, beside the account of the book that it mirrors.
create view private.shown_balances with (security_invoker) as
select account.id as account_id, account.owner_id, account.currency, account.balance as booked, shown.balance
from (
  select user_id, figure.*
  from (
    select user_id, quon_balance, usd_balance, frozen_quon, frozen_usd from public.user_wallets
    union all
    select user_id, quon_balance, usd_balance, frozen_quon, frozen_usd from public.quon_wallets
  ) wallet
  cross join lateral (
    values
      ('main', 'Quon', quon_balance), ('main', 'USD', usd_balance - frozen_usd),
      ('held', 'Quon', frozen_quon), ('held', 'USD', frozen_usd)
  ) figure (purpose, currency, balance)
  union all
  select user_id, 'ai', 'Quon', balance from public.ai_execution_wallets
) shown
join private.money_accounts account
  on (account.owner_id, account.purpose, account.currency) = (shown.user_id, shown.purpose, shown.currency);

-- The users' entries since a time. `shown` is an entry's ledger row; held money has no ledger, so there it is the step of
-- the running balance.
create function private.shown_movements(p_since timestamptz)
returns table (entry_id uuid, currency text, amount numeric, shown numeric)
language sql stable set search_path = '' as $$
  select entry.id, account.currency, entry.amount, case
    when account.purpose = 'held' then entry.balance_after - coalesce((
      select balance_after from private.money_entries
      where account_id = account.id and created_at < entry.created_at order by created_at desc limit 1
    ), 0)
    else (
      select case direction when 'in' then amount else -amount end
      from (
        table public.quon_wallet_ledger union all table public.usd_wallet_ledger
        union all table public.ai_execution_wallet_ledger
      ) ledger
      where id = entry.id
    )
  end
  from private.money_accounts account
  join private.money_entries entry on entry.account_id = account.id and entry.created_at >= p_since
  where account.owner_id is not null and account.last_entry_at >= p_since;
$$;

-- One statement compares everything, so that it sees one moment while money keeps moving.
create function private.reconcile_ledger(p_hours integer, p_sample_size integer, p_triggered_by text, p_dry_run boolean)
returns public.ledger_reconciliation_log
language sql set search_path = '' as $$
  select pg_advisory_xact_lock(hashtext('private.reconcile_ledger'));

  -- Adding up a history is dear, so the sample begins with the wallets that give cause for doubt.
  with sample as (
    select owner_id from private.shown_balances group by owner_id
    order by
      owner_id in (select user_id from public.wallet_balance_mismatches where resolved_at is null) desc,
      bool_or(balance <> booked) desc, random()
    limit p_sample_size
  ), wrong as (
    select distinct on (owner_id, currency) owner_id, currency, balance, entries.total
    from private.shown_balances shown
    join sample using (owner_id)
    cross join lateral (
      select coalesce(sum(amount), 0) as total from private.money_entries where account_id = shown.account_id
    ) entries
    where balance <> entries.total
    order by owner_id, currency, abs(balance - entries.total) desc
  ), movement as materialized (
    select currency, amount, coalesce(shown, 0) as shown
    from private.shown_movements(now() - make_interval(hours => p_hours))
  ), gap as (
    select currency, abs(balance - total) as size from wrong
    union all
    select currency, abs(amount - shown) from movement where amount <> shown
  ), run as (
    select
      gen_random_uuid(), now(),
      case when exists (table wrong) then 'alert' when exists (table gap) then 'warning' else 'ok' end,
      p_triggered_by,
      coalesce(sum(greatest(amount, 0)), 0), coalesce(sum(greatest(shown, 0)), 0),
      coalesce(sum(greatest(-amount, 0)), 0), coalesce(sum(greatest(-shown, 0)), 0),
      (select coalesce(sum(size), 0) from gap where currency = 'USD'),
      (select coalesce(sum(size), 0) from gap where currency = 'Quon'),
      (select count(*)::integer from sample), (select count(distinct owner_id)::integer from wrong)
    from movement where currency = 'USD'
  ), opened as (
    insert into public.wallet_balance_mismatches (user_id, currency, wallet_balance, ledger_balance)
    select * from wrong where not p_dry_run
    on conflict (user_id, currency) where resolved_at is null
    do update set wallet_balance = excluded.wallet_balance, ledger_balance = excluded.ledger_balance
  ), resolved as (
    update public.wallet_balance_mismatches set resolved_at = now()
    where not p_dry_run and resolved_at is null
      and user_id in (table sample) and (user_id, currency) not in (select owner_id, currency from wrong)
  ), logged as (
    insert into public.ledger_reconciliation_log select * from run where not p_dry_run
  )
  table run;
$$;

-- Logs the Quon entries that lack their ledger row, each once, and gives their number.
create function private.scan_missing_ledger_rows() returns integer
language sql set search_path = '' as $$
  with logged as (
    insert into public.ledger_backfill_log (source_table, source_id, direction, amount, currency)
    select 'money_entries', entry.id, case when amount > 0 then 'in' else 'out' end, abs(amount), currency
    from private.money_entries as entry join private.money_accounts as account on account.id = account_id
    -- Held money has no ledger. Of all time, so each ledger is read once and not asked for every entry.
    where owner_id is not null and purpose <> 'held' and currency = 'Quon'
      and not exists (select from public.quon_wallet_ledger where id = entry.id)
      and not exists (select from public.ai_execution_wallet_ledger where id = entry.id)
    on conflict (source_id) do update set run_at = now()
    returning id
  )
  select count(*) from logged;
$$;
