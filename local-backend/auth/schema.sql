create schema auth;
grant usage on schema auth to anon, authenticated, service_role;

create table auth.users (
  id uuid primary key default gen_random_uuid(),
  email text unique,
  phone text unique,
  -- What a user wants to change them to, until that is proved.
  email_change text not null default '',
  phone_change text not null default '',
  encrypted_password text,
  -- Always empty here. The hosted service empties it with each change of password.
  reauthentication_token text not null default '',
  email_confirmed_at timestamptz,
  phone_confirmed_at timestamptz,
  last_sign_in_at timestamptz,
  banned_until timestamptz,
  raw_app_meta_data jsonb not null default '{}',
  raw_user_meta_data jsonb not null default '{}',
  is_anonymous boolean not null default false,
  -- The hosted service's index on addresses leaves out those who sign in through their company.
  is_sso_user boolean not null default false,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table auth.sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  generation integer not null default 0,
  user_agent text,
  ip inet,
  created_at timestamptz not null default now(),
  refreshed_at timestamp
);
create index on auth.sessions (user_id);

-- How a session was opened.
create table auth.mfa_amr_claims (
  session_id uuid primary key references auth.sessions on delete cascade,
  authentication_method text not null
);

-- A token of the session's current generation, or of the one before, can renew it.
create table auth.refresh_tokens (
  token_hash text primary key,
  session_id uuid not null references auth.sessions on delete cascade,
  generation integer not null
);
create index on auth.refresh_tokens (session_id);

-- The code and link last sent to a user for a purpose. A spent row stays, to space out the messages.
create table auth.challenges (
  user_id uuid not null references auth.users on delete cascade,
  purpose text not null check (purpose in ('signup', 'magiclink', 'sms')),
  code_hash text not null,
  link_hash text not null unique,
  spent boolean not null default false,
  sent_at timestamptz not null default now(),
  expires_at timestamptz not null,
  primary key (user_id, purpose)
);

create function auth.jwt() returns jsonb language sql stable
  return nullif(current_setting('request.jwt.claims', true), '')::jsonb;
create function auth.uid() returns uuid language sql stable return (auth.jwt() ->> 'sub')::uuid;
create function auth.role() returns text language sql stable return auth.jwt() ->> 'role';

grant usage on schema auth, extensions to supabase_auth_admin;
grant all on all tables in schema auth to supabase_auth_admin;
