-- What a user has agreed that My AI may spend: the signed contract and the grant with its caps.

-- The text of a version comes with a release, and so does the demand for it: no screen may change this.
insert into public.admin_config (key, category, value_type, value_text, needs_dual_sig, description_en, description_cn)
values ('contract.required_version', 'myai', 'text', 'v1.1', true,
        'The version of the execution contract that users must have signed', '用户必须签署的执行合约版本');

create table public.ai_contracts (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  version text not null,
  -- SHA-256 of the text that the user saw.
  payload_hash text not null check (payload_hash ~ '^[0-9a-f]{64}$'),
  signed_at timestamptz not null default now(),
  revoked_at timestamptz
);

create index on public.ai_contracts (user_id, signed_at);
create unique index one_signature_per_version on public.ai_contracts (user_id, version) where revoked_at is null;

create table public.ai_authorizations (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  per_call_cap_quon numeric(20, 4) not null check (per_call_cap_quon >= 0),
  daily_cap_quon numeric(20, 4) not null check (daily_cap_quon >= 0),
  monthly_cap_quon numeric(20, 4) not null check (monthly_cap_quon >= 0),
  scope_assets text[] not null default '{}',
  scope_actions text[] not null default '{}',
  -- '*' stands for every app.
  scope_apps text[] not null default '{}',
  risk_level text not null default 'conservative' check (risk_level in ('conservative', 'neutral', 'aggressive')),
  circuit_stop_loss_pct numeric check (circuit_stop_loss_pct between 0 and 100),
  auto_halt boolean not null default false,
  allowed_levels text[] not null default '{}' check (allowed_levels <@ '{L1,L2,L3,L4,L5}'),
  expires_at timestamptz,
  revoked_at timestamptz,
  created_at timestamptz not null default now()
);

create index on public.ai_authorizations (user_id, created_at);
create unique index one_unrevoked_grant on public.ai_authorizations (user_id) where revoked_at is null;

alter table public.ai_contracts enable row level security;
alter table public.ai_authorizations enable row level security;

grant select on public.ai_contracts, public.ai_authorizations to authenticated;

create policy "Users read their own contracts" on public.ai_contracts
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Users read their own grants" on public.ai_authorizations
  for select to authenticated using (user_id = (select auth.uid()));

alter publication supabase_realtime add table public.ai_contracts, public.ai_authorizations;

create function private.has_signed_contract(p_user_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.ai_contracts
    where user_id = p_user_id and revoked_at is null
      and version = private.setting_text('contract.required_version', 'v1.1')
  );
$$;
