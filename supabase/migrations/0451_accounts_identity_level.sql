-- `users.kyc_level` follows the checks that an account has passed. A biometric binding is only the
-- client's word, so no right may rest on level 1 alone: ask for `phone_verified` instead.

create function private.derive_kyc_level() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.kyc_level := case
    when new.kyc_video_done and new.kyc_address_done and new.kyc_assets_done and new.kyc_interview_done then 3
    when new.kyc_status = 'verified' then 2
    when new.phone_verified or exists (
      select from public.user_profiles
      where user_id = new.user_id and webauthn_credential ->> 'credentialId' <> ''
    ) then 1
    else 0
  end;
  return new;
end;
$$;

create trigger derive_kyc_level
  before update of kyc_level, phone_verified, kyc_status,
    kyc_video_done, kyc_address_done, kyc_assets_done, kyc_interview_done
  on public.users
  for each row execute function private.derive_kyc_level();

create function private.refresh_kyc_level() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Naming the column is enough: the trigger above gives it its value.
  update public.users set kyc_level = kyc_level where user_id = new.user_id;
  return null;
end;
$$;

create trigger refresh_kyc_level after update of webauthn_credential on public.user_profiles
  for each row when (old.webauthn_credential is distinct from new.webauthn_credential)
  execute function private.refresh_kyc_level();
