-- A user's accounts on outside messengers, and their mailboxes. The backend binds and verifies them.

create table public.user_external_accounts (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  platform text not null check (platform in ('line', 'messenger', 'whatsapp', 'telegram', 'discord', 'gmail')),
  external_id text,
  external_username text,
  verified boolean not null default false,
  verification_token text,

  -- Mailboxes only.
  account_email text,
  email_role text check (email_role in ('personal', 'business', 'mixed')),
  email_identity_signature text check (length(email_identity_signature) <= 500),

  created_at timestamptz not null default now()
);

create index on public.user_external_accounts (user_id);
-- A user may bind several mailboxes, but one account of each messenger.
create unique index on public.user_external_accounts (user_id, platform) where platform <> 'gmail';
-- An incoming message must lead to one user.
create unique index on public.user_external_accounts (platform, external_id) where verified;

alter table public.user_external_accounts enable row level security;

grant select, delete on public.user_external_accounts to authenticated;

create policy "Owners read their outside accounts" on public.user_external_accounts
  for select to authenticated using (user_id = (select auth.uid()));
create policy "Owners unbind their outside accounts" on public.user_external_accounts
  for delete to authenticated using (user_id = (select auth.uid()));
