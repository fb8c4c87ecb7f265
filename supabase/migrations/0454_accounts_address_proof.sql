-- Two kinds of account may be in a stranger's hands: a one-tap sign-up, which can give anyone's address,
-- and one that is held after a reset by quiz. The first to sign in with a code or a link mailed to the
-- address owns it, and whoever held it loses every way in. When the two are one person, they set a
-- password or bind their device anew.

create function private.has_proved_address(p_session_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from auth.mfa_amr_claims
    where session_id = p_session_id and authentication_method in ('otp', 'magiclink', 'recovery')
  );
$$;

create function private.has_just_proved_address(p_session_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select private.has_just_signed_in(p_session_id) and private.has_proved_address(p_session_id);
$$;

create function private.hand_account_to_address_owner() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_was_held boolean;
begin
  if not private.has_proved_address(new.id) then
    return null;
  end if;

  delete from private.recovery_holds where user_id = new.user_id and held_until > now();
  v_was_held := found;
  if v_was_held then
    update private.sign_in_facts set no_quiz_until = now() + interval '30 days' where user_id = new.user_id;
  end if;

  update private.biometric_signups set address_proved = true where user_id = new.user_id and not address_proved;
  if found then
    delete from private.phone_codes where user_id = new.user_id;
    delete from private.user_phones where user_id = new.user_id;
    update public.users set phone_verified = false where user_id = new.user_id;
    delete from public.admin_secondary_passwords where user_id = new.user_id;
  elsif not v_was_held then
    return null;
  end if;

  update auth.users set encrypted_password = null where id = new.user_id;
  update public.user_profiles set webauthn_credential = null where user_id = new.user_id;
  perform private.finish_recovery(new.user_id, new.id);
  return null;
end;
$$;

-- Deferred, because the way of signing in is recorded after the session, in the same transaction.
create constraint trigger hand_account_to_address_owner after insert on auth.sessions
  deferrable initially deferred
  for each row execute function private.hand_account_to_address_owner();

-- Whoever holds somebody's session for a while could prove an address or a number of their own, and sign in with its
-- codes ever after. The app changes neither. The sign-in service stores a proved one and empties the `_change` column in
-- one statement, while an administrator's correction leaves that column alone. Asking for a change stays possible: a
-- refusal there would undo the service's note of when it last sent something, and with it the pause between messages.
create function private.refuse_change_of_address() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  raise insufficient_privilege using message = 'The e-mail address and the phone number of an account do not change';
end;
$$;

create trigger refuse_change_of_address before update of email_change, phone_change on auth.users
  for each row when (
    (new.email is distinct from old.email and coalesce(new.email_change, '') = '')
    or (new.phone is distinct from old.phone and coalesce(new.phone_change, '') = '')
  )
  execute function private.refuse_change_of_address();

-- The same for a password. The sign-in service stores one together with its reauthentication token, which nothing else
-- does, and then ends every session but the one that asked for it. An administrator's change leaves none.
create function private.refuse_late_password() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from auth.sessions where user_id = new.id and not private.has_just_signed_in(id)) then
    raise insufficient_privilege using message = 'Only a user who has just signed in sets a password';
  end if;
  return null;
end;
$$;

create constraint trigger refuse_late_password after update of reauthentication_token on auth.users
  deferrable initially deferred
  for each row when (new.encrypted_password is distinct from old.encrypted_password)
  execute function private.refuse_late_password();
