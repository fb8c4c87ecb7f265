-- What hangs on a held number: its yearly fee, offers for it, its heirs, a loan and who may use it.

create table public.number_holding_fees (
  id uuid primary key default gen_random_uuid(),
  zumi_number text not null references public.number_marketplace (zumi_number) on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  billing_year integer not null,
  status text not null default 'pending' check (status in ('pending', 'notified', 'overdue', 'frozen', 'paid')),
  fee_usd numeric(12, 2) not null,
  due_at timestamptz not null,
  paid_at timestamptz check ((paid_at is not null) = (status = 'paid')),

  unique (zumi_number, user_id, billing_year)
);

create unique index one_open_holding_fee on public.number_holding_fees (zumi_number) where status <> 'paid';
create index on public.number_holding_fees (user_id);

create table public.number_purchase_requests (
  id uuid primary key default gen_random_uuid(),
  zumi_number text not null references public.number_marketplace (zumi_number) on delete cascade,
  requester_id uuid not null references public.users on delete cascade,
  holder_id uuid not null references public.users on delete cascade,
  proposed_price_usd numeric(12, 2) not null check (proposed_price_usd > 0),
  message text check (length(message) <= 500),
  created_at timestamptz not null default now(),
  -- Brought forward when the number changes hands.
  expires_at timestamptz not null default now() + interval '7 days'
);

create index on public.number_purchase_requests (zumi_number);
create index on public.number_purchase_requests (requester_id, created_at);
create index on public.number_purchase_requests (holder_id);

create table public.number_heirs (
  zumi_number text primary key references public.number_marketplace (zumi_number) on delete cascade,
  holder_id uuid not null references public.users on delete cascade,
  heir_id uuid not null references public.users on delete cascade,
  trigger_mode text not null check (trigger_mode in ('manual', 'inactive_365d', 'death_cert')),
  created_at timestamptz not null default now()
);

create index on public.number_heirs (holder_id);
create index on public.number_heirs (heir_id);

create table public.number_subgrants (
  zumi_number text references public.number_marketplace (zumi_number) on delete cascade,
  grantee_id uuid references public.users on delete cascade,
  holder_id uuid not null references public.users on delete cascade,
  scopes text[] not null check (cardinality(scopes) > 0 and scopes <@ array['call', 'message', 'share_qr']),
  created_at timestamptz not null default now(),
  expires_at timestamptz not null,

  primary key (zumi_number, grantee_id)
);

create index on public.number_subgrants (holder_id);
create index on public.number_subgrants (grantee_id);

create table public.number_loans (
  id uuid primary key default gen_random_uuid(),
  zumi_number text not null references public.number_marketplace (zumi_number),
  borrower_id uuid not null references public.users,
  loan_amount_usd numeric(12, 2) not null check (loan_amount_usd > 0),
  valuation_usd numeric(12, 2) not null,
  -- Percent per year.
  apr numeric(5, 2) not null,
  created_at timestamptz not null default now(),
  -- When a court sold the number.
  ended_at timestamptz
);

create unique index one_open_loan on public.number_loans (zumi_number) where ended_at is null;
create index on public.number_loans (zumi_number);
create index on public.number_loans (borrower_id);

do $$
declare
  v_table text;
  v_parties text;
begin
  for v_table, v_parties in values
    ('number_holding_fees', 'user_id'),
    ('number_purchase_requests', 'requester_id, holder_id'),
    ('number_heirs', 'holder_id, heir_id'),
    ('number_subgrants', 'holder_id, grantee_id'),
    ('number_loans', 'borrower_id')
  loop
    execute format($ddl$
      alter table public.%1$I enable row level security;
      grant select on public.%1$I to authenticated;
      create policy "The users concerned read" on public.%1$I
        for select to authenticated using ((select auth.uid()) in (%2$s));
    $ddl$, v_table, v_parties);
  end loop;
end $$;
