-- A one-tap sign-up needs its session at once, so it is confirmed without a mail. Its address is only
-- the user's word: whatever relies on an address asks `private.has_proved_email`, never `email_confirmed_at`.
-- An account without an address is a phone number's, and only a code confirms it: else the number's owner
-- would one day sign in to an account that a stranger holds too.

create function private.confirm_biometric_signup() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.email_confirmed_at := now();
  return new;
end;
$$;

create trigger confirm_biometric_signup before insert on auth.users
  for each row when (new.email <> '' and new.raw_user_meta_data ->> 'signup_method' = 'biometric')
  execute function private.confirm_biometric_signup();

-- Users can rewrite their own metadata, so the way they signed up is noted where they cannot.
create table private.biometric_signups (
  user_id uuid primary key references auth.users on delete cascade,
  -- Someone has since signed in with a code or a link that was mailed to the address.
  address_proved boolean not null default false,
  -- As the user typed it, if they gave a phone and no address.
  phone_digits text
);

create index on private.biometric_signups (right(phone_digits, 7));

alter table private.biometric_signups enable row level security;

-- Passwords that nobody chose: only the devices that are bound to the account know them.
create table private.device_passwords (
  user_id uuid primary key references auth.users on delete cascade,
  password_hash text not null,
  -- For the account's next device. Null while the one that made it is the only one.
  sealed_password text
);

alter table private.device_passwords enable row level security;

-- Gives the address that the password signs in with, or null when the user has one of their own.
create function private.issue_device_password(p_user_id uuid, p_password text, p_sealed text) returns text
language sql set search_path = '' as $$
  with issued as (
    update auth.users set encrypted_password = extensions.crypt(p_password, extensions.gen_salt('bf'))
    where id = p_user_id and email <> '' and (
      coalesce(encrypted_password, '') = ''
      or encrypted_password = (select password_hash from private.device_passwords where user_id = p_user_id)
    )
    returning id, email, encrypted_password
  ), noted as (
    insert into private.device_passwords select id, encrypted_password, p_sealed from issued
    on conflict (user_id) do update
    set password_hash = excluded.password_hash, sealed_password = excluded.sealed_password
  )
  select email from issued;
$$;

create function private.note_biometric_signup() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.biometric_signups (user_id, phone_digits)
  values (new.id, substring(new.email from '^(\d{7,})@'));
  if new.encrypted_password <> '' and new.raw_user_meta_data @> '{"password_set_by_user": false}' then
    insert into private.device_passwords values (new.id, new.encrypted_password);
  end if;
  return null;
end;
$$;

create trigger note_biometric_signup after insert on auth.users
  for each row when (new.email <> '' and new.raw_user_meta_data ->> 'signup_method' = 'biometric')
  execute function private.note_biometric_signup();

create function private.has_proved_email(p_user_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from auth.users where id = p_user_id and email_confirmed_at is not null)
    and not exists (select from private.biometric_signups where user_id = p_user_id and not address_proved);
$$;
