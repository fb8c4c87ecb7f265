-- The lines of business that an enterprise account has asked for. A refused one may be asked for again.

create table public.enterprise_business_modules (
  id uuid primary key default gen_random_uuid(),
  enterprise_id uuid not null references public.user_profiles on delete cascade,
  module_type text not null check (module_type in ('food_delivery', 'flight', 'mall', 'services')),
  status text not null default 'pending_approval' check (status in ('pending_approval', 'active', 'inactive')),
  created_at timestamptz not null default now()
);

create index on public.enterprise_business_modules (enterprise_id);

alter table public.enterprise_business_modules enable row level security;
call private.limit_inserts('public.enterprise_business_modules', 100, '1 hour');

grant select, update (status) on public.enterprise_business_modules to authenticated;

create policy "Platform administrators read the requests" on public.enterprise_business_modules
  for select to authenticated using ((select private.administers_module('shops')));

create policy "Platform administrators decide a pending request" on public.enterprise_business_modules
  for update to authenticated
  using (status = 'pending_approval' and (select private.administers_module('shops')))
  with check (status <> 'pending_approval');

create function private.audit_module_decision() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.audit(
    auth.uid(),
    case new.status when 'active' then 'enterprise_business_module.approve' else 'enterprise_business_module.reject' end,
    tg_table_name, new.id::text,
    jsonb_build_object('status', old.status, 'module_type', old.module_type),
    jsonb_build_object('status', new.status, 'module_type', new.module_type));
  return null;
end;
$$;

create trigger audit_decision after update of status on public.enterprise_business_modules
  for each row when (old.status = 'pending_approval' and new.status <> old.status)
  execute function private.audit_module_decision();
