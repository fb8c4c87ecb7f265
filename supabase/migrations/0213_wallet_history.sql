-- The caller's own entries, also for an administrator, with what their business rows add.

-- The filter stands outside the union: only then does the planner merge the two indexes in order
-- and stop at the end of a page, however long the history is.
create view public.v_wallet_history_unified with (security_invoker = true) as
select
  ledger.id as ledger_id,
  ledger.wallet,
  ledger.type as change_kind,
  ledger.direction,
  ledger.amount,
  ledger.currency,
  ledger.balance_after,
  ledger.created_at,
  ledger.note,
  charge.intent_code,
  charge.task_status,
  ai_grant.risk_level as auth_risk_level,
  payment.session_id as stripe_session_id,
  payment.fiat_amount,
  payment.fiat_currency,
  payment.status as payment_status,
  ledger.counterparty_from_user_id,
  ledger.counterparty_to_user_id,
  ledger.counterparty_from_scope,
  ledger.counterparty_to_scope,
  ledger.idempotency_key,
  ledger.ref_table,
  ledger.ref_id,
  charge.task_id,
  charge.authorization_id::text as auth_id
from (
  select 'main'::text as wallet, 'Quon'::text as currency, * from public.quon_wallet_ledger
  union all
  select 'main'::text, 'USD'::text, * from public.usd_wallet_ledger
  union all
  select 'ai'::text, 'Quon'::text, * from public.ai_execution_wallet_ledger
) ledger
left join public.payment_orders payment on payment.posting_id = ledger.posting_id
left join public.ai_wallet_charges charge on charge.posting_id = ledger.posting_id
left join public.ai_authorizations ai_grant on ai_grant.id = charge.authorization_id
where ledger.user_id = (select auth.uid());

create view public.v_quon_ledger_enriched with (security_invoker = true) as
select * from public.v_wallet_history_unified where wallet = 'main';

create view public.v_ai_ledger_enriched with (security_invoker = true) as
select * from public.v_wallet_history_unified where wallet = 'ai';

grant select on public.v_wallet_history_unified, public.v_quon_ledger_enriched, public.v_ai_ledger_enriched
  to authenticated;

-- The computed column `counterparty`: whom a transfer or a red packet went to, or whom it came from.
create function public.counterparty(public.v_wallet_history_unified) returns text
language sql stable set search_path = '' as $$
  select concat_ws(' · ', nullif(display_name, ''), zumi_number)
  from public.wallet_transfers
  join private.seen_people on user_id = case when from_user_id = auth.uid() then to_user_id else from_user_id end
  where $1.ref_table = 'wallet_transfers' and id = $1.ref_id;
$$;

grant execute on function public.counterparty to authenticated;

-- The planner does not know who is asking. Going by the average user's few entries, it would fetch and
-- sort a whole history, however long. Told that users are few, it always walks the index.
alter table public.quon_wallet_ledger alter user_id set (n_distinct = 10);
alter table public.usd_wallet_ledger alter user_id set (n_distinct = 10);
alter table public.ai_execution_wallet_ledger alter user_id set (n_distinct = 10);

create table private.wallet_exports (
  id bigint generated always as identity primary key,
  user_id uuid not null references public.users on delete cascade,
  wallet text not null,
  format text not null,
  created_at timestamptz not null default now()
);

create index on private.wallet_exports (user_id, created_at);

alter table private.wallet_exports enable row level security;

-- Logs an export, unless the user has had ten in the last 24 hours, and tells whether it did.
create function private.admit_wallet_export(p_user_id uuid, p_wallet text, p_format text) returns boolean
language plpgsql set search_path = '' as $$
begin
  perform private.lock_spender(p_user_id);
  insert into private.wallet_exports (user_id, wallet, format)
  select p_user_id, p_wallet, p_format
  where (
    select count(*) from private.wallet_exports where user_id = p_user_id and created_at > now() - interval '24 hours'
  ) < 10;
  return found;
end;
$$;
