-- An institution's identity check. An operator decides it once, by setting its status.

create table public.institutional_kyc_applications (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  -- The company's details. `company_registration_doc_url` is a path in the bucket "kyc-documents".
  submitted_data jsonb not null default '{}' check (jsonb_typeof(submitted_data) = 'object'),
  reviewed_by uuid references auth.users on delete set null,
  reviewed_at timestamptz,
  notes text check (length(notes) <= 2000),
  created_at timestamptz not null default now()
);

create index on public.institutional_kyc_applications (user_id);
create index on public.institutional_kyc_applications (reviewed_by);

alter table public.institutional_kyc_applications enable row level security;

grant select, update (status, notes) on public.institutional_kyc_applications to authenticated;

create policy "Platform administrators read the applications" on public.institutional_kyc_applications
  for select to authenticated using ((select private.administers_module('users')));

create policy "Platform administrators decide a pending application" on public.institutional_kyc_applications
  for update to authenticated
  using (status = 'pending' and (select private.administers_module('users')))
  with check (status <> 'pending');

create function private.decide_institutional_kyc() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.reviewed_by := auth.uid();
  new.reviewed_at := now();
  if new.status = 'approved' then
    update public.users set kyc_status = 'verified' where user_id = new.user_id;
  end if;
  perform private.audit(
    auth.uid(), 'institutional_kyc_' || new.status, tg_table_name, new.id::text,
    jsonb_build_object('status', old.status), jsonb_build_object('status', new.status, 'notes', new.notes));
  return new;
end;
$$;

create trigger decide before update of status on public.institutional_kyc_applications
  for each row when (old.status = 'pending' and new.status <> 'pending')
  execute function private.decide_institutional_kyc();
