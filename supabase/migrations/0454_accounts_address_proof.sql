-- A one-tap sign-up may have given someone else's address. The first to sign in with a code or a link
-- mailed there owns the account, and whoever made it loses every way in. When the two are one person,
-- they set a password or bind their device anew.

create function private.hand_account_to_address_owner() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.biometric_signups set address_proved = true
  where user_id = new.user_id and not address_proved and exists (
    select from auth.mfa_amr_claims
    where session_id = new.id and authentication_method in ('otp', 'magiclink', 'recovery')
  );

  if found then
    update auth.users set encrypted_password = null where id = new.user_id;
    update public.user_profiles set webauthn_credential = null where user_id = new.user_id;
    perform private.finish_recovery(new.user_id, new.id);
  end if;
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
