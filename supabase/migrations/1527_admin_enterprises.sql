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

-- An enterprise sees of its partners and applications what its console shows. The rest is the operators' own, above all
-- their notes. A partner belongs to an organisation, and an enterprise's is the active one that its account owns.
create function public.enterprise_partners(p_enterprise_id uuid)
returns table (
  id uuid, partner_zumi_number text, partner_display_name text, partner_type text, role text, business_keys text[],
  active boolean
)
language sql stable security definer set search_path = '' as $$
  select
    partner.id, partner_zumi_number, partner_display_name, partner_type, role, business_keys, active
  from public.external_partners as partner join public.organizations as org on org.id = organization_id
  where owner_user_id = p_enterprise_id and deactivated_at is null and private.administers_enterprise(p_enterprise_id)
  order by partner.created_at desc, partner.id;
$$;

-- An approval counts for good; otherwise the newest application does.
create function private.institution_status(p_user_id uuid) returns text
language sql stable set search_path = '' as $$
  select status from public.institutional_kyc_applications where user_id = p_user_id
  order by status = 'approved' desc, created_at desc limit 1;
$$;

-- Null where nobody has applied.
create function public.enterprise_kyc_status(p_enterprise_id uuid) returns text
language sql stable security definer set search_path = '' as $$
  select private.institution_status(p_enterprise_id) where private.administers_enterprise(p_enterprise_id);
$$;

grant execute on function public.enterprise_partners, public.enterprise_kyc_status to authenticated;
