-- Anyone can sign up with anyone's address, so the password of a sign-up stops working when the address
-- is first proved. The device that signed up gets it back by the random key that it sent along; on any
-- other, the prover chooses one.

create table private.signup_passwords (
  user_id uuid primary key references auth.users on delete cascade,
  -- Both as they were at the sign-up. A later attempt with the same address changes neither.
  password_hash text,
  signup_key text,
  created_in xid8 not null default pg_current_xact_id()
);

alter table private.signup_passwords enable row level security;

create function private.note_signup_password() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.signup_passwords
  values (new.id, new.encrypted_password, left(new.raw_user_meta_data ->> 'signup_key', 128));
  return null;
end;
$$;

create trigger note_signup_password after insert on auth.users
  for each row when (coalesce(new.email_confirmed_at, new.phone_confirmed_at) is null)
  execute function private.note_signup_password();

create function private.suspend_signup_password() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- An account that is confirmed as it is made is an administrator's work, and so is its password.
  delete from private.signup_passwords where user_id = new.id and created_in = pg_current_xact_id();
  if not found then
    new.encrypted_password := null;
    delete from private.signup_passwords where user_id = new.id and signup_key is null;
  end if;
  return new;
end;
$$;

create trigger suspend_signup_password before update on auth.users
  for each row when (
    coalesce(old.email_confirmed_at, old.phone_confirmed_at) is null
    and coalesce(new.email_confirmed_at, new.phone_confirmed_at) is not null
  )
  execute function private.suspend_signup_password();

-- For a signed-in user, who has therefore proved the address. Tells whether they now have a password.
create function private.claim_signup_password(p_user_id uuid, p_signup_key text, p_session_id uuid) returns boolean
language plpgsql set search_path = '' as $$
begin
  with claimed as (
    delete from private.signup_passwords
    where user_id = p_user_id and signup_key = p_signup_key and private.has_just_signed_in(p_session_id)
    returning password_hash
  )
  update auth.users set encrypted_password = claimed.password_hash
  from claimed where id = p_user_id and encrypted_password is null;

  return exists (select from auth.users where id = p_user_id and encrypted_password <> '');
end;
$$;
