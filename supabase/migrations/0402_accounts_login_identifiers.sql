-- People type their number without its country code as often as with it.
create index on private.user_phones (right(phone, 7));

-- The sign-in service's index on addresses serves only who asks in these words. Without it, each question reads all users.
create function private.account_at(p_email text) returns uuid
language sql stable set search_path = '' as $$
  select id from auth.users where email = p_email and is_sso_user = false;
$$;

-- The accounts that some digits name: by Zumi number, by verified phone, by the phone of a biometric
-- sign-up, and last by either of them written with or without its country code, if only one fits.
create function private.find_accounts_by_number(p_digits text, p_is_dialled boolean, p_synthetic_domain text)
returns setof uuid language sql stable set search_path = '' as $$
  select user_id from unnest(array[
    (select user_id from public.users where zumi_number = private.linked_number(p_digits) and not p_is_dialled),
    (select user_id from private.user_phones where phone = '+' || p_digits),
    (select user_id from private.biometric_signups
      where user_id = private.account_at(p_digits || '@' || p_synthetic_domain)),
    (select (array_agg(user_id))[1] from private.user_phones
      where not p_is_dialled
        and right(phone, 7) = right(p_digits, 7)
        and phone like '%' || ltrim(p_digits, '0')
        and length(phone) - length(ltrim(p_digits, '0')) between 2 and 4
      having count(*) = 1),
    (select (array_agg(user_id))[1]
      from private.biometric_signups join auth.users on id = user_id,
        lateral (values (ltrim(phone_digits, '0'), ltrim(p_digits, '0'))) as plain (stored, typed)
      where right(phone_digits, 7) = right(p_digits, 7)
        and email = phone_digits || '@' || p_synthetic_domain
        and (stored like '%' || typed or typed like '%' || stored)
        and abs(length(stored) - length(typed)) <= 3
      having count(*) = 1)
  ]) with ordinality as found (user_id, place)
  where user_id is not null group by user_id order by min(place);
$$;

-- Sessions are deleted when they end, so this is noted as each begins.
create table private.sign_in_facts (
  user_id uuid primary key references auth.users on delete cascade,
  -- Both are the last sign-in's.
  last_user_agent text,
  last_address inet,
  -- Since the owner took the account back from whoever had passed one, and perhaps lives with them.
  no_quiz_until timestamptz
);

alter table private.sign_in_facts enable row level security;

create function private.note_sign_in() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.sign_in_facts values (new.user_id, left(new.user_agent, 400), new.ip)
  on conflict (user_id) do update
  set last_user_agent = excluded.last_user_agent, last_address = excluded.last_address;
  return null;
end;
$$;

create trigger note_sign_in after insert on auth.sessions
  for each row execute function private.note_sign_in();

-- Whether the account's user last signed in from this network, or is signed in there now: a home gets a new address now
-- and then, and the sign-in service notes it as the session is renewed. Strangers can use up whatever is counted at an
-- account or its address, so these networks have their own.
create function private.is_at_home(p_user_id uuid, p_address text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from (
      select last_address from private.sign_in_facts where user_id = p_user_id
      union all select ip from auth.sessions where user_id = p_user_id
    ) as home (address)
    where private.network_of(host(address)) is not distinct from private.network_of(p_address)
  );
$$;

-- Under what the tries at getting into an account are counted.
create function private.tries_at_account(p_user_id uuid, p_address text) returns text
language sql stable set search_path = '' as $$
  select p_user_id || case when private.is_at_home(p_user_id, p_address) then ':at-home' else '' end;
$$;

-- Checks a password without opening a session; null stands for an account that does not exist. Only wrong ones stay
-- counted, per account and per network. A locked account can still sign in by its e-mail address.
create function private.try_password(p_user_id uuid, p_password text, p_address text) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_window constant interval := '15 minutes';
  v_at_account constant text := 'wrong-passwords:account:' || private.tries_at_account(p_user_id, p_address);
  v_by_network constant jsonb := private.network_limits('wrong-passwords', p_address, 100);
  v_limits jsonb := case
    when p_user_id is null then v_by_network
    -- A whole school's mistakes keep nobody out who signs in there every day.
    when v_at_account like '%:at-home' then jsonb_build_object(v_at_account, 10)
    else v_by_network || jsonb_build_object(v_at_account, 10)
  end;
begin
  if not private.count_within(v_limits, v_window, 1) then
    if p_user_id is null then raise 'rate_limited'; end if;
    v_limits := v_by_network || private.last_try(v_at_account, p_address);
    if not private.count_within(v_limits, v_window, 1) then raise 'rate_limited'; end if;
  end if;
  if not exists (
    select from auth.users
    where id = p_user_id and encrypted_password = extensions.crypt(p_password, nullif(encrypted_password, ''))
  ) then
    return false;
  end if;
  perform private.uncount(v_limits, 1);
  return true;
end;
$$;
