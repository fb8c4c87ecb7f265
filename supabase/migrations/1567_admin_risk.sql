-- What the backend has found suspicious, for operators to look at.

create table public.anti_abuse_log (
  id uuid primary key default gen_random_uuid(),
  event_type text not null,
  -- 3 or more is serious.
  severity integer not null default 1,
  action_taken text not null,
  user_id uuid references public.users on delete set null,
  ip text,
  payload jsonb not null default '{}' check (jsonb_typeof(payload) = 'object'),
  created_at timestamptz not null default now()
);

create index on public.anti_abuse_log (user_id);
create index on public.anti_abuse_log (created_at desc);

create table public.kyc_review_queue (
  id uuid primary key default gen_random_uuid(),
  trigger_event text not null,
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected', 'escalated')),
  user_id uuid references public.users on delete set null,
  reason text not null,
  reviewer_notes text check (length(reviewer_notes) <= 2000),
  reviewer_id uuid references auth.users on delete set null,
  resolved_at timestamptz,
  -- The identity document that the verdict is about.
  document_id uuid unique references public.kyc_documents on delete set null,
  created_at timestamptz not null default now()
);

create index on public.kyc_review_queue (user_id);
create index on public.kyc_review_queue (reviewer_id);

alter table public.anti_abuse_log enable row level security;
alter table public.kyc_review_queue enable row level security;

grant select on public.anti_abuse_log to authenticated;
grant select, update (status, reviewer_notes) on public.kyc_review_queue to authenticated;

create policy "Platform administrators read abuse events" on public.anti_abuse_log
  for select to authenticated using ((select private.administers_module('users')));

create policy "Platform administrators read the reviews" on public.kyc_review_queue
  for select to authenticated using ((select private.administers_module('users')));

create policy "Platform administrators decide a pending review" on public.kyc_review_queue
  for update to authenticated
  using (status = 'pending' and (select private.administers_module('users')))
  with check (status <> 'pending');

-- Of operators alone: whoever has a free account can lock their own secondary password all day.
create function private.log_guessed_password() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.anti_abuse_log (event_type, severity, action_taken, user_id)
  select 'secondary_password_guessed', 3, 'locked', new.user_id
  where exists (select from public.admin_roles where user_id = new.user_id and revoked_at is null);
  return null;
end;
$$;

create trigger log_guesses after update of locked_until on public.admin_secondary_passwords
  for each row when (new.locked_until > now()) execute function private.log_guessed_password();

create function private.sign_kyc_review() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.reviewer_id := auth.uid();
  new.resolved_at := now();
  return new;
end;
$$;

create trigger sign before update of status on public.kyc_review_queue
  for each row execute function private.sign_kyc_review();

-- An identity document that was not approved by itself waits for an operator.
create function private.queue_identity_document() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.kyc_review_queue (trigger_event, user_id, reason, document_id)
  values ('identity_document', new.user_id, new.doc_type, new.id);
  return null;
end;
$$;

create trigger queue_review after insert on public.kyc_documents
  for each row when (new.status = 'manual_review') execute function private.queue_identity_document();

create function private.decide_identity_document() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_waits boolean;
begin
  update public.kyc_documents set status = new.status where id = new.document_id;
  if new.status = 'approved' then
    update public.users set kyc_status = 'verified' where user_id = new.user_id and kyc_status <> 'verified';
    if found then
      perform private.tell_as_my_ai(
        new.user_id, '✅ Your identity document was approved.', '✅ 你的证件已通过审核。');
    end if;
  else
    v_waits := exists (select from public.kyc_documents where user_id = new.user_id and status = 'manual_review');
    update public.users set kyc_status = case when v_waits then 'manual_review' else 'unverified' end
    where user_id = new.user_id and (
      kyc_status = 'manual_review' and not v_waits
      -- An approval by mistake is taken back.
      or kyc_status = 'verified' and old.status = 'approved' and not exists (
        select from public.kyc_documents where user_id = new.user_id and status in ('approved', 'auto_approved')
      )
    );
    if found then
      perform private.tell_as_my_ai(
        new.user_id,
        'Your identity document could not be approved. Please upload a clear photo of a valid one.',
        '你的证件未通过审核，请重新上传有效证件的清晰照片。');
    end if;
  end if;
  return null;
end;
$$;

create trigger decide_document after update of status on public.kyc_review_queue
  for each row when (new.document_id is not null and new.status in ('approved', 'rejected'))
  execute function private.decide_identity_document();
