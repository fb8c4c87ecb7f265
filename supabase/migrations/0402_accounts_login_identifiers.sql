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
