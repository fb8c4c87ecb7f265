-- Identity documents: the files, which their owner uploads, and the record of each submission, which
-- only the server writes.

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('kyc-documents', 'kyc-documents', false, 10485760, private.picture_types() || '{application/pdf}');

create table public.kyc_documents (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  doc_type text not null check (doc_type in ('passport', 'id_card_cn', 'drivers_license')),
  storage_path text not null unique,
  status text not null check (status in ('manual_review', 'auto_approved', 'approved', 'rejected')),
  -- What was read from the document, such as birth_date.
  ocr_extracted jsonb check (jsonb_typeof(ocr_extracted) = 'object'),
  uploaded_at timestamptz not null default now()
);

create index on public.kyc_documents (user_id, uploaded_at desc);

alter table public.kyc_documents enable row level security;

grant select on public.kyc_documents to authenticated;

create policy "Owners and platform administrators read submissions" on public.kyc_documents
  for select to authenticated
  using (user_id = (select auth.uid()) or (select private.administers_module('users')));

create policy "Platform administrators read identity documents" on storage.objects
  for select to authenticated
  using (bucket_id = 'kyc-documents' and (select private.administers_module('users')));

-- An account may come into other hands, and no screen shows a document again. Whoever chooses another file while they fill
-- in a form removes the first, which they must see for that.
create policy "Users see their own identity documents until they submit them, for an hour" on storage.objects
  for select to authenticated
  using (
    bucket_id = 'kyc-documents' and (storage.foldername(name))[1] = (select auth.uid())::text
    and created_at > now() - interval '1 hour'
    and not exists (select from public.kyc_documents where storage_path = name)
  );

create policy "Users upload their own identity documents" on storage.objects
  for insert to authenticated
  with check (bucket_id = 'kyc-documents' and (storage.foldername(name))[1] = (select auth.uid())::text);

-- A verdict is about the file as it was submitted: its path is never written again, nor removed. Row rules
-- cannot hold the first, because the storage service finishes uploads past them, and one that was begun before
-- the verdict may end after it.
create function private.refuse_submitted_path() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from public.kyc_documents where storage_path = new.name) then
    raise insufficient_privilege using message = 'This document was submitted already';
  end if;
  return new;
end;
$$;

create trigger refuse_submitted_path before insert on storage.objects
  for each row when (new.bucket_id = 'kyc-documents')
  execute function private.refuse_submitted_path();

create policy "Users remove their own identity documents" on storage.objects
  for delete to authenticated
  using (
    bucket_id = 'kyc-documents' and (storage.foldername(name))[1] = (select auth.uid())::text
    and not exists (select from public.kyc_documents where storage_path = name)
  );

-- Gives the submission's status, or null when the user has no such file. Submitting a file again
-- changes nothing, so an earlier verdict on it stands.
create function private.submit_kyc_document(p_user_id uuid, p_doc_type text, p_path text, p_approve boolean)
returns text
language plpgsql set search_path = '' as $$
begin
  if not exists (
    select from storage.objects
    where bucket_id = 'kyc-documents' and name = p_path and (storage.foldername(name))[1] = p_user_id::text
  ) then
    return null;
  end if;

  -- People look at each.
  if not p_approve and 5 <= (
    select count(*) from public.kyc_documents
    where user_id = p_user_id and status = 'manual_review' and storage_path <> p_path
  ) then
    raise 'RATE_LIMITED';
  end if;

  insert into public.kyc_documents (user_id, doc_type, storage_path, status)
  values (p_user_id, p_doc_type, p_path, case when p_approve then 'auto_approved' else 'manual_review' end)
  on conflict (storage_path) do nothing;

  if found then
    update public.users set kyc_status = case when p_approve then 'verified' else 'manual_review' end
    where user_id = p_user_id and kyc_status <> 'verified';
  end if;

  return (select status from public.kyc_documents where storage_path = p_path);
end;
$$;
