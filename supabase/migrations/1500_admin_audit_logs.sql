-- Who changed what, and why. A row outlives its author's account.

create table public.admin_audit_logs (
  id uuid primary key default gen_random_uuid(),
  user_id uuid references auth.users on delete set null,
  event text not null,
  resource_type text,
  resource_id text,
  before_value jsonb,
  after_value jsonb,
  reason text,
  success boolean not null default true,
  created_at timestamptz not null default now()
);

create index on public.admin_audit_logs (user_id);

alter table public.admin_audit_logs enable row level security;

grant select on public.admin_audit_logs to authenticated;

create policy "Platform administrators read the audit log" on public.admin_audit_logs
  for select to authenticated using ((select private.administers_module('*')));

-- Called in the transaction of the change itself, so that neither exists without the other.
create function private.audit(
  p_user_id uuid, p_event text, p_resource_type text, p_resource_id text, p_before jsonb, p_after jsonb,
  p_reason text default null
) returns void
language sql set search_path = '' as $$
  insert into public.admin_audit_logs (user_id, event, resource_type, resource_id, before_value, after_value, reason)
  values (p_user_id, p_event, p_resource_type, p_resource_id, p_before, p_after, p_reason);
$$;
