-- Two kinds of account may be in a stranger's hands: a one-tap sign-up, which can give anyone's address,
-- and one that is held after a reset by quiz. The first to sign in with a code or a link mailed to the
-- address owns it, and whoever held it loses every way in. When the two are one person, they set a
-- password or bind their device anew.

create function private.hand_account_to_address_owner() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_was_held boolean;
begin
  if not exists (
    select from auth.mfa_amr_claims
    where session_id = new.id and authentication_method in ('otp', 'magiclink', 'recovery')
  ) then
    return null;
  end if;

  delete from private.recovery_holds where user_id = new.user_id and held_until > now();
  v_was_held := found;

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

-- A code by SMS is recorded as 'otp' too. It would pass for proof of the address, and outlast the hand-over.
create function private.refuse_sign_in_phone() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from private.biometric_signups where user_id = new.id and not address_proved) then
    raise insufficient_privilege using message = 'Prove the e-mail address before adding a sign-in phone';
  end if;
  return new;
end;
$$;

create trigger refuse_sign_in_phone before update of phone on auth.users
  for each row when (new.phone <> '' and new.phone is distinct from old.phone)
  execute function private.refuse_sign_in_phone();

-- Or whoever passed the quiz could have a code sent to themselves, and lift the hold with it.
create function private.keep_contacts_of_held_account() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.refuse_if_held(new.id);
  return new;
end;
$$;

create trigger keep_contacts_of_held_account before update of email, phone on auth.users
  for each row when ((old.email, old.phone) is distinct from (new.email, new.phone))
  execute function private.keep_contacts_of_held_account();
