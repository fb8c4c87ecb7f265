-- A personal link for someone without an account, who proves an e-mail address with a code. Tokens and codes
-- are kept as digests.

create table private.guest_invites (
  id uuid primary key default gen_random_uuid(),
  token_digest text not null unique,
  host_id uuid not null references public.users on delete cascade,
  meeting_id uuid not null default gen_random_uuid(),
  -- An operator closes an invite by moving this into the past.
  expires_at timestamptz not null
);

create index on private.guest_invites (host_id);

create table private.guest_verifications (
  id uuid primary key,
  invite_id uuid not null references private.guest_invites on delete cascade,
  guest_name text not null,
  guest_email text not null,
  code_digest text not null,
  tries integer not null default 0,
  expires_at timestamptz not null
);

create index on private.guest_verifications (invite_id);

create table private.guest_sessions (
  id uuid primary key default gen_random_uuid(),
  token_digest text not null unique,
  invite_id uuid not null references private.guest_invites on delete cascade,
  guest_name text not null,
  guest_email text not null,
  created_at timestamptz not null default now()
);

create index on private.guest_sessions (invite_id);

alter table private.guest_invites enable row level security;
alter table private.guest_verifications enable row level security;
alter table private.guest_sessions enable row level security;

create function private.guest_digest(p_secret text) returns text
language sql immutable set search_path = '' as $$
  select encode(sha256(convert_to(p_secret, 'utf8')), 'hex');
$$;

-- For an operator. Gives the path of the link, which cannot be read again later.
create function private.issue_guest_invite(
  p_host_number text, p_valid_for interval default '7 days', p_token text default gen_random_uuid()::text
) returns text
language plpgsql set search_path = '' as $$
begin
  insert into private.guest_invites (token_digest, host_id, expires_at)
  select private.guest_digest(p_token), user_id, now() + p_valid_for from public.users where zumi_number = p_host_number;
  if not found then raise 'user_not_found'; end if;
  return '/g/' || p_token;
end;
$$;

create function private.open_guest_invite(p_token text, out id uuid, out meeting_id uuid, out host_name text)
language plpgsql stable set search_path = '' as $$
declare
  is_open boolean;
begin
  select invite.id, invite.meeting_id, nullif(profile.display_name, ''), invite.expires_at > now()
  into id, meeting_id, host_name, is_open
  from private.guest_invites as invite left join public.user_profiles as profile on profile.user_id = invite.host_id
  where invite.token_digest = private.guest_digest(p_token);
  if not found then raise 'NOT_FOUND'; end if;
  if not is_open then raise 'FORBIDDEN'; end if;
end;
$$;

-- Gives the verification's id. The id salts the code, of which there are only a million.
create function private.begin_guest_verification(
  p_invite_id uuid, p_name text, p_email text, p_code text, p_lifetime interval
) returns uuid
language plpgsql set search_path = '' as $$
declare
  verification_id uuid := gen_random_uuid();
  limits jsonb := jsonb_build_object('guest-code:' || p_invite_id, 5, 'guest-code:to:' || private.guest_digest(p_email), 5);
begin
  if not private.count_within(limits, '1 hour', 1) then raise 'RATE_LIMITED'; end if;

  delete from private.guest_verifications where invite_id = p_invite_id and (guest_email = p_email or expires_at <= now());
  insert into private.guest_verifications (id, invite_id, guest_name, guest_email, code_digest, expires_at)
  values (verification_id, p_invite_id, p_name, p_email, private.guest_digest(verification_id || p_code), now() + p_lifetime);
  return verification_id;
end;
$$;

-- Gives the new guest session's id, or null for a code that does not hold. Raising would take the try back.
create function private.admit_guest(p_invite_id uuid, p_verification_id uuid, p_code text, p_session_token text)
returns uuid
language plpgsql set search_path = '' as $$
declare
  verification private.guest_verifications;
  session_id uuid;
begin
  update private.guest_verifications set tries = tries + 1
  where id = p_verification_id and invite_id = p_invite_id and expires_at > now() and tries < 5
  returning * into verification;
  if verification.code_digest is distinct from private.guest_digest(p_verification_id || p_code) then return null; end if;

  delete from private.guest_verifications where id = verification.id;
  insert into private.guest_sessions (token_digest, invite_id, guest_name, guest_email)
  values (private.guest_digest(p_session_token), p_invite_id, verification.guest_name, verification.guest_email)
  returning id into session_id;
  return session_id;
end;
$$;

-- With the names and addresses of those who came by an invite.
create function private.purge_guest_invites() returns void
language sql set search_path = '' as $$
  delete from private.guest_verifications where expires_at <= now();
  delete from private.guest_invites where expires_at < now() - interval '30 days';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-guest-invites', '1 day', 'private.purge_guest_invites');
