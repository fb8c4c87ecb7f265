-- Founding an organisation, and the documents that it was founded with.

create table private.organization_documents (
  org_id uuid not null references public.organizations on delete cascade,
  document_key text not null,
  -- In the bucket "kyc-documents".
  storage_path text not null,
  primary key (org_id, document_key)
);

create index on private.organization_documents (storage_path);

alter table private.organization_documents enable row level security;

create function private.is_founding_document(p_path text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from private.organization_documents where storage_path = p_path);
$$;

grant execute on function private.is_founding_document to authenticated;

-- The bucket lets nobody overwrite a file, so one that cannot be removed cannot be replaced either.
create policy "An organisation's founding documents stay" on storage.objects
  as restrictive for delete to authenticated
  using (bucket_id <> 'kyc-documents' or not private.is_founding_document(name));

-- Others' passports are among them, and the owner's account may come into other hands.
create policy "Only administrators read founding documents" on storage.objects
  as restrictive for select to authenticated
  using (
    bucket_id <> 'kyc-documents' or not private.is_founding_document(name)
    or (select private.administers_module('users'))
  );

create function private.passed_strict_kyc(p_user_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from public.users
    where user_id = p_user_id and kyc_status = 'verified'
      and kyc_video_done and kyc_address_done and kyc_assets_done and kyc_interview_done
  );
$$;

-- `p_documents` maps "<document key>_path" to a file in the founder's own folder.
create function private.found_organization(p_user_id uuid, p_name text, p_country_code text, p_documents jsonb)
returns uuid
language plpgsql set search_path = '' as $$
declare
  v_org_id uuid;
  v_path text;
begin
  if not private.passed_strict_kyc(p_user_id) then
    raise 'strict_kyc_required';
  end if;

  insert into public.organizations (org_name, country_code, owner_user_id, kyc_passed_at)
  values (p_name, p_country_code, p_user_id, now())
  on conflict (owner_user_id) where deactivated_at is null do nothing
  returning id into v_org_id;
  if not found then
    raise 'already_owns_active_org';
  end if;

  if not p_documents ?& array['company_registration_doc_path', 'address_proof_doc_path', 'director_id_doc_path']
    or p_country_code = 'CN' and not p_documents ? 'chairman_id_doc_path'
  then
    raise 'documents_missing';
  end if;

  for v_path in select value from jsonb_each_text(p_documents) loop
    perform from storage.objects
    where bucket_id = 'kyc-documents' and name = v_path and (storage.foldername(name))[1] = p_user_id::text
    for share;
    if not found then
      raise 'documents_missing';
    end if;
  end loop;

  insert into private.organization_documents (org_id, document_key, storage_path)
  select v_org_id, regexp_replace(key, '_path$', ''), value from jsonb_each_text(p_documents);

  perform private.audit(p_user_id, 'org.upgrade', 'organizations', v_org_id::text, null,
    jsonb_build_object('org_name', p_name, 'country_code', p_country_code));
  return v_org_id;
end;
$$;
