-- A mailbox is a "gmail" row of `user_external_accounts`. Only a finished consent creates or verifies one.

create unique index on public.user_external_accounts (user_id, external_id) where platform = 'gmail';

grant update (email_role, email_identity_signature) on public.user_external_accounts to authenticated;

create policy "Owners describe their mailboxes" on public.user_external_accounts
  for update to authenticated using (user_id = (select auth.uid()) and platform = 'gmail');

-- A consent that a user has begun and not yet come back from.
create table private.mailbox_consents (
  state_digest text primary key,
  user_id uuid not null references public.users on delete cascade,
  expires_at timestamptz not null default now() + interval '10 minutes'
);

create index on private.mailbox_consents (user_id);
alter table private.mailbox_consents enable row level security;

create table private.mailbox_tokens (
  address text primary key,
  -- Unbinding empties it. The next "gmail-sync" revokes such a token and deletes the row.
  mailbox_id uuid unique references public.user_external_accounts on delete set null,
  -- The refresh token, encrypted with a key that the database never sees.
  sealed_token text not null,
  bound_at timestamptz not null default now(),
  -- Where its owner's device last was, such as "Asia/Shanghai".
  time_zone text,
  -- Where the next poll goes on; empty before the first.
  sync_cursor text,
  -- When a sync last took the mailbox.
  polled_at timestamptz
);

create index on private.mailbox_tokens (polled_at nulls first);

alter table private.mailbox_tokens enable row level security;

-- Creates or renews the user's mailbox. Null when another user has bound it.
create function private.bind_mailbox(p_user_id uuid, p_address text, p_sealed_token text) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_mailbox_id uuid;
begin
  insert into public.user_external_accounts (user_id, platform, external_id, external_username, account_email, verified)
  values (p_user_id, 'gmail', p_address, p_address, p_address, true)
  on conflict (user_id, external_id) where platform = 'gmail' do update set verified = true
  returning id into v_mailbox_id;

  -- An old token that still waits to be revoked is replaced instead: revoking it would end the new one too.
  insert into private.mailbox_tokens as token (address, mailbox_id, sealed_token)
  values (p_address, v_mailbox_id, p_sealed_token)
  on conflict (address) do update
  set mailbox_id = excluded.mailbox_id, sealed_token = excluded.sealed_token, sync_cursor = null,
    -- A consent that is only renewed makes no mail old.
    bound_at = case when token.mailbox_id = excluded.mailbox_id then token.bound_at else now() end;
  return v_mailbox_id;
exception when unique_violation then
  return null;
end;
$$;

-- Since when the mailbox that a thread came from has been bound. Null once its owner or Google has ended that.
create function private.bound_since(p_thread_id uuid) returns timestamptz
language sql stable set search_path = '' as $$
  select bound_at
  from public.email_threads thread
  join public.user_external_accounts account on account.id = thread.mailbox_id and account.verified
  join private.mailbox_tokens token on token.mailbox_id = account.id
  where thread.id = p_thread_id;
$$;
