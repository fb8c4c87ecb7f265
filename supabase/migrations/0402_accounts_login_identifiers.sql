-- People type their number without its country code as often as with it.
create index on private.user_phones (right(phone, 7));

-- The account that some digits name: by Zumi number, by verified phone, by the phone of a biometric
-- sign-up, and last by a verified phone without its country code, if only one fits.
create function private.find_account_by_number(p_digits text, p_is_dialled boolean, p_synthetic_domain text)
returns uuid language sql stable set search_path = '' as $$
  select coalesce(
    (select user_id from public.users where zumi_number = p_digits and not p_is_dialled),
    (select user_id from private.user_phones where phone = '+' || p_digits),
    (select id from auth.users join private.biometric_signups on user_id = id
      where email = p_digits || '@' || p_synthetic_domain),
    (select (array_agg(user_id))[1] from private.user_phones
      where not p_is_dialled
        and right(phone, 7) = right(p_digits, 7)
        and phone like '%' || ltrim(p_digits, '0')
        and length(phone) - length(ltrim(p_digits, '0')) between 2 and 4
      having count(*) = 1)
  );
$$;

-- Checks a password without opening a session. Only failures stay counted, per account and per network
-- address; a locked account can still sign in by its e-mail address.
create function private.try_password(p_user_id uuid, p_password text, p_address text) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_window constant interval := '15 minutes';
  v_limits constant jsonb := jsonb_build_object(
    'wrong-passwords:account:' || p_user_id, 10, 'wrong-passwords:address:' || p_address, 30
  );
begin
  if not private.count_within(v_limits, v_window, 1) then
    raise 'rate_limited';
  end if;
  if not exists (
    select from auth.users
    where id = p_user_id and encrypted_password = extensions.crypt(p_password, nullif(encrypted_password, ''))
  ) then
    return false;
  end if;
  perform private.count_within(v_limits, v_window, -1);
  return true;
end;
$$;
