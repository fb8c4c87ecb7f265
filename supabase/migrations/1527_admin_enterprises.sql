-- What the administrator of an enterprise account reads and asks for.

create unique index one_pending_module_request on public.enterprise_business_modules (enterprise_id, module_type)
  where status = 'pending_approval';

grant insert (id, enterprise_id, module_type, status) on public.enterprise_business_modules to authenticated;

create trigger insert_once before insert on public.enterprise_business_modules
  for each row when (current_user = 'authenticated') execute function private.insert_once();

create policy "Enterprise administrators read their modules" on public.enterprise_business_modules
  for select to authenticated using (private.administers_enterprise(enterprise_id));

create policy "Enterprise administrators request a module" on public.enterprise_business_modules
  for insert to authenticated
  with check (status = 'pending_approval' and private.administers_enterprise(enterprise_id));

create function private.audit_module_request() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.audit(
    auth.uid(), 'enterprise_business_module.submit', tg_table_name, new.enterprise_id::text, null,
    jsonb_build_object('module_type', new.module_type, 'status', new.status));
  return null;
end;
$$;

create trigger audit_request after insert on public.enterprise_business_modules
  for each row when (current_user = 'authenticated') execute function private.audit_module_request();

-- A partner belongs to an organisation, and an enterprise's is the active one that its account owns.
create policy "Enterprise administrators read their partners" on public.external_partners
  for select to authenticated
  using (exists (
    select from public.organizations as org
    where org.id = organization_id and org.deactivated_at is null
      and private.administers_enterprise(org.owner_user_id)
  ));

create policy "Enterprise administrators read their applications" on public.institutional_kyc_applications
  for select to authenticated using (private.administers_enterprise(user_id));
