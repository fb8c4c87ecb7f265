-- The book of record: double entry, closed to clients. Screens read the mirrors of the next file.

create table private.money_accounts (
  id bigint generated always as identity primary key,
  -- Empty for the system's accounts. A user who has entries cannot be deleted.
  owner_id uuid references public.users on delete cascade,
  purpose text not null,
  currency text not null check (currency in ('Quon', 'USD')),
  balance numeric(20, 4) not null default 0,
  -- Running figures, so that nobody has to add up a long history.
  total_in numeric(24, 4) not null default 0,
  entry_count bigint not null default 0,
  last_entry_at timestamptz,

  unique nulls not distinct (owner_id, purpose, currency),
  constraint known_purpose check (
    case when owner_id is null then purpose in ('escrow', 'exchange', 'outside')
    else purpose in ('main', 'held', 'ai') end
  ),
  constraint no_overdraft check (balance >= 0 or purpose in ('exchange', 'outside'))
);

insert into private.money_accounts (purpose, currency)
values
  ('escrow', 'Quon'), -- unopened red packets
  ('exchange', 'Quon'), ('exchange', 'USD'), -- one currency against the other
  ('outside', 'Quon'), ('outside', 'USD'); -- card money in, payouts out

create table private.money_postings (
  id uuid primary key default gen_random_uuid(),
  idempotency_key text not null unique,
  -- Tells a repeat of this posting from another one under the same key.
  legs_digest bytea not null,
  ref_table text,
  ref_id uuid,
  note text,
  created_at timestamptz not null default now()
);

create table private.money_entries (
  id uuid primary key default gen_random_uuid(),
  posting_id uuid not null references private.money_postings,
  account_id bigint not null references private.money_accounts,
  -- Positive for a credit, negative for a debit.
  amount numeric(20, 4) not null check (amount <> 0),
  balance_after numeric(20, 4) not null,
  kind text not null,
  created_at timestamptz not null
);

create index on private.money_entries (posting_id);
create index on private.money_entries (account_id, created_at);

alter table private.money_accounts enable row level security;
alter table private.money_postings enable row level security;
alter table private.money_entries enable row level security;

create trigger append_only before update or delete or truncate on private.money_postings
  execute function private.refuse_write('A posting is corrected by another posting');

create trigger append_only before update or delete or truncate on private.money_entries
  execute function private.refuse_write('An entry is corrected by another posting');

create function private.quon_balance(p_owner_id uuid, p_purpose text) returns numeric
language sql stable set search_path = '' as $$
  select balance from private.money_accounts
  where owner_id = p_owner_id and purpose = p_purpose and currency = 'Quon';
$$;
